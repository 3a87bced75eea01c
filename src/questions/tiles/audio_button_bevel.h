// A speaker to tap. Of all of them, one speaks at a time, and that one shows waves.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/bevel_toggle.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class AudioButtonBevel : public BehaviourV2, public IAudioButton {
    DESCRIBED
public:
    bool Interactable() const override { return toggle->IsInteractable(); }
    void SetInteractable(bool on) override { toggle->SetInteractable(on); }
    void ApplyModel(const AudioModel&) override;
    void Play() override;  // from the start
    void Stop();

    void OnStopAudioClip(const Ref<AudioClip>& started);
    void OnNextDYK();

    std::function<void()> onPlayCallback, onFinishedCallback;
    bool DontAnimate = false;  // and be silent

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void PlayAnimation(bool play);
    void StartClip();
    void EndClip();

    Ref<SkinSetData> skins;
    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> colorSegments;
    Ref<Picture> background, waveIcon, audioIcon;
    std::vector<Ref<Sprite>> soundWaves;

    Ref<BevelToggle> toggle;
    AudioModel model;
    Ref<Sequence> waves, endOfPlay;
    bool ownAudio = false;  // what is heard was started here
};

}  // namespace Kelmo
