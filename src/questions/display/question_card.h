// The question on a white card, read aloud as soon as it appears.
#pragma once

#include "core/builders/laizy_component.h"
#include "mission/question/content_model.h"
#include "questions/tiles/audio_button_bevel.h"

namespace Kelmo {

class QuestionCard : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&);

private:
    void SkipVideo() { skipPlayVideo = true; }
    void Speak(LaizyComponent& speaker, const App::Mission::ContentModel&, bool isShown);
    void PlayVideo();

    LaizyComponent textComponent, audioButton, audioOnlyButton;
    Ref<Node> textAndAudioContainer, overflowContainer;
    bool skipPlayVideo = false;  // it has been started, or the question answered
};

}  // namespace Kelmo
