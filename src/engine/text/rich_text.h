// Texts with tags. Any other tag, or one with a value that makes no sense, is text like the rest.
//
//     <b> <i> <u>                            heavier, leaning, underlined
//     <size=130%> <size=48>                  of the size around it, or of its own
//     <color=#811D30> <mark=#FFF3C980>       of the letters, and behind them
//     <alpha=#00>                            to the end, or to the next <alpha>
//     <link=terms>                           the text asks which link was touched
//     <sprite=coin>                          a picture in the line
#pragma once

#include "engine/drawing/color.h"
#include "engine/text/font.h"

#include <functional>
#include <optional>

namespace Engine {

struct Look {
    struct Size {
        float scale = 1;  // of the text's own size
        float fixed = 0;  // above 0, in place of that

        friend bool operator==(Size, Size) = default;
    };

    FontStyle Letters() const { return {bold, italic}; }
    float SizeIn(float textSize) const { return size.fixed > 0 ? size.fixed : textSize * size.scale; }
    friend bool operator==(const Look&, const Look&) = default;

    bool bold = false, italic = false, underlined = false;
    Size size;
    std::optional<Color> color;
    std::optional<Color> mark;
    float alpha = 1;
    std::string link;
    std::string sprite;
};

// Characters that look alike.
struct Span {
    std::size_t begin, end;
    Look look;
};

struct RichText {
    std::u32string characters;
    std::vector<Span> spans;  // one after the other, over all characters
};

constexpr char32_t pictureCharacter = 0xFFFC;  // stands for a <sprite>

RichText ReadTags(std::string_view text);
RichText WithoutTags(std::string_view text);  // the text as it is

// Shows characters as sprites, where there is a name of one for them.
void ShowSprites(RichText&, const std::function<std::string(char32_t)>& nameOf);

}  // namespace Engine
