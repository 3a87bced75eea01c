// What stands around the questions of a mission: the way to its instructions, and whether answers are judged aloud.
#pragma once

#include "home/content/quiz_model.h"
#include "mission/instructions/instructions_manager.h"
#include "mission/instructions/open_instructions_button.h"
#include "mission/screens/question_screens_workflow.h"
#include "ui/buttons/model_button.h"

namespace Kelmo::App::Mission {

class MissionPlayer : public BehaviourV2 {
    DESCRIBED
public:
    void StartMission(const Ref<QuizModel>&);

private:
    void OnPlaylistReady() { instructionsManager->OfferIfKnown(missionItemModel->instructions); }
    void OnInstructionsModelReady(const Ref<InstructionsModel>&);  // null when the mission has none
    void ShowInstructionsButton(bool);
    void OnQuestionShown();
    void OnQuestionAnswered() { SetInstructionsClickable(false); }
    void SetInstructionsClickable(bool);
    void DisableInstructionsButton() { ShowInstructionsButton(false); }

    Ref<InstructionsManager> instructionsManager;
    Ref<ModelButton> instructionsButton;
    Ref<QuestionScreensWorkflow> workflow;
    Ref<QuizModel> missionItemModel;
    bool hasInstructions = false;
};

}  // namespace Kelmo::App::Mission
