// Joins a room, fetches its questions, posts answers and leaves. A room starts when both the reply to the join and
// the questions of its state are there, in whichever order they come.
#pragma once

#include "battle/live/room/room_manager.h"
#include "core/config/configuration.h"
#include "mission/playlist/mission_playlist.h"
#include "net/api/api_service.h"
#include "net/data/data_manager.h"
#include "net/metrics/metric_manager.h"

namespace Kelmo::App::LiveBattle {

inline constexpr char playlistName[] = "LiveBattlePlaylist";

class LiveBattleAPI : public Object {
    DESCRIBED
public:
    LiveBattleAPI(Ref<Bus>, Ref<ScreenHUD>, Ref<IConfiguration>, Ref<IModelizer>, Ref<RoomModel>, Ref<RoomManager>,
                  Ref<Mission::MissionPlaylist>);

    void JoinRoom(const RoomItemModel&);
    void JoinRoomPassive();  // asks nothing: the next state of the room starts it anew
    void OnJoinAPIAborted();
    void AnswerQuestion(const LiveBattleAnswerActionParameters&, ApiSuccess, std::function<void()> onAbort);
    void OnRoomLeave(std::function<void()> onSuccess);
    void ResetStateAndExitBattle();

private:
    void OnJoinAPIResponseReceived(const Json&);
    void OnWssRoomStateReceived(Json message);
    void LandOnDifferentMission();
    void LandOnSameMission();
    void OnQuestionsReceived(Json&);
    void TryStartRoomCallback();

    void OnRoomLeaveSignalReceived();
    void OnKickedOut();
    void OnRoomKickoutExitClicked();

    SmartLogger& logger = SmartLogger::GetLogger<LiveBattleAPI>();
    const Ref<Bus> bus;
    const Ref<ScreenHUD> screenHUD;
    const Ref<IConfiguration> config;
    const Ref<IModelizer> modelizer;
    const Ref<RoomModel> room;
    const Ref<RoomManager> roomManager;
    const Ref<Mission::MissionPlaylist> playlist;
    Ref<IDataManager> dataManager;
    Ref<IApiService> apiService;
    Ref<IMetricManager> metricManager;

    std::string current_player_id;
    Ref<ApiAction> leave, answer_question;

    bool hasQuestions = false, hasJoinReply = false;
    bool shouldPrepare = false;  // the files of the current question
    bool isRejoining = false;    // so the players that it knows are out of date
};

}  // namespace Kelmo::App::LiveBattle
