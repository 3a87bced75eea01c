// One field of a form, with its title, that the app's own keyboard can write into.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/text/input_field.h"

namespace Kelmo {

struct InputFieldRichTextModel {
    std::string title, placeholder;
    InputField::Content contentType = InputField::Content::Standard;
};

class InputFieldRichText : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const InputFieldRichTextModel&);
    const std::string& GetUserInput() const { return inputField->Value(); }
    InputField& Field() const { return *inputField; }
    bool IsFull() const;

    void AddCharacterToInputField(const std::string& character);  // at the end, if it fits and is allowed
    void RemoveCharacter();                                       // the one before the caret

    void SetWrongInputColor();
    void ResetColor();

    void TriggerSelectEvent() { inputField->Focus(); }
    void TriggerDeselectEvent() { inputField->Blur(); }

    Event<InputFieldRichText&> OnFieldSelected;  // only with the app's own keyboard

private:
    void AfterAwake() override;
    bool IsCharacterAllowed(std::string_view character) const;

    Ref<KelmoColors> colors;
    Ref<InputField> inputField;  // that of its own node
    Ref<Text> titleText;
    bool useCustomKeyboard = true;
};

}  // namespace Kelmo
