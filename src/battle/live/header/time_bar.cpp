#include "battle/live/header/time_bar.h"

#include "battle/live/room/live_signals.h"
#include "engine/scene/setting.h"
#include "questions/tiles/answer_button.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattle_TimeBar,
    property<&T::track, &T::bar, &T::skin>(),
    on<&T::ApplyModel>(TimeBarSignals::cmd_ApplyModel),
    on<&T::AdjustClock>(TimeBarSignals::cmd_AdjustClock),
    on<&T::OnShowQuestion>(TimeBarSignals::cmd_NextTimeoutCounts),
    // The child has chosen; its answer is sent when it has seen whether that was right.
    on<&T::ClearDepletedSignal>(AnswerButtonSignals::cmd_ShowDisabledAnswers, TimeBarSignals::cmd_ClearDepleted))

void LiveBattle_TimeBar::ApplyModel(const LiveBattle_TimeBarModel& model) {
    AdjustClock({model.seconds_left, model.total_seconds});
    depletedSignal = model.depletedSignal;
    threeSecRemainingSignal = model.threeSecRemainingSignal;
    checksThreeSeconds = model.shouldReactTo3SecLeft;
    track->color = skin->track;
    Show(total > 0 ? elapsed / total : 0);
}

void LiveBattle_TimeBar::AdjustClock(const LiveBattle_TimeBarUpdateModel& timer) {
    total = timer.total_seconds;
    elapsed = total - timer.seconds_left;
}

void LiveBattle_TimeBar::OnUpdate(float seconds) {
    constexpr float warning = 3;
    if (total <= 0) return;
    if (total < warning) checksThreeSeconds = false;
    if (elapsed >= total) {
        if (std::exchange(reactsToTimeout, false) && !depletedSignal.empty()) bus->Publish(depletedSignal);
        return;
    }
    const bool warns = elapsed > total - warning && std::exchange(checksThreeSeconds, false);
    Show(elapsed / total);
    elapsed += seconds;
    if (warns && !threeSecRemainingSignal.empty()) bus->Publish(threeSecRemainingSignal);
}

void LiveBattle_TimeBar::Show(float shareElapsed) {
    const float share = std::clamp(shareElapsed, 0.0f, 1.0f);
    bar->node->anchors.max.x = 1 - share;
    bar->color = Between(skin->bar, depletedColor, share);
}

}  // namespace Kelmo::App::LiveBattle
