// Keeps the room in step with the server's pushes, and decides of each change whether the room's screen shows it now,
// in its turn, or not at all.
#pragma once

#include "battle/live/room/room_models.h"
#include "battle/live/room/wss_queue_scheduler.h"
#include "net/request/routine_manager.h"

namespace Kelmo::App::LiveBattle {

class RoomManager : public Object {
    DESCRIBED
public:
    RoomManager(Ref<Bus>, Ref<WssQueueScheduler>, Ref<IModelizer>, Ref<RoomModel>);

    void WhenStartClientReceived(bool toLeaderBoard);
    void ResetLeaderBoardUIState();  // for a new question
    void RefreshUI();
    void StopAllSfx();

    bool isAnimating = false;   // the room's screen is in sight
    bool isLeaving = true;      // or has not entered any room
    bool isXpAbsorbed = false;  // the child's own answer has reached the room
    PoolManager<PlayerUpdateModel> pm{50};
    const Ref<WssQueueScheduler> queueManager;

private:
    void OnRoomEnter(const Ref<RoomItemModel>&);
    void FlushRoomModel();
    void WhenJoinedRoomWSSResponse(const Ref<RoomModelLite>&);
    void OnRoomUpdate(const Json&);
    void OnRoomTimerUpdate(const Json&);
    void OnShowQuestionWSSSignalRecieved(const Json&);

    void OnPlayerAdded(const Json&);
    void OnPlayerUpdated(const Json&);
    void OnPlayerDeleted(const std::string& id);
    Ref<PlayerModel> FillPlayer(const Json&);  // the listed one, if there is one

    void OnPlayerAnswered(const Json&);
    void OnCurrentPlayerUpdated(const Ref<PlayerUpdateModel>&);
    bool HasArrivedBefore(const PlayerUpdateModel&) const;
    void HandlePlayerUpdateModel(const PlayerUpdateModel&, bool asFirst);
    void OnAllPlayersAnswered();
    void ItemHandled();
    void MoveToNextQuestionIfPossible();

    void OnPlayerRewards(const Json&);
    void ProcessPlayersRewards();
    void OnPlayerRewardsSequenceEnded();

    SmartLogger& logger = SmartLogger::GetLogger<RoomManager>();
    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    const Ref<RoomModel> room;
    Ref<IRoutineManager> routines;

    bool allAnswered = false;
    std::optional<Json> rewards;  // that wait for the child's own answer
};

}  // namespace Kelmo::App::LiveBattle
