// What a model class tells about the replies that become its objects: their "type", and where they name pictures
// and sounds that have to be there before anybody sees the model.
//
//     DataSpec InstructionsShort::ProvideSpec() {
//         DataSpec spec("InstructionsShort");
//         spec.Nested("items").Image("image_url", "Default");
//         return spec;
//     }
//     DESCRIBE(InstructionsShort, json<&T::items>(), tells<&T::ProvideSpec>())
#pragma once

#include "net/data/asset_batch.h"

#include <list>

namespace Kelmo {

class DataSpec {
public:
    explicit DataSpec(std::string name) : name(std::move(name)) {}

    DataSpec& Image(std::string propertyName, std::string cacheName);
    DataSpec& Audio(std::string propertyName, std::string cacheName);
    DataSpec& Nested(std::string propertyName);  // that of the object there, or of all objects of a list

    const std::string& Name() const { return name; }
    void Process(const Json& source, AssetBatch&) const;

private:
    struct AssetPropertySpec {
        std::string name;
        std::string cacheName;
        void (AssetBatch::*add)(const std::string& cacheName, const std::string& url);
    };

    std::string name;  // the type of the reply, or the property of the object around it
    std::vector<AssetPropertySpec> specs;
    std::list<DataSpec> nestedSpecs;
};

}  // namespace Kelmo
