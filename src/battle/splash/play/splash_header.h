// Both players above the questions: who they are, their points, and a slot for each answer.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "core/builders/list_builder.h"
#include "engine/animation/animator.h"
#include "engine/text/text.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::SplashBattle {

class AnsweredStatus : public Component {
    DESCRIBED
public:
    void Clear() { animator->Play("Clear"); }
    void Show(bool isCorrect) { animator->SetTrigger(isCorrect ? "Appear" : "Rong"); }
    void CallAttention() { animator->SetTrigger("CallAttention"); }

private:
    Ref<Animator> animator;
};

class HeaderPanel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel_Avatar(const SplashBattleState&);  // begins anew
    void ApplyModel(const QuizResultModel&);           // in the next slot
    void ApplyModel_Winner(const SplashBattleState&);
    void CleanAnswers();
    void SetAnswersState(const SplashBattleState&);  // empties the slots of the questions that are yet to come

private:
    void AfterAwake() override;
    Routine Celebrate();

    bool iamAwayPlayer = false;
    Ref<Animator> playerAnimator;
    Ref<ContentImage> playerAvatar;
    Ref<Text> playerName, playerXP;
    Ref<ListBuilder> listBuilder;

    std::vector<Ref<AnsweredStatus>> answers;
    std::size_t index = 0;
    int points = 0;
    Ref<RoutineJob> celebration;
};

class SplashBattleHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel_Avatar(const SplashBattleState&);
    void ApplyModel_Winner(const SplashBattleState&);
    void ApplyModel_Home(const QuizResultModel& result) { homePanel->ApplyModel(result); }
    void ApplyModel_Away(const QuizResultModel& result) { awayPanel->ApplyModel(result); }

private:
    Ref<HeaderPanel> homePanel, awayPanel;
};

}  // namespace Kelmo::App::SplashBattle
