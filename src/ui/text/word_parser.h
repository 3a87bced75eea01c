// Cuts a rich text into words, for question types whose words can be tapped or dropped into gaps.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Kelmo {

struct Word {
    Word(std::string text, bool isUnderline, bool isItalic, bool isBold, bool isEmoji)
        : isUnderline(isUnderline), isBold(isBold), isItalic(isItalic), isEmoji(isEmoji), text(std::move(text)) {}

    bool isUnderline, isBold, isItalic, isEmoji;
    std::string text;  // without spaces around it; a separator, a line break or an emoji is a word of its own

    friend bool operator==(const Word&, const Word&) = default;
};

class WordParser {
public:
    static constexpr std::string_view NEW_LINE = "%NEWLINE";
    static constexpr std::string_view SPACE = " ";
    static constexpr std::string_view HARD_SPACE = "\u00A0";
    static constexpr std::string_view SEPARATORS[] = {SPACE, HARD_SPACE};

    // <b>, <i> and <u> are switches: however often one is opened, its first closing tag ends it.
    std::vector<Word> ParseWord(std::string_view textInput) const;
};

}  // namespace Kelmo
