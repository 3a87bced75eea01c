// A speaker whose looks are an animation, told by its bool "Playing". It falls silent when the question is answered.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/generic_button.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/icon_label.h"

namespace Kelmo {

class AudioButton : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const AudioModel&);
    void PlayAudio();
    void PauseClip();

    std::function<void()> onPlayCallback, onFinishedCallback;

private:
    void AfterAwake() override;
    void OnEnabled() override { _image->sprite = _iconSprites->normal; }
    void OnDisabled() override;
    void EndAfter(float seconds);

    Ref<GenericButton> _button;
    Ref<Animator> _animator;
    Ref<Picture> _image, background;
    Ref<IconSprites> _iconSprites;
    Ref<SkinSetData> skins;
    std::optional<AudioModel> model;
    Ref<Sequence> endOfPlay;
};

}  // namespace Kelmo
