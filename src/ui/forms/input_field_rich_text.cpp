/*
 * Puts the keys of the app's own keyboard into the text of an engine input field. The text is kept
 * in that InputField alone: a key is checked against the limit and then against the content kind,
 * and only then does it reach SetValue. AfterAwake has to run first, since it finds the field that
 * the other methods write to. New characters go to the end, while removal works at the caret.
 */
#include "ui/forms/input_field_rich_text.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(InputFieldRichText, inject<&T::colors>(), property<&T::titleText, &T::useCustomKeyboard>())

void InputFieldRichText::AfterAwake() {
    inputField = node->Get<InputField>();
    if (!useCustomKeyboard) return;
    inputField->keepsFocus = true;  // under the keys; the channel knows when the user has left it
    inputField->begun.Add(*this, [this] { OnFieldSelected(*this); });
}

void InputFieldRichText::ApplyModel(const InputFieldRichTextModel& model) {
    titleText->text = model.title;
    inputField->hint->text = model.placeholder;
    inputField->content = model.contentType;
}

void InputFieldRichText::SetWrongInputColor() {
    node->Get<Graphic>()->color = (*colors)[EKelmoColor::KELMONotificationBGRError];
}

void InputFieldRichText::ResetColor() { node->Get<Graphic>()->color = (*colors)[EKelmoColor::TonesWHITE]; }

bool InputFieldRichText::IsFull() const {
    // A limit of 0 or less never counts as full. The length is in UTF-16 units, so a character
    // above U+FFFF takes two.
    return inputField->limit > 0 && std::cmp_greater_equal(Utf16Length(GetUserInput()), inputField->limit);
}

bool InputFieldRichText::IsCharacterAllowed(std::string_view character) const {
    // An empty text is refused first, as there would be no character to take from it.
    if (character.empty()) return false;
    const char32_t c = TakeCharacter(character);
    const auto isOneOf = [c](std::u32string_view others) { return others.find(c) != others.npos; };
    switch (inputField->content) {
        using enum InputField::Content;
        case Autocorrected:
        case Alphanumeric: return IsLetter(c) || IsDigit(c);
        case IntegerNumber: return IsDigit(c);
        // With DecimalNumber '7' and '.' pass, while '-' and ',' are refused.
        case DecimalNumber: return IsDigit(c) || c == '.';
        case Name: return IsLetter(c) || isOneOf(U" -'");
        case EmailAddress: return IsLetter(c) || IsDigit(c) || isOneOf(U"@._-");
        default: return true;
    }
}

void InputFieldRichText::AddCharacterToInputField(const std::string& character) {
    if (IsFull() || !IsCharacterAllowed(character)) return;
    inputField->SetValue(GetUserInput() + character);
    inputField->Focus();
}

void InputFieldRichText::RemoveCharacter() {
    // Both ends stand at the caret, so nothing is selected and Backspace takes one character.
    TextEditor next{GetUserInput(), inputField->Caret(), inputField->Caret()};
    next.Press({Key::Backspace});
    inputField->SetValue(next.text);
    // Comes after SetValue, because this caret belongs to the shortened text: with "abc" and the
    // caret at 2, "ac" is left with the caret at 1.
    inputField->Select(next.caret, next.caret);
    inputField->Focus();
}

}  // namespace Kelmo
