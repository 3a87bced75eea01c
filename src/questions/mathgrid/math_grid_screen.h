// A sum in columns as a question of a mission.
#pragma once

#include "core/builders/laizy_component.h"
#include "mission/question/mission_screen.h"
#include "mission/question/question_builders.h"
#include "questions/display/question_mascot.h"
#include "questions/mathgrid/math_grid_application.h"
#include "questions/mathgrid/math_grid_checker.h"

namespace Kelmo::App::Mission {

class MathGridQuestionTypeProxyScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override;  // throws when there is no sum in it
    void PlayGame(const Json& question);
    void OnAnswerClicked(bool isSolved);

private:
    void OnDisabled() override;
    void ShowNumpad(LaizyComponent& place, bool isShown);
    void OnLifeLost() { mascot->Comfort(); }
    Routine ShowSolution();

    Ref<IModelizer> modelizer;
    Ref<MathGridApplication> application;
    Ref<MathGridChecker> mathGridChecker;
    LaizyComponent numpadRegular, numpadGuided;
    Ref<NumpadManager> numpad;  // the one in use
    Ref<QuestionMascot> mascot;

    Ref<MissionContext> context;
    Ref<RoutineJob> solution;
    bool hasSum = false;
};

}  // namespace Kelmo::App::Mission
