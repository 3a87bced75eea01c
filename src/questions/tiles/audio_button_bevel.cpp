#include "questions/tiles/audio_button_bevel.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(AudioButtonBevel,
    inject<&T::skins, &T::segmentation>(),
    property<&T::colorSegments, &T::background, &T::waveIcon, &T::audioIcon, &T::soundWaves>(),
    on<&T::OnStopAudioClip>(AudioSignals::cmd_Clip_Play),
    on<&T::OnNextDYK>(MissionSignals::cmd_did_you_know_next),
    on<&T::Stop>(AudioSignals::cmd_Clip_FinishedPlaying))

void AudioButtonBevel::AfterAwake() {
    toggle = node->Get<BevelToggle>();
    toggle->onValueChanged.Add(*this, [this](bool on) { PlayAnimation(on); });
    waves = Animate();
    for (const Ref<Sprite>& wave : soundWaves) waves->Call([this, wave] { waveIcon->sprite = wave; }).Wait(0.4f);
    waves->Repeat().paused = true;
}

void AudioButtonBevel::ApplyModel(const AudioModel& audio) {
    model = audio;
    const Ref<SkinModel> skin = skins->NameToSkin(audio.skin_code);
    background->color = skin->button;
    const Ref<BevelSkinner> bevelSkinner = node->Get<BevelSkinner>();
    if (audio.skin_code.empty() && !colorSegments.empty())
        segmentation->ApplySegmentToBevelSkinner(*bevelSkinner, colorSegments);
    else
        bevelSkinner->ApplyModel(bevelSkinner->Skin() ? bevelSkinner->Skin() : skin);
    waveIcon->color = audioIcon->color = bevelSkinner->Skin()->button_text;
}

void AudioButtonBevel::Play() {
    if (DontAnimate) return;
    if (toggle->IsOn()) toggle->Tap();
    toggle->Tap();
}

void AudioButtonBevel::Stop() {
    if (toggle->IsOn()) toggle->SetIsOn(false);
}

void AudioButtonBevel::PlayAnimation(bool play) {
    waveIcon->node->SetActive(play);
    audioIcon->node->SetActive(!play);
    waves->paused = !play;
    if (play) ownAudio = true;
    if (!node->IsActive() || !toggle->IsInteractable()) return;
    if (play)
        StartClip();
    else if (ownAudio)
        bus->Publish(AudioSignals::cmd_Clip_Stop);
}

// The clip begins at the end of the frame, after all that others stop in this one.
void AudioButtonBevel::StartClip() {
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    if (model.clip) {
        bus->DelayedPublish(AudioSignals::cmd_Clip_Play, model.clip);
        bus->DelayedPublish(AudioSignals::cmd_Clip_ListenForEndOfClip);
    }
    if (onPlayCallback) onPlayCallback();
    SafeKill(endOfPlay);
    endOfPlay = Animate().Wait(model.clip ? model.clip->Seconds() + 0.5f : 0.6f).Call([this] { EndClip(); });
}

// There is nothing left to stop: whoever listens for the end is still to hear of it.
void AudioButtonBevel::EndClip() {
    ownAudio = false;
    Stop();
    if (onFinishedCallback) onFinishedCallback();
}

// Only one of them shows that it speaks.
void AudioButtonBevel::OnStopAudioClip(const Ref<AudioClip>& started) {
    if (model.clip && started == model.clip) return;
    ownAudio = false;
    if (toggle->IsOn()) toggle->Tap();
}

void AudioButtonBevel::OnNextDYK() { bus->Publish(AudioSignals::cmd_Clip_Stop); }

void AudioButtonBevel::OnDisabled() {
    if (ownAudio) bus->Publish(AudioSignals::cmd_Clip_Stop);
    SafeKill(endOfPlay, true);
}

}  // namespace Kelmo
