#include "net/data/data_spec.h"

namespace Kelmo {

DataSpec& DataSpec::Image(std::string propertyName, std::string cacheName) {
    specs.push_back({std::move(propertyName), std::move(cacheName), &AssetBatch::AddImageUrl});
    return *this;
}

DataSpec& DataSpec::Audio(std::string propertyName, std::string cacheName) {
    specs.push_back({std::move(propertyName), std::move(cacheName), &AssetBatch::AddAudioUrl});
    return *this;
}

DataSpec& DataSpec::Nested(std::string propertyName) { return nestedSpecs.emplace_back(std::move(propertyName)); }

void DataSpec::Process(const Json& source, AssetBatch& batch) const {
    if (source.is_array())
        for (const Json& item : source) Process(item, batch);
    if (!source.is_object()) return;
    for (const AssetPropertySpec& spec : specs)
        if (const auto url = source.find(spec.name); url != source.end() && url->is_string())
            (batch.*spec.add)(spec.cacheName, url->get<std::string>());
    for (const DataSpec& nested : nestedSpecs)
        if (const auto part = source.find(nested.name); part != source.end()) nested.Process(*part, batch);
}

}  // namespace Kelmo
