/*
 * Shows the question and reads it aloud: first the header, then button by button with a light
 * behind the current one. ApplyModel and the Hear signal both lead to Hear, which replaces a
 * running reading by a new one. The routine is kept so that hiding the modal can end it.
 */
#include "ui/modals/exit_quiz_modal.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ExitQuizModal,
    property<&T::audioDelay, &T::speaker, &T::light>(),
    applies<&T::ApplyModel>(),
    on<&T::Hear>(ExitQuizModalSignals::cmd_Exit_Quiz_Modal_Hear))

void ExitQuizModal::ApplyModel(const Ref<ExitQuizModalModel>& shown) {
    model = shown;
    node->Get<GenericModal>()->ApplyModel(model, false);
    speaker.Get<Component>(!model->header_audio_url.empty());
    if (!model->header_audio_url.empty()) Hear();
}

void ExitQuizModal::OnDisabled() {
    if (!playAudioRoutine) return;
    playAudioRoutine->Stop();
    // Ending the routine does not end the clip that it has sent off, so that is stopped
    // separately.
    bus->Publish(AudioSignals::cmd_Clip_Stop);
}

void ExitQuizModal::Hear() {
    if (playAudioRoutine) playAudioRoutine->Stop();
    light.Get<Component>(false);
    playAudioRoutine = Start(ReadAloud(model));
}

Routine ExitQuizModal::ReadAloud(Ref<ExitQuizModalModel> read) {
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    // If a clip is missing, nothing is read; a later Hear tries again from the start.
    if (!read->IsAudioReady()) co_return;
    bus->Publish(AudioSignals::cmd_Clip_Play, read->HeaderAudioClip);
    // Playing does not wait, so the routine does: a clip of 2 seconds with the default delay takes
    // 2.5.
    co_await Seconds(read->HeaderAudioClip->Seconds() + audioDelay);
    const Ref<GenericModal> modal = node->Get<GenericModal>();
    const std::size_t count = read->buttons ? read->buttons->size() : 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Ref<AudioClip> clip = (*read->buttons)[i]->AudioClip;
        bus->Publish(AudioSignals::cmd_Clip_Play, clip);
        // The first button is the modal's main one and the others are counted without it, so the
        // third in the model is number 1 here.
        Highlight(i == 0 ? *modal->ButtonCTA() : *modal->GetButton<KelmoButtonContent>(i - 1));
        co_await Seconds(clip->Seconds() + audioDelay);
    }
    light.Get<Component>(false);
}

void ExitQuizModal::Highlight(KelmoButtonContent& button) {
    button.HighlightButton();
    Node& glow = *light.Get<Component>(true)->node;
    glow.anchors = button.node->anchors;
    glow.position = button.node->position + Vec2{0, 9};
    // The light stands out around the button: one of 400 by 100 gets a light of 428 by 150.
    glow.size = button.node->size + Vec2{28, 50};
    glow.SetOrder(0);
}

}  // namespace Kelmo
