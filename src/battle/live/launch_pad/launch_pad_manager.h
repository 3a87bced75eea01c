// Turns the server's news of all rooms into what the launch pad shows, one after another.
#pragma once

#include "battle/live/room/wss_queue_scheduler.h"
#include "engine/objects/json.h"
#include "net/data/base_api_manager.h"

namespace Kelmo::App::LiveBattle {

class LaunchPadLiveBattleModelPlayerRewarded;
class LaunchPadLiveBattleModelPlayerUpdate;

namespace SignalsLaunchPads {
inline constexpr Command<Ref<LaunchPadLiveBattleModelPlayerUpdate>> model_LaunchPad_LiveBattle_PlayerUpdate_Dequeued{
    "model://launch-pad/live-battle/dequeue/player-update"};
inline constexpr Command<Ref<LaunchPadLiveBattleModelPlayerRewarded>> model_LaunchPad_LiveBattle_PlayerReward_Dequeued{
    "model://launch-pad/live-battle/dequeue/player-reward"};
inline constexpr Command<> cmd_LaunchPad_LiveBattle_HandleNext{"cmd://launch-pad/live-battle/model/handle-next"};
}  // namespace SignalsLaunchPads

class LaunchPadLiveBattleModel : public Object {
    DESCRIBED
public:
    std::string node_id, type;
};

class LaunchPadLiveBattleModelPlayerUpdate : public LaunchPadLiveBattleModel {
    DESCRIBED
public:
    std::string ToString() const { return FormatText("players_count={0}, coins={1}", players_count, coins); }

    int players_count = 0, coins = 0;
};

class LaunchPadLiveBattleModelPlayerRewarded : public LaunchPadLiveBattleModel {
    DESCRIBED
public:
    std::string ToString() const;

    std::string winner_name, winner_avatar_url;
    int winner_coins = 0;
    Ref<Sprite> avatar;
};

class LaunchPadLiveBattleManager : public BaseAPIManager {
    DESCRIBED
public:
    LaunchPadLiveBattleManager(Ref<Bus>, Ref<IApiService>, Ref<IImageDownloader>, Ref<WssQueueScheduler>,
                               Ref<ScreenHUD>);

    void Clean();

private:
    void ApplyModelOnPlayerUpdate(const Json&);
    void ApplyModelOnPlayerRewarded(const Json&);
    void WhenUpdateShown(const Ref<LaunchPadLiveBattleModelPlayerUpdate>& update) { lastUpdate = update; }
    void WhenRewardShown();
    void HandleNext() { queue->ProcessNext(); }

    SmartLogger& logger = SmartLogger::GetLogger<LaunchPadLiveBattleManager>();
    const Ref<Bus> bus;
    const Ref<IImageDownloader> images;
    const Ref<WssQueueScheduler> queue;

    Ref<LaunchPadLiveBattleModelPlayerUpdate> lastUpdate;
    bool asFirst = true;  // the next one opens the queue
};

}  // namespace Kelmo::App::LiveBattle
