// What is typed on the keyboard: by a tap, by a long press, or with physical keys.
#include "core/signals/keyboard_signals.h"
#include "engine/objects/unicode.h"
#include "engine/scene/stage.h"
#include "ui/keyboard/keyboard.h"

#include <algorithm>

namespace Kelmo {

// ---- the field ----

void Keyboard::Serve(const Ref<InputField>& field) {
    if (const Ref<InputField> before = std::exchange(currentInputField, field)) {
        before->begun.Remove(*this);
        before->selectionChanged.Remove(*this);
        before->refused.Remove(*this);
    }
    if (!field) return;
    field->isReadOnly = true;
    field->begun.Add(*this, [this] { bus->Publish(KeyboardSignals::cmd_Show); });
    field->refused.Add(*this, [this](const KeyPress& press) { OnPhysicalKey(press); });
    field->selectionChanged.Add(*this, [this](std::size_t begin, std::size_t end) {
        stringBuilder.anchor = std::min(begin, stringBuilder.text.size());
        stringBuilder.caret = std::min(end, stringBuilder.text.size());
    });
}

// A field that kept the focus when the keyboard was sent away does not begin anew, and so would never call it back.
void Keyboard::ReturnOnTouch() {
    if (panel->IsActive() || !currentInputField || !currentInputField->HasFocus()) return;
    const auto touchesField = [this](const Pointer& pointer) {
        return pointer.wentDown && pointer.over && pointer.over->GetAbove<InputField>() == currentInputField;
    };
    if (std::ranges::any_of(node->stage.pointers.All(), touchesField)) bus->Publish(KeyboardSignals::cmd_Show);
}

void Keyboard::OnPhysicalKey(const KeyPress& press) {
    if (press.key == Key::Text || press.key == Key::Paste) {
        for (const char32_t character : CharactersOf(press.text)) {
            std::string typed;
            Append(typed, character);
            if (character >= ' ') bus->Publish(KeyboardSignals::cmd_CharacterKey, typed);
        }
    } else if (canErase) {
        stringBuilder.Press(press);
        PublishText();
    }
}

// ---- the text ----

void Keyboard::Type(const std::string& character) {
    TextEditor next = stringBuilder;
    next.Replace(character);
    const int limit = currentInputField ? currentInputField->limit : 0;
    if (limit == 0 || std::cmp_less_equal(Utf16Length(next.text), limit)) stringBuilder = std::move(next);
    PublishText();
    HidePopout();
    OnKeyboardKeyClicked(character);
}

void Keyboard::Backspace() {
    stringBuilder.Press({Key::Backspace});
    OnKeyboadBackspaceClicked();
    PublishText();
}

void Keyboard::PublishText() {
    const TextEditor typed = stringBuilder;  // the field moves its caret when it gets the text, and says so
    bus->Publish(KeyboardSignals::cmd_SetTextInInputField, typed.text);
    if (currentInputField && currentInputField->Value() == typed.text)
        currentInputField->Select(typed.caret, typed.caret);
    bus->Publish(KeyboardSignals::cmd_CaretPositionChanged);
}

// ---- long presses ----

// Two thumbs overlap: when the second comes down, the first has typed its letter.
void Keyboard::CreatePopout(const Ref<KeyboardKey>& key) {
    const Ref<KeyboardKey> before = std::exchange(lastPressed, key);
    if (before && before != key) before->LetGo();
    if (!showNumericLayout) keyboardKeyPopout->ReceiveKeyboardKey(key);
}

void Keyboard::ReceiveKeyboardLongPressKey(const Ref<KeyboardLongPressKey>& key) {
    const Ref<KeyboardLongPressKey> before = std::exchange(currentKeyboardLongPressKey, key);
    if (before && before != key) before->Deselect();
}

void Keyboard::ReceiveRaycastBlockerPosition(Vec2 position) {
    const auto reach = static_cast<float>(currentLocale->PopoutVerticalOffset);
    if (position.y < keyboardKeyPopout->node->StagePosition().y - reach) HidePopout();
}

// A long press ends wherever the finger leaves the screen, on a key or not.
void Keyboard::OnUpdate(float) {
    ReturnOnTouch();
    if (!keyboardKeyPopout->node->IsActive()) return;
    if (std::ranges::none_of(node->stage.pointers.All(), &Pointer::isDown)) CheckForLongPressKeyPress();
}

void Keyboard::CheckForLongPressKeyPress() {
    if (const Ref<KeyboardLongPressKey> chosen = currentKeyboardLongPressKey) chosen->WhenClicked();
    HidePopout();
}

void Keyboard::HidePopout() {
    ReceiveKeyboardLongPressKey(nullptr);
    keyboardKeyPopout->HidePopout();
    ToggleRaycastBlocker(false);
}

}  // namespace Kelmo
