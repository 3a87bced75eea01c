// One place in a list of answers. Its child "content" is the face of the answer; a tap on it picks or unpicks.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/scene/pointer.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer_delegate.h"
#include "questions/choice/choice_question_model.h"

namespace Kelmo::App::Mission {

class ChoiceAnswer : public BehaviourV2, public ClickHandler, public PressHandler, public HoverHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<ChoiceAnswerModel>&);
    void Appear();
    void Disappear();
    void UpdateState();  // shows whether it was right
    void WhenClicked();

    const Ref<ChoiceAnswerModel>& Model() const { return stateModel; }
    const Ref<IChoiceAnswerDelegate>& Face() const { return answerDelegate; }

private:
    void AfterAwake() override;
    void OnClick(Pointer&) override { WhenClicked(); }
    void OnPointerDown(Pointer&) override { answerDelegate->OnPointerDown(); }
    void OnPointerUp(Pointer&) override { answerDelegate->OnPointerUp(); }
    void OnPointerEnter(Pointer&) override { answerDelegate->OnPointerEnter(); }
    void OnPointerExit(Pointer&) override { answerDelegate->OnPointerExit(); }

    Ref<QuizSessionManager> quizSessionManager;
    Ref<IChoiceAnswerDelegate> answerDelegate;
    Ref<ChoiceAnswerModel> stateModel;
};

}  // namespace Kelmo::App::Mission
