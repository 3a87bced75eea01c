#include "battle/live/launch_pad/launch_pad_manager.h"

#include "core/signals/websocket_signals.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLaunchPads;

DESCRIBE(LaunchPadLiveBattleModel, json<&T::node_id, &T::type>())
DESCRIBE(LaunchPadLiveBattleModelPlayerUpdate, extends<LaunchPadLiveBattleModel>(),
         json<&T::players_count, &T::coins>())
DESCRIBE(LaunchPadLiveBattleModelPlayerRewarded,
    extends<LaunchPadLiveBattleModel>(),
    json<&T::winner_name, &T::winner_coins, &T::winner_avatar_url>())
DESCRIBE(LaunchPadLiveBattleManager,
    singleton(),
    constructor<T, Ref<Bus>, Named<Ref<IApiService>, "SafestOAuth2">, Named<Ref<IImageDownloader>, "AvatarCache">,
                Ref<WssQueueScheduler>, Ref<ScreenHUD>>(),
    on<&T::ApplyModelOnPlayerUpdate>(WebSocketAppSignals::cmd_LaunchPad_LiveBattle_PlayerUpdate),
    on<&T::ApplyModelOnPlayerRewarded>(WebSocketAppSignals::cmd_LaunchPad_LiveBattle_PlayerRewarded),
    on<&T::WhenUpdateShown>(model_LaunchPad_LiveBattle_PlayerUpdate_Dequeued),
    on<&T::WhenRewardShown>(model_LaunchPad_LiveBattle_PlayerReward_Dequeued),
    on<&T::HandleNext>(cmd_LaunchPad_LiveBattle_HandleNext))

std::string LaunchPadLiveBattleModelPlayerRewarded::ToString() const {
    return FormatText("winner_name={0}, winner_coins={1}, winner_avatar_url={2}", winner_name, winner_coins,
                      winner_avatar_url);
}

LaunchPadLiveBattleManager::LaunchPadLiveBattleManager(Ref<Bus> bus, Ref<IApiService> api, Ref<IImageDownloader> images,
                                                       Ref<WssQueueScheduler> queue, Ref<ScreenHUD> hud)
    : BaseAPIManager(std::move(hud), std::move(api), images, nullptr), bus(std::move(bus)), images(std::move(images)),
      queue(std::move(queue)) {
    this->bus->Register(*this);
}

void LaunchPadLiveBattleManager::Clean() {
    lastUpdate = nullptr;
    asFirst = true;
    queue->Clean();
}

void LaunchPadLiveBattleManager::ApplyModelOnPlayerUpdate(const Json& message) {
    const auto update = Make<LaunchPadLiveBattleModelPlayerUpdate>();
    Fill(*update, message);
    logger.Debug("websocket: ApplyModelOnPlayerUpdate, model={0}", update->ToString());
    queue->Enqueue(std::exchange(asFirst, false), model_LaunchPad_LiveBattle_PlayerUpdate_Dequeued, update);
}

void LaunchPadLiveBattleManager::ApplyModelOnPlayerRewarded(const Json& message) {
    const auto reward = Make<LaunchPadLiveBattleModelPlayerRewarded>();
    Fill(*reward, message);
    logger.Debug("websocket: ApplyModelOnPlayerRewarded, model={0}", reward->ToString());
    const auto show = Guarded(*this, [this, reward] {
        reward->avatar = images->GetImage(reward->winner_avatar_url);
        queue->Enqueue(std::exchange(asFirst, false), model_LaunchPad_LiveBattle_PlayerReward_Dequeued, reward);
    });
    const auto batch = Make<Batch>(std::vector{reward->winner_avatar_url}, show);
    batch->offline = Offline::GiveUp;
    images->Download(batch);
}

// The pad hears of the winner after this, who so stays in sight until the next numbers come.
void LaunchPadLiveBattleManager::WhenRewardShown() {
    if (queue->IsEmpty() && lastUpdate) bus->Publish(model_LaunchPad_LiveBattle_PlayerUpdate_Dequeued, lastUpdate);
}

}  // namespace Kelmo::App::LiveBattle
