#include "questions/open/open_answer_panel.h"
#include "engine/scene/setting.h"

#include <algorithm>
#include <regex>

namespace Kelmo::App::Mission {

DESCRIBE(OpenAnswerPanel,
    inject<&T::babel, &T::quizSessionManager>(),
    property<&T::answerInput, &T::preferredAnswer, &T::preferredAnswerGO, &T::scrollTarget>(),
    property<&T::ux_correct, &T::ux_incorrect, &T::ux_default>(),
    on<&T::OnUserAnswered>("cmd://keyboard/Submit", SignalsOpenQuestion::cmd_Answer_Button_Click),
    on<&T::SetTextInInputField>("cmd://keyboard/SetTextInInputField"),
    on<&T::OnHideInput>("cmd://live-battle/header/answer/time/up"))

static constexpr Color white{1, 1, 1, 1}, black{0, 0, 0, 1};

void OpenAnswerPanel::AfterAwake() {
    answerInput->ended.Add(*this, [this](const std::string&, InputField::End end) {
        if (end == InputField::End::Done) OnUserAnswered();
    });
}

// ---- a new question ----

static bool IsNumber(const OpenQuestionModel& question) {
    static const std::regex number("[0-9]+([.,][0-9]+)?");
    const auto preferred = std::ranges::find_if(question.answers, [](const auto& form) { return form->is_preferred; });
    return preferred != question.answers.end() && std::regex_match((*preferred)->answer, number);
}

void OpenAnswerPanel::ApplyModel(const Payload& question, const Ref<MissionContext>& answered) {
    context = answered;
    model = question.As<Ref<OpenQuestionModel>>();
    preferredAnswerGO->SetActive(false);
    ResetField();
    bus->Publish("cmd://keyboard/SetNumeric", IsNumber(*model));
}

void OpenAnswerPanel::ResetField() {
    answerInput->isReadOnly = false;
    answerInput->SetValue("");
    answerInput->hint->text = babel->GetText("Type your answer here");
    PaintField(white, black);
    answerInput->Focus();
}

void OpenAnswerPanel::PaintField(Color background, Color text) {
    answerInput->node->Get<Picture>()->color = background;
    answerInput->shown->color = text;
}

// ---- the answer ----

void OpenAnswerPanel::OnUserAnswered() {
    const std::string answer = answerInput->Value();
    if (answer.empty() || model->isAnswered) return;
    logger->Debug("OnUserAnswered: {0}", answer);
    answerInput->isReadOnly = true;
    const bool isCorrect = model->UserAnswered(answer);
    if (quizSessionManager->NoFeedback())
        PaintField(ux_default->track, white);
    else
        ShowResult(isCorrect);
    context->SetIsCorrect(answer);
    context->AnswerAndNext(isCorrect);
}

void OpenAnswerPanel::ShowResult(bool isCorrect) {
    bus->Publish("cmd://keyboard/SetSubmitState", isCorrect);
    PaintField((isCorrect ? ux_correct : ux_incorrect)->panel, black);
    if (model->isPreferredAnswered) return;
    preferredAnswer->text = model->preferred;
    preferredAnswerGO->SetActive(true);
    bus->Publish(SignalsOpenQuestion::cmd_Update_Scroller_Target, scrollTarget);
}

}  // namespace Kelmo::App::Mission
