// All skins of the app by name: the asset "skins", which tools/palette.py makes.
#pragma once

#include "ui/skins/skin_model.h"

#include <unordered_map>

namespace Kelmo {

struct SkinList : std::vector<Ref<SkinModel>> {};
void Read(const JsonValue&, SkinList&);  // tells of a gap

class SkinSetData : public Asset {
    DESCRIBED
public:
    static constexpr std::string_view kDefaultSkin = "azure";

    Ref<SkinModel> NameToSkin(const std::string& name) const;  // where there is none of that name, the default one
    Ref<SkinModel> Find(const std::string& name) const;        // null where there is none

private:
    void OnLoaded(Assets&) override;

    SkinList skins;
    std::string defaultSkinModel;  // counts only in a set without "azure"
    std::unordered_map<std::string, Ref<SkinModel>> byName;
};

}  // namespace Kelmo
