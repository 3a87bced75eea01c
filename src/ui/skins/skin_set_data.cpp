/*
 * Hands each skin the palette, indexes the skins by name and answers lookups, with a fallback
 * where asked. Read fills the list from JSON first; OnLoaded then builds the map that both lookups
 * go through.
 */
#include "ui/skins/skin_set_data.h"
#include "core/smart_logger.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(SkinSetData, json<&T::skins, &T::defaultSkinModel>())

void Read(const JsonValue& value, SkinList& skins) {
    Engine::Read<Ref<SkinModel>>(value, skins);
    for (const Json& entry : value.AsArray())
        if (entry.is_null())
            SmartLogger::GetLogger<SkinSetData>().Error("There is a missing Skin Model in the SkinSetData");
}

void SkinSetData::OnLoaded(Assets& assets) {
    const Ref<KelmoColors> colors = assets.Get<KelmoColors>("palette");
    SmartLogger& logger = SmartLogger::GetLogger<SkinSetData>();
    for (const Ref<SkinModel>& skin : skins) {
        skin->OnLoaded(colors);
        // emplace keeps what is there, so the first of two equal names wins and the second is only
        // logged.
        const bool isNew = byName.emplace(skin->name, skin).second;
        if (!isNew) logger.Error("Trying to add two skins with the same name: \"{0}\"", skin->name);
    }
}

Ref<SkinModel> SkinSetData::Find(const std::string& name) const {
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

Ref<SkinModel> SkinSetData::NameToSkin(const std::string& name) const {
    // Asked for "azure" in a set of white and green with default green, both tries miss and the
    // last line returns green; an empty set gives null.
    for (const std::string& wanted : {name, std::string(kDefaultSkin)})
        if (const Ref<SkinModel> skin = Find(wanted)) return skin;
    return Find(defaultSkinModel);
}

}  // namespace Kelmo
