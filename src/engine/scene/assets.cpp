#include "engine/scene/assets.h"
#include "engine/objects/console.h"
#include "engine/objects/json.h"
#include "engine/scene/words.h"

#include <set>

namespace Engine {

DESCRIBE(Asset)

// They may refer to each other.
Assets::~Assets() {
    for (const auto& [name, asset] : loaded) asset->ReleaseFields();
}

Ref<Asset> Assets::Get(const std::string& name, const ClassInfo& usual) {
    const auto known = loaded.find(name);
    if (known != loaded.end()) return known->second;
    const Ref<Asset> asset = Load(name, usual);
    loaded[name] = asset;
    asset->OnLoaded(*this);
    return asset;
}

static void Complain(const std::string& name, const std::string& fault) {
    Console::Write({ConsoleKind::Error, name + ".json: " + fault});
}

// Of two values with one name, the reader keeps the last without a word.
static Json Parse(const std::string& name, const std::string& text) {
    using Event = Json::parse_event_t;
    std::vector<std::set<std::string>> open;  // the names in each object around the place
    const auto check = [&](int, Event event, const Json& value) {
        if (event == Event::object_start) open.emplace_back();
        if (event == Event::object_end) open.pop_back();
        if (event == Event::key && !open.back().insert(value.get<std::string>()).second)
            Complain(name, ToText(value) + " stands there twice");
        return true;
    };
    return Json::parse(text, check, false);
}

Ref<Asset> Assets::Load(const std::string& name, const ClassInfo& usual) const {
    const std::optional<std::string> text = texts.Find(name);
    if (!text) throw std::invalid_argument("there is no asset " + name);
    const Json json = Parse(name, *text);
    if (!json.is_object()) throw std::invalid_argument(name + ".json is no JSON object");
    const ClassInfo* const type = json.contains("class") ? FindClass(json.value("class", "")) : &usual;
    const Ref<Object> made = type && type->make ? type->make() : nullptr;
    auto* const asset = dynamic_cast<Asset*>(made.Get());
    if (!asset) throw std::invalid_argument(name + ".json has no class that is an asset");
    for (const std::string& fault : Fill(*asset, json)) Complain(name, fault);
    for (const auto& [key, value] : json.items())
        if (key != "class" && !HasField(asset->Class(), key)) Complain(name, "there is no field " + key);
    return {asset, made.Block()};
}

}  // namespace Engine
