// Data that components share: one object a file, filled from "<name>.json", which lies beside the code.
//
//     class BevelConfig : public Asset { ... };
//     stage.assets.Get<BevelConfig>("flat_bevel")       or in a template:   BevelSkinner config=flat_bevel
#pragma once

#include "engine/objects/json.h"
#include "engine/scene/named_texts.h"

#include <filesystem>
#include <map>
#include <string>

namespace Engine {

class Assets;

class Asset : public Object {
    DESCRIBED
    friend class Assets;
    virtual void OnLoaded(Assets&) {}  // once all fields are there; may ask for others
};

class Assets {
public:
    ~Assets();

    void AddFolder(const std::filesystem::path& folder) { texts.AddFolder(folder); }  // each .json file in it and below
    void Add(const std::string& name, std::string text) { texts.Add(name, std::move(text)); }

    // Made when it is first asked for, and kept as long as the stage. Where the file has a "class", it is of that
    // one, which must be a T.
    template <class T>
    Ref<T> Get(const std::string& name) {
        const Ref<Asset> asset = Get(name, T::Description());
        T* const found = dynamic_cast<T*>(asset.Get());
        if (!found) throw std::invalid_argument(name + " is no " + std::string(typeName<T>));
        return {found, asset.Block()};
    }

private:
    Ref<Asset> Get(const std::string& name, const ClassInfo& usual);
    Ref<Asset> Load(const std::string& name, const ClassInfo& usual) const;

    NamedTexts texts{".json"};
    std::map<std::string, Ref<Asset>> loaded;
};

}  // namespace Engine
