#include "mission/preview/preview_question_player.h"
#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/preview_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(PreviewQuestionPlayerModel, tells<&T::ProvideSpec>())
DESCRIBE(PreviewQuestionPlayer,
    inject<&T::manager>(),
    child<&T::workflow>("screenWorkflow"),
    applies<&T::ApplyModel>(),
    on<&T::GiveUp>(MissionSignals::cmd_mission_aborted))
DESCRIBE(QuestionPreviewEndScreen,
    inject<&T::babel, &T::skins>(),
    child<&T::retryButton>("retry_btn"),
    on<&T::ExecuteRetryButtonCommand>(PreviewSignals::cmd_Preview_Restart_Click))

// By the next frame a mission below this screen is hidden, and does not take the question for its own.
void PreviewQuestionPlayer::ApplyModel(const Ref<PreviewQuestionPlayerModel>& preview) {
    model = preview;
    ExecuteInNextFrame([this] { StartQuestion(); });
}

void PreviewQuestionPlayer::StartQuestion() {
    workflow->SetCoinTravelAnimation(true);
    workflow->SetAudioFeedback(true);
    bus->Publish(PreviewSignals::cmd_Preview_Question_Start, model->obj);
}

// Who comes back from a screen above this one begins anew.
void PreviewQuestionPlayer::OnEnabled() {
    bus->Register(*manager);
    if (model) ExecuteInNextFrame([this] { StartQuestion(); });
}

void PreviewQuestionPlayer::OnDisabled() {
    manager->ResetState();
    bus->UnRegister(*manager);
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
}

void PreviewQuestionPlayer::OnDestroyed() { bus->Publish(NotificationSignals::cmd_Resume); }

void PreviewQuestionPlayer::GiveUp() { bus->Publish(ScreenStackSignals::cmd_Back); }

// ---- the end ----

void QuestionPreviewEndScreen::OnEnabled() {
    const auto retry = ButtonFor(babel->GetText("Redo question"), PreviewSignals::cmd_Preview_Restart_Click);
    retry->skin = skins->NameToSkin("cta_orange");
    retryButton->ApplyModel(retry);
}

void QuestionPreviewEndScreen::ApplyModel(const Payload& shown, const Ref<MissionContext>&) {
    model = shown.As<Ref<MissionEndscreenModel>>();
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
}

void QuestionPreviewEndScreen::ExecuteRetryButtonCommand() {
    if (const Ref<MissionEndscreenModel> ended = model; ended && ended->button_response) ended->button_response();
}

}  // namespace Kelmo::App::Mission
