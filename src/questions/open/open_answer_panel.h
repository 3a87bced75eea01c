// Where the child types its answer.
#pragma once

#include "account/users/extra_features.h"
#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/input_field.h"
#include "mission/question/mission_screen.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/open/open_question_model.h"
#include "ui/forms/input_field_offsetter.h"
#include "ui/keyboard/keyboard_screen.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::Mission {

namespace SignalsOpenQuestion {
inline constexpr Command<> cmd_Answer_Button_Click{"cmd://open-question/answer/button/click"};
inline constexpr Command<Ref<Node>> cmd_Update_Scroller_Target{"cmd://open-question/scroller/update"};
}  // namespace SignalsOpenQuestion

class OpenAnswerPanel : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<MissionContext>&) override;
    const Ref<Node>& GetScrollTargetRect() const { return scrollTarget; }

    void PutKeyboardAway();  // a tap on the field brings it back
    void ShouldBlockDeselect(bool on) { answerInput->keepsFocus = on; }

    void OnUserAnswered();
    void SetTextInInputField(const std::string& text);
    void OnHideInput();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldOffsetChange();
    void ChooseKeys();  // a number pad for numbers
    void ResetField();
    void GoOn();
    void WhenKeyboardShown();
    void ShowResult(bool isCorrect);
    void PaintField(Color background, Color text);

    Ref<Babel> babel;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<ExtraFeatures> extraFeatures;
    Ref<InputField> answerInput;
    Ref<Node> btnAnswer;  // for want of the check key of the app's own keyboard
    Ref<InputFieldOffsetter> fieldOffsetter;
    Ref<KeyboardDisplacement> customKeyboardDisplacement;
    Ref<Text> preferredAnswer;
    Ref<Node> preferredAnswerGO;
    Ref<Node> rightMark, wrongMark;  // on the field
    Ref<Node> scrollTarget;
    Ref<SkinModel> ux_correct, ux_incorrect, ux_default;
    Ref<MissionContext> context;
    Ref<OpenQuestionModel> model;
};

}  // namespace Kelmo::App::Mission
