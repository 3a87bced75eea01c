// The panel with the words of a question, and a speaker that reads them at once.
#pragma once

#include "questions/display/question_card_text.h"
#include "questions/tiles/audio_button_bevel.h"

namespace Kelmo {

class QuestionText : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&, std::function<void()> onPlay, std::function<void()> onFinished,
                    const std::string& audioSkinCode);
    void StandBesidePicture(bool);  // upright, the speaker then stands above the words
    void SetLow(bool on) { text->SetLow(on); }
    void StopAudio() { audioButton->Stop(); }

private:
    void AfterAwake() override;

    Ref<Node> audioButtonContainer;
    Ref<QuestionCardText> text;
    Ref<AudioButtonBevel> audioButton;
    bool dontUseAudio = false, isLandscape = false;
    bool keepsHeight = false;  // its words do, as long as they stand alone
};

}  // namespace Kelmo
