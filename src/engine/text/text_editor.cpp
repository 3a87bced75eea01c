#include "engine/text/text_editor.h"

namespace Engine {

static bool IsBetweenCharacters(const std::string& text, std::size_t place) {
    return place == text.size() || (text[place] & 0xC0) != 0x80;
}

static bool BeginsWord(const std::string& text, std::size_t place) {
    return place < text.size() && text[place] != ' ' && (place == 0 || text[place - 1] == ' ');
}

std::size_t TextEditor::Back(bool aWord) const {
    std::size_t place = caret;
    while (place > 0)
        if (IsBetweenCharacters(text, --place) && (!aWord || BeginsWord(text, place))) break;
    return place;
}

std::size_t TextEditor::Forward(bool aWord) const {
    std::size_t place = caret;
    while (place < text.size())
        if (IsBetweenCharacters(text, ++place) && (!aWord || BeginsWord(text, place))) break;
    return place;
}

void TextEditor::Replace(std::string_view next) {
    const std::size_t begin = Begin();
    text.replace(begin, End() - begin, next);
    caret = anchor = begin + next.size();
}

void TextEditor::SelectWord() {
    anchor = BeginsWord(text, caret) ? caret : Back(true);
    caret = Forward(true);
    while (caret > anchor && text[caret - 1] == ' ') --caret;
}

void TextEditor::MoveTo(std::size_t place, bool selects) {
    caret = place;
    if (!selects) anchor = place;
}

void TextEditor::Erase(std::size_t to) {
    if (caret == anchor) anchor = to;
    Replace("");
}

void TextEditor::Press(const KeyPress& press) {
    const bool collapses = caret != anchor && !press.shift && !press.control;  // an arrow ends a selection at its edge
    switch (press.key) {
        case Key::Left: MoveTo(collapses ? Begin() : Back(press.control), press.shift); break;
        case Key::Right: MoveTo(collapses ? End() : Forward(press.control), press.shift); break;
        case Key::Up:
        case Key::Home: MoveTo(0, press.shift); break;
        case Key::Down:
        case Key::End: MoveTo(text.size(), press.shift); break;
        case Key::SelectAll:
            anchor = 0;
            caret = text.size();
            break;
        case Key::Backspace: Erase(Back(press.control)); break;
        case Key::Delete: Erase(Forward(press.control)); break;
        case Key::Cut: Replace(""); break;
        default: break;
    }
}

}  // namespace Engine
