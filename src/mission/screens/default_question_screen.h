// For questions of a type that has no screen: names the question, and lets whoever plays say how it went.
#pragma once

#include "core/behaviour_v2.h"
#include "mission/question/mission_screen.h"
#include "ui/buttons/action_button.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::Mission {

class DefaultQuestionScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;
    void AnswerCorrectly() { context->AnswerAndNext(true); }
    void AnswerIncorrectly() { context->AnswerAndNext(false); }

private:
    void OnEnabled() override;

    Ref<SkinSetData> skins;
    Ref<ActionButton> correctAnswerButton, incorrectAnswerButton;
    Ref<Text> question;
    Ref<MissionContext> context;
};

}  // namespace Kelmo::App::Mission
