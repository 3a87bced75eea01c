// Builds the shaft from its chunks above the player, and takes it down below, so that it never ends.
#pragma once

#include "core/builders/entity_pool.h"
#include "minigames/climber/game/level_creator.h"

namespace Kelmo::App::Climber {

// The names of the templates that the shaft is made of.
class LevelTemplates : public Asset {
    DESCRIBED
public:
    const std::string& Player() const { return playerWithUser; }

    std::string player, playerWithUser, audioDataSource;
    std::string coin, sideWall, platformStraight, platformWithCap, platformCollider;
};

class LevelGeometryManager : public BehaviourV2 {
    DESCRIBED
    static constexpr int PlatformStraightPoolSize = 80, PlatformCapPoolSize = 20, PlatformColliderPoolSize = 20;
    static constexpr int SideWallPoolSize = 12, CoinPoolSize = 120;
    static constexpr float ColliderAnchorOffset = 0.45f;  // of a platform's width
    static constexpr float NewChunkLoadDistance = 12, OldChunkUnloadDistance = 8;

    struct Geometry {
        std::vector<Ref<Node>> objects;
        float top = 0;  // of the last one that is seen
    };

    void OnEnabled() override;
    void OnDisabled() override;

    void InitLevelGeometry(const ChunkQueue&);
    void ReplayLevel();
    void ClearShaft();
    void RemovePlayer();
    void SpawnPlayerEntity();
    void SpawnAudio();
    float ViewTop() const;

    void CheckLoadNewGeometry(int height);
    bool ShouldUnloadLevel() const;
    Routine LoadNextLevel(bool loadOverTime);
    Routine UnloadLevel();
    Routine Pace();
    void ReclaimCoinObject(const Ref<Node>& coin);

    void BuildWalls(float height);
    void BuildCell(const Level&, int row, int column, Vec3 place);
    void BuildPlatform(const Level&, int row, int column, Vec3 place);
    void CloseCollider();
    Node& Take(const std::string& entity, Vec3 place, float yaw = 0);

    Ref<GameManager> gameManager;
    Ref<LevelTemplates> levelTemplates;
    Ref<Node> startingSpawnPoint, geometryParent;
    Ref<VirtualCamera> virtualCamera;

    EntityPool pool;
    ChunkQueue initialChunksLayout, chunkPickerList;
    std::deque<Geometry> activeChunksGeometry;  // the oldest first; the last may be under construction
    std::vector<Vec2> colliderPointList;        // of the platforms since the last gap
    Vec3 startingWallSpawnPointPos;             // of the next chunk
    float platformWidth = 1, spaceBetweenWalls = 0;
    float currentHighestLoadedPoint = 0;
    float piecesDue = 0;  // in this frame
    Ref<RoutineJob> chunkLoadInProgress, geometryUnloadRoutine;
    Ref<Node> playerInstance, audio;
};

}  // namespace Kelmo::App::Climber
