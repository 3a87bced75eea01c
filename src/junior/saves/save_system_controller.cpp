#include "junior/saves/save_system_controller.h"
#include "junior/cache/runtime_asset_controllers.h"

namespace Kelmo::Junior {

static constexpr EElementId nonSavedElements[] = {EElementId::MainCharacter, EElementId::Mivo, EElementId::Hand,
                                                  EElementId::Signpost, EElementId::StarParticle};

static std::array<std::string, 2> KeysOf(const std::string& filename) { return {filename, filename + ".copy"}; }

bool SaveSystemController::IsNonSavedElement(EElementId id) { return std::ranges::count(nonSavedElements, id) > 0; }

void SaveSystemController::SaveWorld(const WorldSavedData& worldData, const std::string& filename) {
    const auto asset = Make<TextAsset>(TextAsset{worldData.ToText()});
    for (const std::string& key : KeysOf(filename)) Use<RuntimeTextAssetController>().Save(key, asset, asset->text);
}

void SaveSystemController::Flush() { Use<RuntimeTextAssetController>().Disk().Flush(); }

bool SaveSystemController::TryLoadWorld(const std::string& filename, const std::string& newFilename) {
    const std::optional<WorldSavedData> worldData = Read(filename);
    if (!worldData) {
        Log().Warning("[SaveSystemController] No save file found for world {0}", filename);
        return false;
    }
    OnInstantiateWorldData(*worldData);
    Log().Info("[SaveSystemController] Loaded world data for {0}", filename);
    if (!newFilename.empty()) {
        Log().Info("[SaveSystemController] Migrating save '{0}' -> '{1}'", filename, newFilename);
        SaveWorld(*worldData, newFilename);
    }
    return true;
}

std::optional<WorldSavedData> SaveSystemController::Read(const std::string& filename) const {
    for (const std::string& key : KeysOf(filename)) {
        const std::optional<std::string> text = Use<RuntimeTextAssetController>().Disk().ReadNow(key);
        if (!text) continue;
        if (auto worldData = WorldSavedData::FromText(*text)) return worldData;
        Log().Error("[SaveSystemController] Failed to parse world data for {0}", key);
    }
    return std::nullopt;
}

}  // namespace Kelmo::Junior
