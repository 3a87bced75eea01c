/*
 * Drives two coin displays: a row of slots that light up one by one with right answers, and a
 * plain counter. For the row, ApplyModel fills in the amounts and sets the count back to 0;
 * WhenProgressed then compares that count with the model's and has IncreaseCount light the next
 * slot after a pause.
 */
#include "cardmission/headers/one_shot_header.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CoinReward, child<&T::image>(), child<&T::label>(), child<&T::coinValue>())
DESCRIBE(OneShotHeader,
    child<&T::coinsParticle>(),
    property<&T::coinRewards, &T::colorizedMaterial, &T::defaultMaterial>(),
    on<&T::ApplyModel>(CardMissionSignals::cmd_card_mission_oneshot_progress_init),
    on<&T::WhenProgressed>(CardMissionSignals::cmd_card_mission_oneshot_progress_update))
DESCRIBE(CoinOnlyHeaderModel)
DESCRIBE(CoinOnlyHeader,
    child<&T::closeButton>(),
    child<&T::coinAmount>("amount"),
    on<&T::ApplyModel_Increment>(SignalsThreeWayQ::cmd_Coin_Collected))

void OneShotHeader::AfterAwake() { ApplyModel(Make<OneShotHeaderModel>()); }

void OneShotHeader::OnDestroyed() { SafeKill(animation); }

// The pile begins with what there is before any answer.
void OneShotHeader::ApplyModel(const Ref<OneShotHeaderModel>& model) {
    const std::vector<int>& pile = model->coins_when_correct;
    oneShotCount = 0;
    for (std::size_t i = 0; i < coinRewards.size(); ++i) {
        CoinReward& slot = *coinRewards[i];
        // With a pile of 5, 10, 20 the first slot shows 10, the second 20, and the rest are
        // hidden; an empty pile shows all slots with 0. Adding to i, rather than subtracting from
        // the unsigned size, keeps an empty pile from wrapping round.
        const bool hasValue = i + 1 < pile.size();
        slot.node->SetActive(hasValue || pile.empty());
        slot.image->sprite = colorizedMaterial;
        slot.coinValue->text = std::to_string(hasValue ? pile[i + 1] : 0);
        slot.label->SetActive(false);
    }
}

void OneShotHeader::WhenProgressed(const Ref<OneShotHeaderModel>& model) {
    // An update lights one slot at most, even if the model is two answers ahead.
    if (oneShotCount < model->correct) IncreaseCount();
}

void OneShotHeader::IncreaseCount() {
    const int n = oneShotCount;
    if (n == std::ssize(coinRewards)) return;
    SafeKill(animation, true);
    const Ref<CoinReward> slot = coinRewards[n], before = coinRewards[n > 0 ? n - 1 : 0];
    coinsParticle->node->SetStagePosition(slot->image->node->StagePosition());
    animation = Animate()
        .Wait(1.25f)
        .Call([this, slot, before] {
            // Runs after oneShotCount has been raised below, so the first slot emits 3.
            coinsParticle->Emit(2 * oneShotCount + 1);
            bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://flying-coin/coin-right-plus");
            // For the first slot this is the same label that is shown next, so hiding has to come
            // first.
            before->label->SetActive(false);
            slot->image->sprite = defaultMaterial;
            slot->label->SetActive(true);
        })
        .Append(Punch<&Node::scale>(*slot->image->node, {0.1f, 0.1f, 0.1f}, 0.4f))
        .Join(JumpBy<&Node::position>(*slot->label, {}, 2.0f * n + 30, 0.25f));
    ++oneShotCount;
}

void CoinOnlyHeader::AfterAwake() {
    // Matches coins, which starts at 0 and is written out again only when a coin is collected.
    coinAmount->text = "0";
    closeButton->SetCommand(MissionSignals::cmd_navigation_close);
}

}  // namespace Kelmo::App::CardMission
