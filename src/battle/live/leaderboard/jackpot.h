// The chest that all players feed: counts its coins, lets new ones fly in, and showers them at the end of a round.
#pragma once

#include "battle/live/room/room_models.h"
#include "ui/widgets/jackpot_widgets.h"

namespace Kelmo::App::LiveBattle {

struct JackpotModel {
    int coins = 0;
    int emitted_coins = 0;  // that have been sent on their way
};

class Jackpot : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const JackpotUpdateModel&);  // its total
    void RefreshUI();
    void ApplyDeltaModel(const JackpotUpdateModel&);
    void ApplyDeltaModelWithAnimation(const JackpotUpdateModel&);
    void StartShower();
    void ResetShower();

private:
    void AfterAwake() override;
    void ShowCount(int coins);
    void SetChestAnimationState(bool withAnimation);
    Routine Burst();

    Ref<ParticleSucker> particleSucker;
    Ref<CoinEmitter> coinEmitter, coinBodyEmitter;
    Ref<KelmoContent> coinAmountText;
    Ref<Node> confetti;
    Vec2 burstDelay{0.5f, 1.5f}, burstAmount{3, 10};  // from, to

    JackpotModel model;
    Ref<RoutineJob> burst;
    Ref<Sequence> showerCount;
    int chestState = 0;
};

}  // namespace Kelmo::App::LiveBattle
