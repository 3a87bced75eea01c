// Where the child types its answer.
#pragma once

#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/input_field.h"
#include "mission/question/mission_screen.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/open/open_question_model.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::Mission {

namespace SignalsOpenQuestion {
inline constexpr std::string_view cmd_Answer_Button_Click = "cmd://open-question/answer/button/click";
inline constexpr std::string_view cmd_Update_Scroller_Target = "cmd://open-question/scroller/update";  // with a node
}  // namespace SignalsOpenQuestion

class OpenAnswerPanel : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override;
    const Ref<Node>& GetScrollTargetRect() const { return scrollTarget; }

    void OnUserAnswered();
    void SetTextInInputField(const std::string& text) { answerInput->SetValue(text); }
    void OnHideInput() { answerInput->Blur(); }

private:
    void AfterAwake() override;
    void OnDisabled() override { bus->Publish("cmd://keyboard/HideKeyboard"); }
    void ResetField();
    void ShowResult(bool isCorrect);
    void PaintField(Color background, Color text);

    Ref<Babel> babel;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<InputField> answerInput;
    Ref<Text> preferredAnswer;
    Ref<Node> preferredAnswerGO;
    Ref<Node> scrollTarget;
    Ref<SkinModel> ux_correct, ux_incorrect, ux_default;
    Ref<MissionContext> context;
    Ref<OpenQuestionModel> model;
};

}  // namespace Kelmo::App::Mission
