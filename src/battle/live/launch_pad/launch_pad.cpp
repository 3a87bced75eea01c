#include "battle/live/launch_pad/launch_pad.h"

#include "core/audio/audio_signals.h"
#include "core/i18n/plural.h"
#include "core/signals/battle_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "home/page/home_widget_slot.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLaunchPads;

DESCRIBE(LaunchPadLiveBattle,
    inject<&T::babel>(),
    child<&T::title>(), child<&T::joinLabel>(), child<&T::playersLabel>(), child<&T::players>(),
    child<&T::jackpotLabel>(), child<&T::jackpot>(), child<&T::winner>(), child<&T::winnerCoins>(),
    child<&T::winnerAvatar>("face"), child<&T::updateBlock>(), child<&T::rewardBlock>(), child<&T::jackpotImage>(),
    on<&T::ApplyModelOnPlayerUpdate>(model_LaunchPad_LiveBattle_PlayerUpdate_Dequeued),
    on<&T::ApplyModelOnPlayerRewarded>(model_LaunchPad_LiveBattle_PlayerReward_Dequeued))

void LaunchPadLiveBattle::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void LaunchPadLiveBattle::OnEnabled() {
    updateBlock->SetActive(false);
    rewardBlock->SetActive(false);
    title->text = ownTitle.empty() ? babel->GetText("BIG LIVE BATTLE") : ownTitle;
    joinLabel->text = babel->GetText("Join");
}

void LaunchPadLiveBattle::ApplyModel_Extras(const Mission::LiveBattleWidgetModel& widget) {
    if (!widget.title.empty()) title->text = ownTitle = widget.title;
    if (!widget.image_url.empty()) jackpotImage->ApplyModel(widget.image_url);
}

void LaunchPadLiveBattle::ApplyModelOnPlayerUpdate(const Ref<LaunchPadLiveBattleModelPlayerUpdate>& update) {
    updateBlock->SetActive(true);
    rewardBlock->SetActive(false);
    players->text = std::to_string(update->players_count);
    jackpot->text = std::to_string(update->coins);
    playersLabel->text = PluralFor(update->players_count, babel->GetText("players online"));
    jackpotLabel->text = PluralFor(update->coins, babel->GetText("coins in jackpot"));
    bus->Publish(cmd_LaunchPad_LiveBattle_HandleNext);
}

void LaunchPadLiveBattle::ApplyModelOnPlayerRewarded(const Ref<LaunchPadLiveBattleModelPlayerRewarded>& reward) {
    rewardBlock->SetActive(true);
    updateBlock->SetActive(false);
    winner->text = reward->winner_name + " " + babel->GetText("won");
    winnerCoins->ApplyModel(std::to_string(reward->winner_coins));
    winnerAvatar->sprite = reward->avatar;
    SafeKill(wait);
    wait = Animate().Wait(1).Call([this] { bus->Publish(cmd_LaunchPad_LiveBattle_HandleNext); });
}

void LaunchPadLiveBattle::WhenClicked() {
    bus->Publish(BattleSignals::cmd_mission_start_biglivebattle_button_clicked);
    bus->Publish(AudioSignals::cmd_Sfx_Play, ButtonModel::FORWARD_AUDIO);
}

// ---- its place on the home ----

class LiveBattleSlot : public Mission::HomeWidgetSlot {
    DESCRIBED
    void ApplyHome(const Mission::StudentHomeModelV3&) override { WhenLiveBattle(); }
    void OnEnabled() override { ExecuteInNextFrame([this] { WhenLiveBattle(); }); }  // when the last page has let go

    void OnDisabled() override {
        liveBattle->UnsubscribeFromUpdates();
        manager->Clean();
    }

    void WhenLiveBattle() {
        if (const auto pad = Place<LaunchPadLiveBattle>(liveBattle->ranking)) pad->ApplyModel_Extras(*liveBattle);
        liveBattle->SubscribeToUpdates();
    }

    Ref<Mission::LiveBattleWidgetModel> liveBattle;
    Ref<LaunchPadLiveBattleManager> manager;
};
DESCRIBE(LiveBattleSlot,
    extends<HomeWidgetSlot>(),
    inject<&T::liveBattle, &T::manager>(),
    on<&T::WhenLiveBattle>(HomeSignals::cmd_live_battle))

}  // namespace Kelmo::App::LiveBattle
