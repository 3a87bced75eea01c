#include "questions/calculator/question_fields.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(StandardQuestionFieldController, inject<&T::skins>(), child<&T::text>(), child<&T::answerText>())
DESCRIBE(DivisionSubPartController,
    child<&T::left_whole>(), child<&T::right_top>(), child<&T::right_bottom>(), child<&T::div_holder>(),
    on<&T::SetSkin>(CalculatorSignals::cmd_Set_Question_Color))
DESCRIBE(DivisionQuestionFieldController,
    inject<&T::skins>(),
    child<&T::leftDivision>(), child<&T::rightDivision>(), child<&T::answer>(),
    child<&T::mathChar>(), child<&T::isSign>())
DESCRIBE(QuestionController,
    property<&T::backgroundColor, &T::originalSkin>(),
    child<&T::question_field_standard>(), child<&T::question_field_division>(),
    on<&T::SetSkin>(CalculatorSignals::cmd_Set_Question_Color))

static Ref<SkinModel> CorrectSkin(const SkinSetData& skins) { return skins.NameToSkin("ux_correct"); }

// ---- One line

void StandardQuestionFieldController::ApplyModel(const std::string& question) {
    text->text = question;
    text->color = originalColor;
    answerText->node->SetActive(false);
}

void StandardQuestionFieldController::ShowCorrectAnswer(const std::string& correct_answer) {
    text->text += " " + correct_answer;
    text->color = CorrectSkin(*skins)->button_text;
    bus->Publish(CalculatorSignals::cmd_Set_Question_Color, CorrectSkin(*skins));
}

void StandardQuestionFieldController::ShowIncorrectAnswer(const std::string& correct_answer) {
    answerText->text = correct_answer;
    answerText->color = CorrectSkin(*skins)->panel;
    answerText->node->SetActive(true);
}

// ---- Fractions

void DivisionSubPartController::ApplyModel(const DivisionSubPartModel& model, Color color) {
    node->SetActive(true);
    left_whole->text = model.whole;
    right_top->text = model.top_div;
    right_bottom->text = model.bottom_div;
    left_whole->node->SetActive(model.show_whole());
    div_holder->SetActive(model.show_div());
    SetColor(color);
}

void DivisionSubPartController::SetColor(Color color) {
    for (const Ref<Graphic>& part : node->GetAllBelow<Graphic>()) part->color = color;
}

void DivisionQuestionFieldController::ApplyModel(const std::string& question) {
    const CalculatorSum sum = CalculatorSum::Parse(question);
    mathChar->text = sum.sign;
    mathChar->color = isSign->color = originalColor;
    leftDivision->ApplyModel(DivisionSubPartModel::Parse(sum.left), originalColor);
    rightDivision->ApplyModel(DivisionSubPartModel::Parse(sum.right), originalColor);
    answer->node->SetActive(false);
}

void DivisionQuestionFieldController::ShowCorrectAnswer(const std::string& correct_answer) {
    mathChar->color = isSign->color = CorrectSkin(*skins)->button_text;
    answer->ApplyModel(DivisionSubPartModel::Parse(correct_answer), isSign->color);
    bus->Publish(CalculatorSignals::cmd_Set_Question_Color, CorrectSkin(*skins));
}

void DivisionQuestionFieldController::ShowIncorrectAnswer(const std::string& correct_answer) {
    answer->ApplyModel(DivisionSubPartModel::Parse(correct_answer), CorrectSkin(*skins)->panel);
}

// ---- Either of them

void QuestionController::ApplyModel(const AdaptiveMathCalculatorModel& model) {
    originalSkin->ApplySegment();
    question_field_standard->Disable();
    question_field_division->Disable();
    current = model.questionType() == CalculatorState::Division ? question_field_division : question_field_standard;
    current->Enable();
    current->ApplyModel(model.question);
}

}  // namespace Kelmo::App::Mission
