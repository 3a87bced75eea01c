// An answer inside a bubble that floats by.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "questions/answers/choice_answer_delegate.h"

namespace Kelmo::App::Mission {

class BubbleContent : public BehaviourV2, public IChoiceAnswerDelegate {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentModel>&) override;
    void SetAnsweredCorrect() override { ShowAnswered("Correct", colorCorrect); }
    void SetAnsweredWrong() override { ShowAnswered("Wrong", colorWrong); }
    void WhenClicked() override {}
    int GetFontSize() const override;
    void SetFontSize(int) override;
    void OnPointerDown() override;  // it speaks

private:
    void ShowAnswered(const char* trigger, Color);

    Ref<Animator> animator;
    Ref<Picture> image;
    Ref<Node> feedback;
    Ref<Text> answerText;
    Color colorCorrect, colorWrong;
    Ref<ContentModel> model;
};

}  // namespace Kelmo::App::Mission
