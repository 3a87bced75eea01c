/*
 * Carries the keys of one keyboard to whichever field of a form is selected, and moves the form
 * out of its way. Key signals reach the manager, which hands them to the channel, and that passes
 * them to the current field. In return the channel's events make the manager ask for the keyboard
 * to be shown or hidden. While a field is selected the validation is told to hold back, and
 * leaving the field lets it check.
 */
#include "ui/forms/input_field_keyboard.h"
#include "core/signals/keyboard_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(InputFieldKeyboardChannel, json<&T::keyaboardShouldStayOpen>())
DESCRIBE(InputFieldKeyboardManager,
    property<&T::inputFields, &T::inputFieldKeyboardChannel, &T::validation>(),
    property<&T::useCustomKeyboard, &T::isNumericKeyboard>(),
    on<&T::OnCharacter>(KeyboardSignals::cmd_CharacterKey),
    on<&T::OnBackspace>(KeyboardSignals::cmd_Backspace),
    on<&T::OnSubmit>(KeyboardSignals::cmd_Submit))
DESCRIBE(OnKeyboardOpenScroll,
    property<&T::scrollContentContainer, &T::question, &T::keyboardHeight, &T::easing>(),
    on<&T::OnHideKeyboard>(KeyboardSignals::cmd_Hide))

// ---- the channel ----

void InputFieldKeyboardChannel::SetChannel(const std::vector<Ref<InputFieldRichText>>& fields) {
    // The old fields let go first, or selecting one of them would still change the current field
    // here. Some may be gone with their form.
    for (const Ref<InputFieldRichText>& field : inputFields)
        if (field) field->OnFieldSelected.Remove(*this);
    inputFields = fields;
    currentSelectedInputField = nullptr;
    for (const Ref<InputFieldRichText>& field : inputFields)
        field->OnFieldSelected.Add(*this, [this](InputFieldRichText& selected) { SetCurrentInputField(selected); });
}

void InputFieldKeyboardChannel::TellValidation(bool isKeyboardOpen) {
    if (currenValidation) currenValidation->IsExternalKeyboardOpen = isKeyboardOpen;
}

// The field may have lost the focus to the next one already, at a time when it was not to be checked.
void InputFieldKeyboardChannel::LeaveField() {
    // The flag has to drop before the field ends, as the validation looks at it then. The field is
    // also taken out beforehand, so a listener that comes back here finds none.
    TellValidation(false);
    const Ref<InputFieldRichText> left = std::exchange(currentSelectedInputField, nullptr);
    if (!left) return;
    if (left->Field().HasFocus())
        left->TriggerDeselectEvent();
    else
        left->Field().ended(left->GetUserInput(), InputField::End::Other);
}

void InputFieldKeyboardChannel::SetCurrentInputField(InputFieldRichText& field) {
    if (keyaboardShouldStayOpen) return;
    // Leaving turns the flag off, so it is turned on afterwards. Choosing the same field again
    // does not leave it.
    if (currentSelectedInputField.Get() != &field) LeaveField();
    TellValidation(true);
    currentSelectedInputField = field;
    OnInputFieldSelected();
}

void InputFieldKeyboardChannel::OnKeyboardKeyClicked(const std::string& character) {
    if (!currentSelectedInputField) return;
    TellValidation(true);
    currentSelectedInputField->AddCharacterToInputField(character);
}

void InputFieldKeyboardChannel::RemoveCharacter() {
    if (currentSelectedInputField) currentSelectedInputField->RemoveCharacter();
}

void InputFieldKeyboardChannel::SubmitAndMoveToTheNextField() {
    const auto current = std::ranges::find(inputFields, currentSelectedInputField);
    // The distance is 0 for a field not in the list and 1 for the last, and both stay put; the
    // first of three has 3 and moves on.
    if (inputFields.end() - current > 1) current[1]->TriggerSelectEvent();
}

bool InputFieldKeyboardChannel::IsPointerOverKeyboard(const Pointer& pointer) {
    // A key may lie deep inside the keyboard, so its parents count too; a pointer over nothing is
    // outside.
    for (const Node* at = pointer.over.Get(); at; at = at->Parent())
        if (at->tag == "Keyboard") return true;
    return false;
}

void InputFieldKeyboardChannel::CheckIfClickedToDeselect(const Pointer& pointer) {
    if (keyaboardShouldStayOpen || IsPointerOverKeyboard(pointer)) return;
    OnInputFieldDeselected();
    LeaveField();
}

// ---- its manager on a form ----

void InputFieldKeyboardManager::OnEnabled() {
    InputFieldKeyboardChannel& channel = *inputFieldKeyboardChannel;
    if (useCustomKeyboard) {
        bus->Publish(KeyboardSignals::cmd_CreateForForm, isNumericKeyboard);
        channel.SetValidation(validation);
        channel.SetChannel(inputFields);
    }
    channel.OnInputFieldSelected.Add(*this, [this] { bus->Publish(KeyboardSignals::cmd_Show); });
    channel.OnInputFieldDeselected.Add(*this, [this] { bus->Publish(KeyboardSignals::cmd_Hide); });
}

// The channel is an asset that several forms can share, so this form's listeners have to go.
void InputFieldKeyboardManager::OnDisabled() {
    inputFieldKeyboardChannel->OnInputFieldSelected.Remove(*this);
    inputFieldKeyboardChannel->OnInputFieldDeselected.Remove(*this);
}

void InputFieldKeyboardManager::OnClick(Pointer& pointer) {
    inputFieldKeyboardChannel->CheckIfClickedToDeselect(pointer);
}

// ---- room for the keyboard ----

void OnKeyboardOpenScroll::OnStarted() {
    originalPosition = scrollContentContainer->position;
    for (const Ref<InputField>& field : scrollContentContainer->GetAllBelow<InputField>())
        field->begun.Add(*this, [this] { OnInputFieldSelect(); });
}

// On a low screen no further than leaves the question in sight.
void OnKeyboardOpenScroll::OnInputFieldSelect() {
    constexpr float margin = 20;
    // One lift serves all the fields: while it runs, or once the content has moved, another field
    // adds nothing.
    if (lifting || scrollContentContainer->position != originalPosition) return;
    const float room = node->stage.Root().Bounds().max.y - question->Bounds().max.y;
    // The room is in units of the stage, the lift in those of the content: room 300 at scale 1.5
    // gives 200, less the margin 180, and that wins over 550.
    const float lift = std::min(keyboardHeight, room / scrollContentContainer->ToStage().Scale().y - margin);
    lifting = Animate().Append(By<&Node::position, &Vec2::y>(*scrollContentContainer, lift, 0.5f, easing));
}

void OnKeyboardOpenScroll::OnHideKeyboard() {
    // A running lift would move the content again after it is put back.
    SafeKill(lifting);
    if (originalPosition) scrollContentContainer->position = *originalPosition;
}

}  // namespace Kelmo
