// On a wide screen, a typed answer stands on the card of its question: the picture at the left, and beside it the question
// with the field below. So question, field and keys lie under each other.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"

namespace Kelmo::App::Mission {

class TypedAnswerPage : public BehaviourV2 {
    DESCRIBED
public:
    void Compose(bool isTyped);  // before the question is shown
    void FitCard();              // once it is known whether there is a picture

private:
    Ref<Node> asked, mascot, frame, besidePicture, picture, choice, answer;
    bool isComposed = false;
};

}  // namespace Kelmo::App::Mission
