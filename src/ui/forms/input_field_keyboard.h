// Lets one keyboard serve the several small fields of a form.
#pragma once

#include "engine/scene/assets.h"
#include "ui/forms/input_field_rich_text.h"

namespace Kelmo {

class IInputFieldValidation {
public:
    virtual ~IInputFieldValidation() = default;

    bool IsExternalKeyboardOpen = false;  // what is half typed is not wrong yet
};

// Knows which field is selected, and hands it what is typed.
class InputFieldKeyboardChannel : public Asset {
    DESCRIBED
public:
    void SetValidation(const Ref<IInputFieldValidation>& validation) { currenValidation = validation; }
    void SetChannel(const std::vector<Ref<InputFieldRichText>>& fields);  // in place of those of the form before
    void SetCurrentInputField(InputFieldRichText&);

    void OnKeyboardKeyClicked(const std::string& character);
    void RemoveCharacter();
    void SubmitAndMoveToTheNextField();
    void CheckIfClickedToDeselect(const Pointer&);
    static bool IsPointerOverKeyboard(const Pointer&);

    Event<> OnInputFieldSelected, OnInputFieldDeselected;

private:
    void TellValidation(bool isKeyboardOpen);
    void LeaveField();

    bool keyaboardShouldStayOpen = false;
    std::vector<Ref<InputFieldRichText>> inputFields;
    Ref<InputFieldRichText> currentSelectedInputField;
    Ref<IInputFieldValidation> currenValidation;
};

// Stands on the form. A tap that nothing on the form takes leaves the field.
class InputFieldKeyboardManager : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void OnCharacter(const std::string& character) { inputFieldKeyboardChannel->OnKeyboardKeyClicked(character); }
    void OnBackspace() { inputFieldKeyboardChannel->RemoveCharacter(); }
    void OnSubmit() { inputFieldKeyboardChannel->SubmitAndMoveToTheNextField(); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnClick(Pointer&) override;

    std::vector<Ref<InputFieldRichText>> inputFields;  // in the order in which they are filled in
    Ref<InputFieldKeyboardChannel> inputFieldKeyboardChannel;
    Ref<IInputFieldValidation> validation;
    bool useCustomKeyboard = true, isNumericKeyboard = false;
};

// Lifts a form while the keyboard would cover it.
class OnKeyboardOpenScroll : public BehaviourV2 {
    DESCRIBED
public:
    void OnInputFieldSelect();
    void OnHideKeyboard();

private:
    void OnStarted() override;

    Ref<Node> scrollContentContainer, question;
    float keyboardHeight = 550;
    Ease easing = ease::OutQuad;
    std::optional<Vec2> originalPosition;
    Ref<Sequence> lifting;
};

}  // namespace Kelmo
