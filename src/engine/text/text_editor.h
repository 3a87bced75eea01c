// A line of text with a caret, and what keys do to it. Places are counted in bytes and lie between characters.
#pragma once

#include "engine/scene/keyboard.h"

namespace Engine {

struct TextEditor {
    std::string text;
    std::size_t caret = 0;
    std::size_t anchor = 0;  // what lies between it and the caret is selected

    std::size_t Begin() const { return std::min(caret, anchor); }
    std::size_t End() const { return std::max(caret, anchor); }
    std::string Selected() const { return text.substr(Begin(), End() - Begin()); }

    void Replace(std::string_view next);  // what is selected; the caret goes behind it
    void SelectWord();                    // around the caret
    void Press(const KeyPress&);          // keys that move, select or erase

private:
    std::size_t Back(bool aWord) const;  // the places before and after the caret
    std::size_t Forward(bool aWord) const;
    void MoveTo(std::size_t place, bool selects);
    void Erase(std::size_t to);
};

}  // namespace Engine
