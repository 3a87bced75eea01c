// What stands around the questions of a mission: the way to its instructions, and whether answers are judged aloud.
#pragma once

#include "home/content/quiz_model.h"
#include "mission/screens/question_screens_workflow.h"
#include "ui/buttons/model_button.h"

namespace Kelmo::App::Mission {

class MissionPlayer : public BehaviourV2 {
    DESCRIBED
public:
    void StartMission(const Ref<QuizModel>&);

private:
    void AfterAwake() override { DisableInstructionsButton(); }
    void OnInstructionsModelReady(const Ref<Object>& instructions);  // null when the mission has none
    void OfferInstructions();
    void OnQuestionShown() { SetInstructionsClickable(true); }
    void OnQuestionAnswered() { SetInstructionsClickable(false); }
    void SetInstructionsClickable(bool);
    void DisableInstructionsButton() { instructionsButton->node->SetActive(false); }

    Ref<ModelButton> instructionsButton;
    Ref<QuestionScreensWorkflow> workflow;
    Ref<QuizModel> missionItemModel;
    Ref<Object> instructionsModel;
};

}  // namespace Kelmo::App::Mission
