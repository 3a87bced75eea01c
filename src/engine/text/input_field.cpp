#include "engine/text/input_field.h"
#include "engine/drawing/color_table.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>

namespace Engine {

DESCRIBE(InputField,
    extends<Component>(),
    property<&T::shown, &T::hint, &T::content, &T::limit>(),
    property<&T::isReadOnly, &T::keepsFocus, &T::showsPassword, &T::caretColor, &T::selectionColor>(),
    part<&T::editor, &TextEditor::text>("text"))

void InputField::OnCreated() {
    shown->hasTags = false;
    shown->style.wraps = false;
    home = shown->node->position.x;
}

// ---- focus ----

// What is typed goes to one field of a stage at most.
struct FocusedField {
    Weak<InputField> field;
};

bool InputField::HasFocus() const { return node->stage.Shared<FocusedField>().field.Refers(*this); }

void InputField::Focus() {
    if (HasFocus()) return;
    FocusedField& focused = node->stage.Shared<FocusedField>();
    if (const Ref<InputField> other = focused.field.Lock()) other->Blur();
    focused.field = Ref<InputField>(*this);
    lastChange = node->stage.clock.real;
    focusChanged(true);
    begun();
}

void InputField::Blur() {
    if (HasFocus()) Finish(End::Other);
}

void InputField::Finish(End how) {
    const bool stays = how == End::Done && keepsFocus;
    if (!stays) {
        node->stage.Shared<FocusedField>().field = {};
        node->stage.keyboard.isWanted = false;
    }
    ended(editor.text, how);
    if (!stays) focusChanged(false);
}

void InputField::FocusNext(bool backwards) {
    auto fields = node->stage.Root().GetAllBelow<InputField>();
    if (backwards) std::ranges::reverse(fields);
    std::ranges::rotate(fields, std::ranges::find(fields, this, &Ref<InputField>::Get));
    const auto takesKeys = [](const Ref<InputField>& field) { return !field->isReadOnly; };
    const auto next = std::find_if(fields.begin() + 1, fields.end(), takesKeys);
    if (next != fields.end()) (*next)->Focus();
}

// Whether something else than this field, or what lies on it, has been touched in this frame.
bool InputField::IsLeftBy(const Pointer& pointer) const {
    const Node* at = pointer.over.Get();
    while (at && at != node) at = at->Parent();
    return pointer.wentDown && !at;
}

// ---- text ----

void InputField::SetValue(const std::string& text) { Apply({text, text.size(), text.size()}); }

void InputField::Select(std::size_t begin, std::size_t end) {
    Apply({editor.text, std::min(end, editor.text.size()), std::min(begin, editor.text.size())});
}

void InputField::Apply(TextEditor next) {
    const TextEditor before = std::exchange(editor, std::move(next));
    lastChange = node->stage.clock.real;
    if (editor.text != before.text) changed(editor.text);
    const std::pair selected(editor.Begin(), editor.End());
    if (selected != std::pair(before.Begin(), before.End())) selectionChanged(selected.first, selected.second);
}

bool InputField::Allows(char32_t c) const {
    const auto isOneOf = [c](std::u32string_view others) { return others.find(c) != others.npos; };
    switch (content) {
        case Content::IntegerNumber:
        case Content::Pin: return IsDigit(c);
        case Content::DecimalNumber: return IsDigit(c) || isOneOf(U".,");
        case Content::Alphanumeric: return IsDigit(c) || IsLetter(c);
        case Content::Name: return IsLetter(c) || isOneOf(U" -'’");
        case Content::EmailAddress: return c > ' ' && c < 0x7F;
        default: return c >= ' ' && c != 0x7F;
    }
}

void InputField::Type(std::string_view typed) {
    std::string allowed;
    while (!typed.empty())
        if (const char32_t c = TakeCharacter(typed); Allows(c)) Append(allowed, c);
    if (allowed.empty()) return;
    TextEditor next = editor;
    next.Replace("");
    const std::size_t length = Utf16Length(next.text), room = std::max<std::size_t>(limit, length) - length;
    next.Replace(limit > 0 ? FirstUtf16Units(allowed, room) : allowed);
    Apply(next);
}

// ---- keys and touches ----

void InputField::OnUpdate(float) {
    if (!HasFocus()) return;
    for (const Pointer& pointer : node->stage.pointers.All())
        if (!keepsFocus && IsLeftBy(pointer)) return Blur();
    node->stage.keyboard.isWanted = !isReadOnly;
    std::vector<KeyPress>& presses = node->stage.keyboard.presses;
    while (HasFocus() && !presses.empty()) {  // what it takes, nobody else hears of
        const KeyPress press = presses.front();
        if (press.key == Key::Back && keepsFocus) return;  // it is meant for the screen
        presses.erase(presses.begin());
        Press(press);
    }
}

void InputField::Press(const KeyPress& press) {
    switch (press.key) {
        case Key::Enter: return Finish(End::Done);
        case Key::Tab: return FocusNext(press.shift);
        case Key::Back: return Blur();
        case Key::Copy:
        case Key::Cut:
            if (!IsHidden()) node->stage.keyboard.copy(editor.Selected());
            break;
        default: break;
    }
    constexpr Key writing[] = {Key::Text, Key::Paste, Key::Cut, Key::Backspace, Key::Delete};
    if (isReadOnly && std::ranges::count(writing, press.key)) return refused(press);
    if (press.key == Key::Text || press.key == Key::Paste) return Type(press.text);
    TextEditor next = editor;
    next.Press(press);
    Apply(next);
}

void InputField::OnPointerDown(Pointer& pointer) {
    constexpr double doublePress = 0.4;  // seconds
    Focus();
    TextEditor next{editor.text, PlaceAt(pointer.position), PlaceAt(pointer.position)};
    const double now = node->stage.clock.real;
    if (now - std::exchange(lastPress, now) < doublePress) next.SelectWord();
    Apply(next);
}

void InputField::OnDrag(Pointer& pointer) {
    Apply({editor.text, PlaceAt(pointer.position), PlaceAt(pointer.pressedAt)});
}

}  // namespace Engine
