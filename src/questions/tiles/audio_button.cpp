#include "questions/tiles/audio_button.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(AudioButton,
    inject<&T::skins>(),
    property<&T::_button, &T::_animator, &T::_image, &T::background, &T::_iconSprites>(),
    on<&T::PauseClip>(MissionSignals::cmd_did_you_know_next, MissionSignals::cmd_navigation_close,
                      MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

static constexpr const char* playing = "Playing";

void AudioButton::AfterAwake() {
    _button->onClick.Add(*this, [this] { PlayAudio(); });
}

void AudioButton::OnDisabled() {
    _animator->SetBool(playing, false);
    _image->sprite = _iconSprites->disabled;
}

void AudioButton::ApplyModel(const AudioModel& audio) {
    model = audio;
    const Ref<SkinModel> skin = skins->NameToSkin(audio.skin_code);
    background->color = skin->button;
    _image->color = skin->button_text;
    _image->sprite = _iconSprites->normal;
    _animator->SetBool(playing, false);
    const bool isAudible = audio.clip && audio.clip->Seconds() > 0;
    _button->SetInteractable(isAudible);
    _animator->SetEnabled(isAudible);
}

void AudioButton::PlayAudio() {
    if (!node->IsActive() || !_button->Interactable()) return;
    if (!model) return logger->Error("AudioModel is null \"{0}\"", "");
    if (!model->clip) return logger->Error("AudioModel.clip is null \"{0}:  {1}\"", model->audio_url, "");
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    bus->DelayedPublish(AudioSignals::cmd_Clip_Play, model->clip);
    if (onPlayCallback) onPlayCallback();
    _animator->SetBool(playing, true);
    EndAfter(model->clip->Seconds());
}

void AudioButton::EndAfter(float seconds) {
    SafeKill(endOfPlay);
    endOfPlay = Animate().Wait(seconds).Call([this] {
        _animator->SetBool(playing, false);
        if (onFinishedCallback) onFinishedCallback();
    });
}

void AudioButton::PauseClip() {
    if (!model || !model->clip) return;
    _animator->SetBool(playing, false);
    bus->Publish(AudioSignals::cmd_Clip_Stop);
}

}  // namespace Kelmo
