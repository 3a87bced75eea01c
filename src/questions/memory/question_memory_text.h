// The question, and beside it the pairs that have been found: how many there are, and a button to see them.
#pragma once

#include "questions/display/question_card.h"

namespace Kelmo::App::Mission {

class QuestionMemoryText : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ContentModel&);
    void ShowCollectionButton();

    const Ref<Node>& CollectionButton() const { return actionButton; }

private:
    Ref<Node> actionButton;
    Ref<Text> count;  // of pairs
    int cards = 0;
};

}  // namespace Kelmo::App::Mission
