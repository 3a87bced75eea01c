// The balloon that is thrown after each answer: a right one hits the opponent, a wrong one drops back.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/text/text.h"

namespace Kelmo::App::SplashBattle {

class AnswerResultBalloon : public BehaviourV2 {
    DESCRIBED
public:
    void SetXP(int points) { xpText->text = "+" + std::to_string(points); }
    void Throw(const char* animation);

    // Each throw ends with one of these.
    void EndBaloonAnimation();
    void ShowSplash();

private:
    void OnEnabled() override;

    Ref<Animator> animator;
    Ref<Text> xpText;
    bool isFlying = false;
};

class AnswerResultFeedback : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const QuizResultModel&);
    void ShowSplash() { splash->SetActive(true); }

private:
    Ref<AnswerResultBalloon> balloon;
    Ref<Node> splash;
};

}  // namespace Kelmo::App::SplashBattle
