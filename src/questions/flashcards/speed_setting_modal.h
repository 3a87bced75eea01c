// Lets the child choose for how long it sees a card, with one that blinks at that speed.
#pragma once

#include "questions/flashcards/flashcard.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo::App::Mission {

class SpeedSettingModal : public BehaviourV2 {
    DESCRIBED
public:
    void Init(const Ref<FlashcardsModel>&);
    void clutchSliderChanged(float value);
    void HideMe() { node->SetActive(false); }

private:
    void AfterAwake() override;
    void StartPreview();

    Ref<SliderPro> slider;
    Ref<Node> previewCard;

    Ref<FlashcardsModel> model;
    Ref<Sequence> preview;
};

}  // namespace Kelmo::App::Mission
