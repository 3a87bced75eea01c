// What lies over a run besides the pause: the countdown before it, and what follows it.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/animation/animator.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::Runner {

// Its animation tells it the numbers.
class CountDownController : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { _text = node->GetBelow<Text>(); }
    void OnEnabled() override;
    void SetTextField(const std::string& value);
    Routine SayGo();

    Ref<Text> _text;
};

// A kind word for whoever has come to the end of a run, wherever that was.
class RunnerComfort : public BehaviourV2 {
    DESCRIBED
    void WhenRunBegins() { box->SetActive(false); }
    void WhenRunEnds(bool isWin);

    Ref<Babel> babel;
    Ref<Node> box;
    Ref<Text> text;
};

// The way on appears once the result has been posted, which may be before the veil does, or when that takes too long.
class VeilAndButtonScreen : public BehaviourV2 {
    DESCRIBED
public:
    void Show();
    void Hide();

private:
    void OnEnabled() override;
    void OnLevelCompletedPosted() { continueButton->node->SetActive(true); }
    void OnContinueClick();

    Ref<Babel> babel;
    Ref<Node> veil;
    Ref<KelmoButtonContent> continueButton;
};

// A panel for a question about the game. Nothing is done with the answer.
class ThreeWayQFeedback : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel() {}

private:
    void OnEnabled() override { animator->Play("WipeInFromBottom"); }
    void OnClickFeeback(const std::string& /*answerText*/) {}

    Ref<Animator> animator;
    Ref<Text> lblQuestion;
    Ref<KelmoButtonContent> btnRight, btnLeft;
};

}  // namespace Kelmo::Runner
