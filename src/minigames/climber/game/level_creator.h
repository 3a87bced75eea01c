// The chunks that the shaft is made of, and the order in which they come.
#pragma once

#include "engine/world/camera_rig.h"
#include "minigames/climber/game/game_manager.h"

#include <deque>

namespace Kelmo::App::Climber {

namespace LevelCellStates {
enum : int { None = 0, Platform = 1, Coin = 2, Tutorial = 4, AnyPlatform = Platform | Tutorial };
}

// One chunk. Each begins with a whole floor, so that they fit in any order and nobody falls far.
class Level : public Object {
    DESCRIBED
public:
    using LevelRow = std::vector<int>;  // its cells, from the left

    int operator()(int row, int column) const { return rows.at(row).at(column); }
    int RowCount() const { return static_cast<int>(rows.size()); }
    int ColumnCount() const { return static_cast<int>(rows.at(0).size()); }
    bool IsRowSafeZone(int rowIndex) const;
    static bool IsFlagSet(int value, int state) { return (value & state) != 0; }

    std::vector<LevelRow> rows;  // from the bottom
    bool IsTutorial = false;     // it comes only once
};

using ChunkQueue = std::deque<Ref<Level>>;

class LevelDesign : public Object {
    DESCRIBED
public:
    std::vector<Ref<Level>> tutorialLevels, levels;
    int max_height = 0;  // that completes it
};

class LevelDesignCollection : public Asset {
    DESCRIBED
public:
    std::vector<Ref<LevelDesign>> LevelDesigns;
};

struct ClimberLoadGeoModel {
    bool loadTutorial = true, random = true;
    int level = 0;
};

class LevelCreator : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { SetupCameraFoV(); }
    void OnEnabled() override;
    void OnDisabled() override { gameManager->heightReached.Remove(*this); }
    void OnResized() override { SetupCameraFoV(); }

    void SetupCameraFoV();
    void CheckForNewLevel(int height);

    void LoadGeoRandom(int level);
    void LoadGeoPreset(int level) { LoadGeo({.loadTutorial = true, .random = false, .level = level}); }
    void LoadGeo(const ClimberLoadGeoModel&);
    void PopulatePresetLevelChunks(ChunkQueue&) const;
    void PopulateRandomLevelChunks(ChunkQueue&) const;
    const LevelDesign& Design(int level) const { return *levelCollection->LevelDesigns.at(level); }

    Ref<LevelDesignCollection> levelCollection;
    Ref<VirtualCamera> virtualCamera;
    Ref<GameManager> gameManager;
    int levelLoaded = 0;
};

}  // namespace Kelmo::App::Climber
