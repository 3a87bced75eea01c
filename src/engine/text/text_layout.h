// Where the characters of a text go: broken into lines, sized, and placed in a box.
#pragma once

#include "engine/text/rich_text.h"

namespace Engine {

// "Midline" brings the middle of what is drawn to the middle of the box; the others count whole lines.
enum class TextAlignment {
    TopLeft, Top, TopRight,
    Left, Centre, Right,
    BottomLeft, Bottom, BottomRight,
    MidlineLeft, Midline, MidlineRight,
};

enum class TextOverflow {
    Show,      // beyond the box
    Truncate,  // what does not fit
    Ellipsis,  // the same, and end with …
};

struct TextStyle {
    Ref<Font> font;  // without one, any
    float size = 48;
    float smallestSize = 0;  // above 0, the text shrinks until it fits its box, but not further
    bool bold = false, italic = false;
    TextAlignment alignment = TextAlignment::Centre;
    float lineSpacing = 0;  // from baseline to baseline, in sizes; 0 is the font's own
    bool wraps = true;
    TextOverflow overflow = TextOverflow::Show;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

constexpr float spriteAdvance = 1.1f;  // how far one in the text reaches, in sizes

// A text as glyphs, which is slow to find out and the same in every box.
struct ShapedText : RichText, Glyphs {
    ShapedText() = default;
    ShapedText(RichText, Ref<Font>, FontStyle);

    Ref<Font> font;
    FontStyle letters;
    Glyphs ellipsis;
};

struct TextLine {
    std::size_t begin, end;  // of its characters, with the spaces or the line break that end it
    float width = 0;         // without those
    float left = 0, top = 0, baseline = 0, bottom = 0;
    bool cutsWord = false;

    float Right() const { return left + width; }
};

struct TextLayout {
    TextLayout() = default;
    TextLayout(const ShapedText&, const TextStyle&, Rect box, std::size_t from = 0);  // begins with that character

    float size = 0;
    std::vector<TextLine> lines;  // at least one
    std::vector<float> lefts;     // of each character, and of one that would follow
    std::vector<float> widths;
    bool hasEllipsis = false;  // at the end of the last line

    std::size_t LineOf(std::size_t character) const;
    std::optional<std::size_t> CharacterAt(Vec2 point) const;
    std::size_t CaretAt(Vec2 point) const;  // the character that a caret there would stand before

private:
    void Cut(const ShapedText&, const TextStyle&, Vec2 room);
    void Align(const ShapedText&, const TextStyle&, Rect box);
    void TurnPhrases(const TextLine&, std::u32string_view text);
    Font::Reach Drawn(const ShapedText&) const;
};

// The room that a text wants, if it may be so wide.
Vec2 MeasureText(const ShapedText&, const TextStyle&, float width, std::size_t from = 0);

}  // namespace Engine
