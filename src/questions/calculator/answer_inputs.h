// The fields that the keys of the calculator write into: one for a number, more for a fraction or a remainder.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "questions/calculator/calculator_model.h"
#include "ui/skins/painters.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::Mission {

class nonTypingInputField : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    const std::string& text() const { return inputText->text; }
    void SetText(const std::string& text) { inputText->text = text; }
    void AddText(const std::string&);  // while there is room

    void Select() { outline->SetActive(true); }
    void Deselect() { outline->SetActive(false); }
    void Reset();
    void SetSkin(const SkinModel&);

private:
    void OnPointerDown(Pointer&) override;

    Ref<Node> outline;
    Ref<Picture> background;
    Ref<Text> inputText;
};

// Its fields are those below it that are shown, in their order.
class iAnswerInputController : public BehaviourV2 {
public:
    virtual void Enable(const std::string& answer);
    void Disable() { node->SetActive(false); }

    nonTypingInputField& inputField() const { return *current; }  // that gets the keys
    void SetInputField(const Ref<nonTypingInputField>& field) { current = field; }
    void SelectFirst() { Select(Fields().front()); }
    void ClearAll();

    virtual std::string GetAnswer() const = 0;
    bool IsComplete();  // else the first field without a number gets the keys
    void ShowIncorrectAnswer(const SkinModel&);

protected:
    std::vector<Ref<nonTypingInputField>> Fields() const { return node->GetAllBelow<nonTypingInputField>(); }
    virtual void Select(const Ref<nonTypingInputField>&);

    Ref<nonTypingInputField> current;

private:
    void MarkWrong(bool on) { node->Find("wrongMark")->SetActive(on); }
};

class StandardAnswerInputController : public iAnswerInputController {
    DESCRIBED
public:
    std::string GetAnswer() const override { return current->text(); }

private:
    void Select(const Ref<nonTypingInputField>& field) override { current = field; }  // the only one needs no outline
};

class DivisionAnswerInputController : public iAnswerInputController {
    DESCRIBED
public:
    void Enable(const std::string& answer) override;
    std::string GetAnswer() const override;

private:
    Ref<nonTypingInputField> inputField_left, inputField_top, inputField_bottom;
};

class RemainderAnswerInputController : public iAnswerInputController {
    DESCRIBED
public:
    std::string GetAnswer() const override { return inputField_left->text() + " r. " + inputField_right->text(); }

private:
    Ref<nonTypingInputField> inputField_left, inputField_right;
};

class AnswerController : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const AdaptiveMathCalculatorModel&);
    void OnInputFieldSelected(const Ref<nonTypingInputField>&);
    void NumberButtonInput(const std::string& digit);
    void CommaButton();
    void ClearButton();

    std::string GetAnswer() const { return current->GetAnswer(); }
    bool IsComplete() { return current->IsComplete(); }
    void ShowIncorrectAnswer() { current->ShowIncorrectAnswer(*skins->NameToSkin("ux_incorrect")); }

private:
    Ref<SkinSetData> skins;
    Ref<iAnswerInputController> standard_input, division_input, remainder_input, current;
};

}  // namespace Kelmo::App::Mission
