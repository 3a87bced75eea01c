/*
 * Chooses which chunks a climb is built from and fits the camera to the screen. A load signal ends
 * in LoadGeo, which settles the level, queues tutorial chunks first, adds the others in fixed or
 * drawn order and publishes the queue for the geometry to be built. The level settled there also
 * decides the height at which CheckForNewLevel asks for the next one.
 */
#include "minigames/climber/game/level_creator.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"
#include "minigames/hosting/game_parts.h"

namespace Kelmo::App::Climber {

DESCRIBE(Level, json<&T::rows>())
DESCRIBE(LevelDesign, json<&T::tutorialLevels, &T::levels, &T::max_height>())
DESCRIBE(LevelDesignCollection, extends<Asset>(), json<&T::LevelDesigns>())
DESCRIBE(LevelCreator,
    property<&T::levelCollection, &T::virtualCamera, &T::gameManager>(),
    on<&T::SetupCameraFoV>(ClimberSignals::cmd_RecalculateCameraFov),
    on<&T::LoadGeoRandom>(ClimberSignals::cmd_LoadGeoRandom),
    on<&T::LoadGeoPreset>(ClimberSignals::cmd_LoadGeoPreset),
    on<&T::LoadGeo>(ClimberSignals::cmd_LoadGeo))

bool Level::IsRowSafeZone(int rowIndex) const {
    // A coin alone does not make a floor: the mask is 1 | 4 = 5, so a cell of 2 fails while 1, 3
    // and 4 pass.
    const auto isPlatform = [](int cell) { return IsFlagSet(cell, LevelCellStates::AnyPlatform); };
    return std::ranges::all_of(rows.at(rowIndex), isPlatform);
}

void LevelCreator::OnEnabled() {
    gameManager->heightReached.Add(*this, [this](int height) { CheckForNewLevel(height); });
}

// Every screen sees equally wide. On a low one the camera backs off, and the fog with it.
void LevelCreator::SetupCameraFoV() {
    constexpr float horizontal = 55, nearest = 10.5f, leastVisibleHeight = 14;
    const Vec2 screen = node->stage.screen.pixels;
    virtualCamera->fieldOfView = VerticalFieldOfView(horizontal, screen.x / screen.y);
    const float heightPerMetre = 2 * std::tan(Radians(virtualCamera->fieldOfView / 2));
    // With 2 units of height seen per metre, 14 / 2 = 7 is less than 10.5, so the camera stays at
    // 10.5. With 0.5 it backs off to 28, and the fog then runs from 36 to 138.
    const float distance = std::max(nearest, leastVisibleHeight / heightPerMetre);
    virtualCamera->node->Get<PositionComposer>()->cameraDistance = distance;
    Fog& fog = node->Get<World>()->fog;
    fog.start = distance + 8;
    fog.end = distance + 110;
}

void LevelCreator::CheckForNewLevel(int height) {
    if (height < Design(levelLoaded).max_height) return;
    // Greater heights may still be reported after this one. Unsubscribing first keeps them from
    // asking for the next level again.
    gameManager->heightReached.Remove(*this);
    bus->Publish(ClimberSignals::cmd_NextLevel);
}

// ---- layouts ----

void LevelCreator::LoadGeoRandom(int level) {
    // The order is drawn only if the game's IsRandom is set. A drawn order takes the tutorial in
    // any case, so LoadTutorial matters just for a fixed one.
    const bool isRandom = gameManager->IsRandom;
    LoadGeo({.loadTutorial = isRandom || gameManager->LoadTutorial, .random = isRandom, .level = level});
}

void LevelCreator::LoadGeo(const ClimberLoadGeoModel& model) {
    // With three designs, level 7 becomes 2 and -1 becomes 0. There must be at least one design,
    // or the upper bound falls below the lower, which std::clamp does not allow.
    levelLoaded = std::clamp(model.level, 0, static_cast<int>(levelCollection->LevelDesigns.size()) - 1);
    ChunkQueue chunkList;
    if (model.loadTutorial)
        for (const Ref<Level>& chunk : Design(levelLoaded).tutorialLevels) {
            // The flag is not read from the data. The geometry manager looks at it to decide
            // whether a built chunk goes back into the queue.
            chunk->IsTutorial = true;
            chunkList.push_back(chunk);
        }
    model.random ? PopulateRandomLevelChunks(chunkList) : PopulatePresetLevelChunks(chunkList);
    bus->Publish(ClimberSignals::cmd_GeometryManager_Init, chunkList);
}

void LevelCreator::PopulatePresetLevelChunks(ChunkQueue& chunkList) const {
    std::ranges::copy(Design(levelLoaded).levels, std::back_inserter(chunkList));
}

// Those of all levels so far.
void LevelCreator::PopulateRandomLevelChunks(ChunkQueue& chunkList) const {
    std::vector<Ref<Level>> possibleChunks;
    for (int level = 0; level <= levelLoaded; ++level)
        std::ranges::copy(Design(level).levels, std::back_inserter(possibleChunks));
    // Drawing without putting back gives each entry one place in the queue: designs of 4, 5 and 6
    // chunks make 15 entries in mixed order.
    while (!possibleChunks.empty()) {
        const auto drawn = possibleChunks.begin() + Random::Below(static_cast<int>(possibleChunks.size()));
        chunkList.push_back(*drawn);
        possibleChunks.erase(drawn);
    }
}

}  // namespace Kelmo::App::Climber
