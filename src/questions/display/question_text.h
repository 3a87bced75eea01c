// The panel with the words of a question, and a speaker that reads them at once. Where it is narrow, the speaker stands
// above the words.
#pragma once

#include "questions/display/question_card_text.h"
#include "questions/tiles/audio_button_bevel.h"

namespace Kelmo {

class QuestionText : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&);
    void StopAudio() { audioButton->Stop(); }

private:
    void OnResized() override;

    Ref<Node> audioButtonContainer;
    Ref<QuestionCardText> text;
    Ref<AudioButtonBevel> audioButton;
    bool isSilent = false;
};

}  // namespace Kelmo
