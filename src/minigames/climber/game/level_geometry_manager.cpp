/*
 * Turns the queue of chunks into walls, platforms, coins and colliders taken from a pool, and
 * gives them back once the player is far above. InitLevelGeometry builds the first stretch at once
 * and places the player; from then on each reported height may start one routine that builds the
 * next chunk and one that takes down the oldest. Both spread their work over frames through Pace
 * and share its count, so they must not work at the same time. New pieces go to the last entry of
 * activeChunksGeometry, and unloading takes the first.
 */
#include "minigames/climber/game/level_geometry_manager.h"

#include "engine/scene/setting.h"
#include "minigames/climber/game/player_controller.h"

namespace Kelmo::App::Climber {

DESCRIBE(LevelTemplates, extends<Asset>(),
    json<&T::player, &T::playerWithUser, &T::audioDataSource, &T::coin, &T::sideWall>(),
    json<&T::platformStraight, &T::platformWithCap, &T::platformCollider>())
DESCRIBE(LevelGeometryManager,
    property<&T::gameManager, &T::levelTemplates, &T::startingSpawnPoint, &T::geometryParent, &T::virtualCamera>(),
    on<&T::InitLevelGeometry>(ClimberSignals::cmd_GeometryManager_Init))

void LevelGeometryManager::OnEnabled() {
    const LevelTemplates& templates = *levelTemplates;
    pool.PreloadEntities(templates.platformStraight, PlatformStraightPoolSize, *geometryParent);
    pool.PreloadEntities(templates.platformWithCap, PlatformCapPoolSize, *geometryParent);
    pool.PreloadEntities(templates.coin, CoinPoolSize, *geometryParent);
    pool.PreloadEntities(templates.platformCollider, PlatformColliderPoolSize, *geometryParent);
    pool.PreloadEntities(templates.sideWall, SideWallPoolSize, *geometryParent);

    gameManager->heightReached.Add(*this, [this](int height) { CheckLoadNewGeometry(height); });
    gameManager->coinEarned.Add(*this, [this](int, const Ref<Node>& coin) { ReclaimCoinObject(coin); });
    gameManager->playAgain.Add(*this, [this] { ReplayLevel(); });
}

void LevelGeometryManager::OnDisabled() {
    gameManager->heightReached.Remove(*this);
    gameManager->coinEarned.Remove(*this);
    gameManager->playAgain.Remove(*this);
    // The pieces go back to the pool before the pools are released.
    ClearShaft();
    chunkPickerList.clear();
    pool.ReleaseAllPools();
    RemovePlayer();
}

// ---- the start ----

void LevelGeometryManager::InitLevelGeometry(const ChunkQueue& queue) {
    ClearShaft();
    // Building uses up and reorders chunkPickerList, so the untouched copy is what a replay starts
    // from.
    initialChunksLayout = chunkPickerList = queue;
    // The first chunk sets the width of the whole shaft, so the others need as many columns. The
    // queue must not be empty, as at(0) throws.
    spaceBetweenWalls = platformWidth * static_cast<float>(queue.at(0)->ColumnCount());
    // With false the routine has no wait in it, so the loop can test the new height after each
    // chunk. It also ends when the queue runs out, as it does if it held just tutorial chunks.
    do Start(LoadNextLevel(false));
    while (currentHighestLoadedPoint <= ViewTop() + NewChunkLoadDistance && !chunkPickerList.empty());
    if (!playerInstance) SpawnPlayerEntity();
}

void LevelGeometryManager::ReplayLevel() {
    RemovePlayer();
    if (!initialChunksLayout.empty()) InitLevelGeometry(ChunkQueue(initialChunksLayout));
}

void LevelGeometryManager::ClearShaft() {
    // The routines stop before the chunks are emptied, since they work on entries of that same
    // list between their waits.
    for (const Ref<RoutineJob>& routine : {chunkLoadInProgress, geometryUnloadRoutine})
        if (routine) routine->Stop();
    for (const Geometry& chunk : std::exchange(activeChunksGeometry, {}))
        std::ranges::for_each(chunk.objects, EntityPool::ReclaimEntity);
    colliderPointList.clear();
    currentHighestLoadedPoint = 0;
    if (startingSpawnPoint) startingWallSpawnPointPos = startingSpawnPoint->StagePosition();
}

void LevelGeometryManager::RemovePlayer() {
    for (const Ref<Node>& each : {std::exchange(playerInstance, nullptr), std::exchange(audio, nullptr)})
        if (each) each->Destroy();
}

void LevelGeometryManager::SpawnPlayerEntity() {
    playerInstance = node->stage.templates.Instantiate(levelTemplates->Player(), *node->Parent());
    // Cells sit at whole widths from the spawn point. With 9 columns of width 1 they lie at 0 to
    // 8, and (9 - 1) / 2 = 4 is the middle one.
    playerInstance->SetStagePosition(startingSpawnPoint->StagePosition() +
                                     Vec3{(spaceBetweenWalls - platformWidth) / 2, 1.5f});
    virtualCamera->follow = playerInstance;
    virtualCamera->node->Get<PositionComposer>()->Snap();
    SpawnAudio();
}

void LevelGeometryManager::SpawnAudio() {
    audio = node->stage.templates.Instantiate(levelTemplates->audioDataSource, *node);
    // The player's OnStarted already plays music through this controller, so it has to be set by
    // then.
    playerInstance->Get<PlayerController>()->audioController = audio->Get<AudioController>();
}

// How far the screen reaches above the player.
float LevelGeometryManager::ViewTop() const {
    const PositionComposer& framing = *virtualCamera->node->Get<PositionComposer>();
    return framing.targetOffset.y + framing.cameraDistance * std::tan(Radians(virtualCamera->fieldOfView / 2));
}

// ---- climbing ----

void LevelGeometryManager::CheckLoadNewGeometry(int height) {
    // No chunk is begun while an old one is being taken down. With a ViewTop of 8, the next is
    // begun when 20 or less is built above the player.
    if (geometryUnloadRoutine) return;
    const float builtAbove = currentHighestLoadedPoint - static_cast<float>(height);
    if (!chunkLoadInProgress && builtAbove <= ViewTop() + NewChunkLoadDistance && !chunkPickerList.empty())
        chunkLoadInProgress = Start(LoadNextLevel(true));
    if (ShouldUnloadLevel()) geometryUnloadRoutine = Start(UnloadLevel());
}

bool LevelGeometryManager::ShouldUnloadLevel() const {
    // At least two finished chunks stay standing. During a load the last entry is unfinished, so
    // the limit rises to three.
    if (activeChunksGeometry.size() <= (chunkLoadInProgress ? 3 : 2) || !playerInstance) return false;
    const float distance = std::abs(playerInstance->StagePosition().y - activeChunksGeometry.front().top);
    return distance >= ViewTop() + OldChunkUnloadDistance;
}

Routine LevelGeometryManager::LoadNextLevel(bool loadOverTime) {
    const Ref<Level> chunk = chunkPickerList.front();
    chunkPickerList.pop_front();
    activeChunksGeometry.emplace_back();

    const float spacing = gameManager->verticalSpacing, height = spacing * static_cast<float>(chunk->RowCount());
    // BuildWalls moves the start up to the next chunk, so the first row is worked out before it.
    // With a spacing of 3 and 10 rows from 0, the rows lie at 3 to 30, the next chunk starts from
    // 30, and the highest point becomes 33, where its first row will be.
    const Vec3 first = startingWallSpawnPointPos + Vec3{0, spacing};
    BuildWalls(height);
    for (int row = 0; row < chunk->RowCount(); ++row)
        for (int column = 0; column < chunk->ColumnCount(); ++column) {
            const Vec3 way{static_cast<float>(column) * platformWidth, static_cast<float>(row) * spacing};
            BuildCell(*chunk, row, column, first + way);
            if (loadOverTime) co_await Pace();
        }
    // Going to the back of the queue makes the same order come round again without end; a tutorial
    // chunk drops out here.
    if (!chunk->IsTutorial) chunkPickerList.push_back(chunk);
    currentHighestLoadedPoint = first.y + height;
}

Routine LevelGeometryManager::UnloadLevel() {
    while (chunkLoadInProgress) co_await NextFrame();
    // The reference holds across the waits because adding at the end of a deque leaves its
    // elements in place. The list is read anew each time, as a coin may have been taken from it
    // meanwhile.
    for (std::vector<Ref<Node>>& objects = activeChunksGeometry.front().objects; !objects.empty();) {
        EntityPool::ReclaimEntity(objects.back());
        objects.pop_back();
        co_await Pace();
    }
    activeChunksGeometry.pop_front();
}

// One piece a frame, and on a slow device as many as keep the shaft ahead of the player.
Routine LevelGeometryManager::Pace() {
    // A frame of 1/20 s gives 3 pieces: after the first two the count is still 2 and 1, and after
    // the third it is 0 and waits. At 1/60 s each piece waits for the next frame.
    if (--piecesDue >= 1) co_return;
    co_await NextFrame();
    piecesDue = std::round(node->stage.clock.seconds * 60);
}

// Its chunk forgets it, since the pool may give it to another one.
void LevelGeometryManager::ReclaimCoinObject(const Ref<Node>& coin) {
    for (Geometry& chunk : activeChunksGeometry)
        if (std::erase(chunk.objects, coin) > 0) EntityPool::ReclaimEntity(coin);
}

// ---- the pieces ----

void LevelGeometryManager::BuildWalls(float height) {
    // One piece per side covers the whole chunk. For a height of 30 from 0 it is centred at 15 and
    // scaled to 30.
    const Vec3 middle = startingWallSpawnPointPos + Vec3{0, height / 2};
    Take(levelTemplates->sideWall, middle - Vec3{platformWidth}).scale = {platformWidth, height, 1};
    Take(levelTemplates->sideWall, middle + Vec3{spaceBetweenWalls}, 180).scale = {platformWidth, height, 1};
    startingWallSpawnPointPos.y += height;
}

void LevelGeometryManager::BuildCell(const Level& chunk, int row, int column, Vec3 place) {
    const int cell = chunk(row, column);
    Level::IsFlagSet(cell, LevelCellStates::AnyPlatform) ? BuildPlatform(chunk, row, column, place) : CloseCollider();
    if (Level::IsFlagSet(cell, LevelCellStates::Coin)) Take(levelTemplates->coin, place);
}

void LevelGeometryManager::BuildPlatform(const Level& chunk, int row, int column, Vec3 place) {
    const auto endsAt = [&](int neighbour) {
        // The shaft's walls end a platform as a gap does, and so does a neighbour with a coin. The
        // range test comes first, because reading a cell outside the row would throw.
        if (neighbour < 0 || neighbour == chunk.ColumnCount()) return true;
        const int cell = chunk(row, neighbour);
        return cell == LevelCellStates::None || Level::IsFlagSet(cell, LevelCellStates::Coin);
    };
    const auto put = [&](const std::string& entity, float yaw, float left, float right) {
        Take(entity, place, yaw);
        for (const float side : {left, right})
            colliderPointList.push_back({place.x + side * ColliderAnchorOffset * platformWidth, place.y});
    };
    if (endsAt(column - 1))
        put(levelTemplates->platformWithCap, 180, -1, 0);
    else if (endsAt(column + 1))
        put(levelTemplates->platformWithCap, 0, 0, 1);
    else if (Level::IsFlagSet(chunk(row, column + 1), LevelCellStates::AnyPlatform))
        put(levelTemplates->platformStraight, 0, -1, 1);
}

void LevelGeometryManager::CloseCollider() {
    if (colliderPointList.empty()) return;
    const Ref<Node> edge = pool.InstantiateEntity(levelTemplates->platformCollider, {}, {}, *geometryParent);
    edge->Get<EdgeCollider>()->SetPoints(std::exchange(colliderPointList, {}));
    // It is added directly and not through Take, which would set the chunk's top to the collider's
    // own place at zero.
    activeChunksGeometry.back().objects.push_back(edge);
}

Node& LevelGeometryManager::Take(const std::string& entity, Vec3 place, float yaw) {
    Geometry& chunk = activeChunksGeometry.back();
    // Rows are built from the bottom, so the last piece placed leaves the top of the chunk here.
    // The walls set their middle first, and the cells overwrite it.
    chunk.top = place.y;
    return *chunk.objects.emplace_back(pool.InstantiateEntity(entity, place, {0, yaw, 0}, *geometryParent));
}

}  // namespace Kelmo::App::Climber
