// One card after the other, each for a moment. The child may see and hear it again, and there is nothing to get wrong.
#pragma once

#include "engine/database/preferences.h"
#include "mission/question/mission_screen.h"
#include "mission/question/question_builders.h"
#include "questions/display/question_text.h"
#include "questions/flashcards/flashcard.h"
#include "ui/buttons/the_button.h"
#include "ui/images/image_set.h"

namespace Kelmo::App::Mission {

class FlashcardsQuestionManager : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override;
    void NextCard();
    void ReRevealCard();
    void PlayAnswer();
    void EnableInteraction();
    void OpenModal();
    void SetRevealTimer(int step);

private:
    void DressButtons();
    void Reveal(float seconds);
    void DisableInteraction();

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<IModelizer> modelizer;
    Ref<Preferences> preferences;
    Ref<IImageSetManager> imageSet;
    Ref<Text> cardAmountText;
    Ref<QuestionText> questionText;
    Ref<Flashcard> flashCard;
    Ref<TheButton> answerButton, revealButton, playAnswerButton, speedButton;
    LaizyComponent speedModal;

    Ref<FlashcardsModel> model;
    Ref<MissionContext> context;
};

}  // namespace Kelmo::App::Mission
