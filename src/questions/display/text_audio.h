// A piece of a story: words, a speaker that reads them, or both.
#pragma once

#include "engine/text/text.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/effects/dynamic_corners.h"

namespace Kelmo {

struct TextAudioModel {
    std::string text;
    std::optional<AudioModel> audio_model;
};

class TextAudio : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const TextAudioModel&);
    void PlayAudio() { audioButton->Play(); }
    void StopAudio() { audioButton->Stop(); }

private:
    void AfterAwake() override { heightBesideText = audioButtonLayout->preferred.y; }

    Ref<Text> text;
    Ref<AudioButtonBevel> audioButton;
    Ref<Node> audioButtonLayout;
    Ref<BevelSkinner> audioSkinner;
    Ref<DynamicCorners> dynamicCorners;  // of a speaker that stands alone
    float onlyAudioHeight = 0;
    float heightBesideText = -1;
};

}  // namespace Kelmo
