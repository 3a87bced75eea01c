#include "questions/calculator/answer_inputs.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(nonTypingInputField,
    child<&T::outline>(), child<&T::background>(), child<&T::inputText>(),
    on<&T::Deselect>(CalculatorSignals::cmd_Select_InputField))
DESCRIBE(StandardAnswerInputController)
DESCRIBE(DivisionAnswerInputController,
    child<&T::inputField_left>(), child<&T::inputField_top>(), child<&T::inputField_bottom>())
DESCRIBE(RemainderAnswerInputController,
    child<&T::inputField_left>(), child<&T::inputField_right>())
DESCRIBE(AnswerController,
    inject<&T::skins>(),
    child<&T::standard_input>(), child<&T::division_input>(), child<&T::remainder_input>(),
    on<&T::OnInputFieldSelected>(CalculatorSignals::cmd_Select_InputField),
    on<&T::NumberButtonInput>(CalculatorSignals::cmd_Number_Button),
    on<&T::CommaButton>(CalculatorSignals::cmd_Comma_Button),
    on<&T::ClearButton>(CalculatorSignals::cmd_Clear_Input))

// ---- A field

void nonTypingInputField::AddText(const std::string& more) {
    constexpr std::size_t longest = 16;
    if (text().size() < longest) inputText->text += more;
}

void nonTypingInputField::Reset() {
    SetText("");
    Deselect();
    background->color = {};
    inputText->node->Get<ColorSegmentation>()->ApplySegment();
}

void nonTypingInputField::SetSkin(const SkinModel& skin) {
    inputText->color = skin.button_text;
    background->color = skin.panel;
}

void nonTypingInputField::OnPointerDown(Pointer&) {
    bus->Publish(CalculatorSignals::cmd_Select_InputField, Ref<nonTypingInputField>(*this));
    Select();
}

// ---- The fields of one answer

void iAnswerInputController::Enable(const std::string&) {
    node->SetActive(true);
    MarkWrong(false);
    for (const Ref<nonTypingInputField>& field : Fields()) field->Reset();
    SelectFirst();
}

void iAnswerInputController::Select(const Ref<nonTypingInputField>& field) {
    bus->Publish(CalculatorSignals::cmd_Select_InputField, field);
    field->Select();
}

void iAnswerInputController::ClearAll() {
    for (const Ref<nonTypingInputField>& field : Fields()) field->SetText("");
}

bool iAnswerInputController::IsComplete() {
    for (const Ref<nonTypingInputField>& field : Fields())
        if (field->text().empty()) return Select(field), false;
    return true;
}

void iAnswerInputController::ShowIncorrectAnswer(const SkinModel& skin) {
    MarkWrong(true);
    for (const Ref<nonTypingInputField>& field : Fields()) {
        field->Deselect();
        field->SetSkin(skin);
    }
}

void DivisionAnswerInputController::Enable(const std::string& answer) {
    inputField_left->node->SetActive(answer.find(noBreakSpace) != std::string::npos);
    iAnswerInputController::Enable(answer);
}

std::string DivisionAnswerInputController::GetAnswer() const {
    const std::string fraction = inputField_top->text() + "/" + inputField_bottom->text();
    if (!inputField_left->node->IsSwitchedOn()) return fraction;
    return inputField_left->text() + std::string(noBreakSpace) + fraction;
}

// ---- Keys

void AnswerController::ApplyModel(const AdaptiveMathCalculatorModel& model) {
    for (const Ref<iAnswerInputController>& input : {standard_input, division_input, remainder_input}) input->Disable();
    switch (model.answerType()) {
        case CalculatorState::Standard: current = standard_input; break;
        case CalculatorState::Division: current = division_input; break;
        case CalculatorState::Remainder: current = remainder_input; break;
    }
    current->Enable(model.answer());
    bus->Publish(CalculatorSignals::cmd_Set_Confirm_State, true);
}

void AnswerController::OnInputFieldSelected(const Ref<nonTypingInputField>& field) {
    if (field) current->SetInputField(field);
}

void AnswerController::NumberButtonInput(const std::string& digit) {
    current->inputField().AddText(digit);
    bus->Publish(CalculatorSignals::cmd_Set_Confirm_State, true);
}

void AnswerController::CommaButton() {
    nonTypingInputField& field = current->inputField();
    if (!field.text().empty() && field.text().find(',') == std::string::npos) field.AddText(",");
}

void AnswerController::ClearButton() {
    current->ClearAll();
    current->SelectFirst();
    bus->Publish(CalculatorSignals::cmd_Set_Confirm_State, false);
}

}  // namespace Kelmo::App::Mission
