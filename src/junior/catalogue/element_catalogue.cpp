/*
 * Turns the catalogue's records into shared models and templates once the asset has loaded. An
 * element later gets its own model by having the same record read again, so nothing that changes
 * in it reaches the shared one.
 */
#include "junior/catalogue/element_catalogue.h"
#include "engine/objects/console.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

DESCRIBE(ElementCatalogue, json<&T::elements>())

static Ref<ElementModel> ModelOfRecord(const Json& record) {
    const Ref<ElementModel> model = MakeElementModel(record.value("model", ""));
    model->id = ValueAt(record, "id", EElementId::None);
    Faults faults;
    if (record.contains("fields")) Read(JsonValue{record["fields"], faults}, *model);
    for (const std::string& fault : faults) Console::Write({ConsoleKind::Error, "element_catalogue.json: " + fault});
    return model;
}

Ref<ElementModel> ElementTemplate::CopyModel() const {
    const Ref<ElementModel> copy = ModelOfRecord(record);
    // The record's fields do not link the parent, so the copy takes it from the shared model.
    copy->parentModel = model->parentModel;
    return copy;
}

Ref<ElementCatalogue> ElementCatalogue::Of(Stage& stage) {
    return stage.assets.Get<ElementCatalogue>("element_catalogue");
}

void ElementCatalogue::OnLoaded(Assets&) {
    std::map<std::string, Ref<ElementModel>> models;
    for (const auto& [name, record] : elements.items())
        Attempt(name, [&] { models[name] = ModelOfRecord(record); });

    // A second pass, since a record may name a parent that comes after it.
    for (const auto& [name, record] : elements.items()) {
        const Ref<ElementModel> model = models[name];
        // A name without a model gives null, which ends the chain.
        if (model) model->parentModel = models[ValueAt<std::string>(record, "parent")];
        if (record.contains("components")) templates.push_back({name, model, record});
    }
    elements = {};
}

}  // namespace Kelmo::Junior
