// Empties as the room's timer runs down, and tells of its end and of three seconds before that.
#pragma once

#include "battle/live/room/room_models.h"
#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::LiveBattle {

class LiveBattle_TimeBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const LiveBattle_TimeBarModel&);
    void AdjustClock(const LiveBattle_TimeBarUpdateModel&);
    void OnShowQuestion() { reactsToTimeout = checksThreeSeconds = true; }
    void ClearDepletedSignal() { reactsToTimeout = checksThreeSeconds = false; }

private:
    void OnUpdate(float seconds) override;
    void OnDisabled() override { reactsToTimeout = false; }  // it would not hear of the answer
    void Show(float shareElapsed);

    Ref<Picture> track, bar;
    Ref<SkinModel> skin;
    Color depletedColor{1, 1, 1, 1};

    float elapsed = 0, total = 0;  // seconds; without a total, the server has not told the time yet
    std::string_view depletedSignal, threeSecRemainingSignal;
    bool reactsToTimeout = false, checksThreeSeconds = false;
};

}  // namespace Kelmo::App::LiveBattle
