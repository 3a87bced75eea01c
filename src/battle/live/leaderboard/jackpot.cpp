#include "battle/live/leaderboard/jackpot.h"

#include "battle/live/room/live_signals.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::LiveBattle {

using namespace JackpotSignals;

DESCRIBE(Jackpot,
    child<&T::coinEmitter>(), child<&T::coinBodyEmitter>(), child<&T::coinAmountText>(), child<&T::confetti>(),
    property<&T::particleSucker>(),
    on<&T::ApplyDeltaModel>(cmd_Jackpot_Coins_Add_Model),
    on<&T::ApplyDeltaModelWithAnimation>(cmd_Jackpot_Coins_Add_With_Animation),
    on<&T::StartShower>(cmd_jackpot_coin_shower),
    on<&T::ResetShower>(cmd_jackpot_coin_shower_off))

void Jackpot::AfterAwake() {
    particleSucker->InitTarget(coinAmountText);
    particleSucker->pSys = coinEmitter->coinParticleSystem;
}

void Jackpot::ApplyModel(const JackpotUpdateModel& update) {
    ResetShower();
    model.coins = update.coins;
    logger->Debug("Coins: {0}", model.coins);
    RefreshUI();
    SetChestAnimationState(false);
}

void Jackpot::RefreshUI() {
    if (burst) burst->Stop();
    coinEmitter->coinParticleSystem->Clear();
    ShowCount(model.emitted_coins = model.coins);
}

void Jackpot::ShowCount(int coins) {
    particleSucker->counter = coins;
    coinAmountText->ApplyModel(std::to_string(coins));
}

void Jackpot::SetChestAnimationState(bool withAnimation) {
    constexpr int growsAt[] = {75, 120, 165};
    const int state = static_cast<int>(std::ranges::upper_bound(growsAt, model.emitted_coins) - growsAt);
    if (std::exchange(chestState, state) == state) return;
    bus->Publish(cmd_jackpot_room_grow_chest, state);
    if (withAnimation)
        bus->Publish(AudioSignals::cmd_Sfx_Play, SignalsLiveBattleAudio::sfx_Leaderboard_Jackpot_Size_Grow);
}

// ---- new coins ----

void Jackpot::ApplyDeltaModel(const JackpotUpdateModel& update) {
    model.coins += update.delta_coins;
    RefreshUI();
    SetChestAnimationState(false);
}

void Jackpot::ApplyDeltaModelWithAnimation(const JackpotUpdateModel& update) {
    model.coins += update.delta_coins;
    if (burst) burst->Stop();
    burst = Start(Burst());
}

Routine Jackpot::Burst() {
    const auto pause = [this] { return Seconds(Random::Between(burstDelay.x, burstDelay.y)); };
    co_await pause();
    bus->Publish(cmd_Jackpot_Coins_Burst);
    while (const int left = model.coins - model.emitted_coins) {
        const bool isLast = static_cast<float>(left) < burstAmount.y;
        const int coins = isLast ? left : static_cast<int>(Random::Between(burstAmount.x, burstAmount.y));
        coinEmitter->coinParticleSystem->Emit(coins);
        model.emitted_coins += coins;
        SetChestAnimationState(true);
        co_await pause();
    }
}

// ---- the end of a round ----

void Jackpot::StartShower() {
    RefreshUI();
    coinBodyEmitter->node->SetActive(true);
    coinBodyEmitter->coinParticleSystem->Play();
    for (const Ref<ParticleSystem>& paper : confetti->GetAllBelow<ParticleSystem>()) paper->Play();
    ShowCount(0);
    SafeKill(showerCount);
    showerCount = Animate().Append(FromTo(0, model.coins, 1.2f, [this](int coins) { ShowCount(coins); }, ease::Linear));
}

void Jackpot::ResetShower() {
    SafeKill(showerCount, true);
    coinBodyEmitter->coinParticleSystem->Stop();
    chestState = 0;
    bus->Publish(cmd_jackpot_room_reset_chest);
}

}  // namespace Kelmo::App::LiveBattle
