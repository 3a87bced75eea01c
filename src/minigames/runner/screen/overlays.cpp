#include "minigames/runner/screen/overlays.h"

#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "engine/scene/setting.h"
#include "minigames/trainer/game_button.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(CountDownController, action<&T::SetTextField>())
DESCRIBE(RunnerComfort,
    inject<&T::babel>(),
    child<&T::box>(),
    child<&T::text>(),
    on<&T::WhenRunBegins>(SignalsThreeWayQ::cmd_On_Scene_Loaded),
    on<&T::WhenRunEnds>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected))
DESCRIBE(VeilAndButtonScreen,
    inject<&T::babel>(),
    child<&T::veil>(),
    child<&T::continueButton>("continue"),
    on<&T::OnLevelCompletedPosted>(SignalsThreeWayQ::cmd_EndOfLevel_Level_Ended_Posted),
    on<&T::OnContinueClick>(SignalsThreeWayQ::cmd_EndOfLevel_Continue_Click))
DESCRIBE(ThreeWayQFeedback,
    property<&T::animator>(),
    child<&T::lblQuestion>(), child<&T::btnRight>(), child<&T::btnLeft>(),
    on<&T::OnClickFeeback>(SignalsThreeWayQ::cmd_Feedback_Click))

// In the next frame, when the run has brought its sounds.
void CountDownController::OnEnabled() {
    using namespace SignalsThreeWayQ;
    ExecuteInNextFrame([this] { bus->Publish(cmd_Sfx_Play, Runner_clip_Countdown); });
}

void CountDownController::SetTextField(const std::string& value) {
    _text->text = value;
    bus->Publish(AudioSignals::cmd_Sfx_Play, SignalsThreeWayQ::Runner_clip_Countdown);
    if (value == "1") Start(SayGo());
}

Routine CountDownController::SayGo() {
    co_await Seconds(1);
    bus->Publish(AudioSignals::cmd_Sfx_Play, SignalsThreeWayQ::Runner_clip_Countdown_go);
}

void RunnerComfort::WhenRunEnds(bool isWin) {
    text->text = isWin ? babel->GetText("You made it!") : babel->GetText("Almost! Next time you will get further.");
    box->SetActive(true);
    box->scale = {0, 0, 1};
    Animate(EndsWhen::SwitchedOff).Wait(0.6f).Append(To<&Node::scale>(*box, {1, 1, 1}, 0.3f, ease::OutBack));
}

void VeilAndButtonScreen::OnEnabled() {
    continueButton->ApplyModel(
        GameButton{.text = babel->GetText("Continue")}.Model(SignalsThreeWayQ::cmd_EndOfLevel_Continue_Click));
}

void VeilAndButtonScreen::Show() {
    constexpr float patience = 3;
    veil->SetActive(true);
    Animate(EndsWhen::SwitchedOff).InRealTime().Wait(patience).Call([this] { OnLevelCompletedPosted(); });
}

void VeilAndButtonScreen::Hide() {
    veil->SetActive(false);
    continueButton->node->SetActive(false);
}

void VeilAndButtonScreen::OnContinueClick() { bus->Publish(GameSignals::cmd_lane_chooser_next); }

}  // namespace Kelmo::Runner
