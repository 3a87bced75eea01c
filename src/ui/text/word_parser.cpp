/*
 * Reads a rich text from the left with two views: run begins behind the last cut, rest at the
 * current place. At a style tag, a line break or an emoji, the stretch between the two goes to
 * AddRun, which splits it at spaces and lets AddPiece store each word and its separator.
 */
#include "ui/text/word_parser.h"
#include "engine/objects/unicode.h"
#include "ui/text/emoji.h"

#include <algorithm>

namespace Kelmo {

// <b> or </B>: the state that the tag at the beginning of the text switches; null when there is none.
static bool Word::* StyleOfTag(std::string_view text) {
    if (!text.starts_with('<')) return nullptr;
    text.remove_prefix(text.starts_with("</") ? 2 : 1);
    if (text.size() < 2 || text[1] != '>') return nullptr;
    // Sets the bit that tells small ASCII letters from capitals: 'B' is 0x42 and becomes 0x62,
    // 'b'.
    switch (text[0] | 0x20) {
        case 'u': return &Word::isUnderline;
        case 'i': return &Word::isItalic;
        case 'b': return &Word::isBold;
        default: return nullptr;
    }
}

static void AddPiece(std::string_view piece, const Word& style, std::vector<Word>& words) {
    const auto add = [&](std::string_view text) { words.emplace_back(style).text = text; };
    // The word goes before its separator, as a piece ends with its space. A piece that is only a
    // space gives just the separator.
    if (const std::string_view word = Trim(piece); !word.empty()) add(word);
    for (const std::string_view separator : WordParser::SEPARATORS)
        if (piece.find(separator) != piece.npos) add(separator);
}

// Text without tags, line breaks and emoji: a piece ends with its first space.
static void AddRun(std::string_view run, const Word& style, std::vector<Word>& words) {
    for (std::string_view rest = run; !rest.empty();) {
        const char32_t c = TakeCharacter(rest);
        // The last character ends a piece even if it is no space, so that nothing is left over.
        if (!rest.empty() && (!IsSpace(c) || c == '\r')) continue;
        AddPiece(run.substr(0, run.size() - rest.size()), style, words);
        run = rest;
    }
}

static std::size_t LengthOfLineBreak(std::string_view text) {
    return text.starts_with('\n') ? 1 : text.starts_with(WordParser::NEW_LINE) ? WordParser::NEW_LINE.size() : 0;
}

std::vector<Word> WordParser::ParseWord(std::string_view textInput) const {
    std::vector<Word> words;
    Word style("", false, false, false, false);
    std::string_view run = textInput, rest = textInput;
    while (!rest.empty()) {
        const auto tag = StyleOfTag(rest);
        const std::string_view emoji = EmojiAssetData::EmojiAtStart(rest);
        const std::size_t lineBreak = LengthOfLineBreak(rest);
        const std::size_t length = tag ? rest.find('>') + 1 : std::max(emoji.size(), lineBreak);
        if (length == 0) {
            // Goes on by one byte, so rest may begin within a character; run is cut only where a
            // tag, break or emoji begins.
            rest.remove_prefix(1);
            continue;
        }
        // Has to come before the style is switched: in "go<b>on</b>" the "go" is still plain.
        AddRun(run.substr(0, run.size() - rest.size()), style, words);
        if (tag) style.*tag = rest[1] != '/';
        if (lineBreak > 0) words.emplace_back(std::string(NEW_LINE), false, false, false, false);
        if (!emoji.empty()) words.emplace_back(std::string(emoji), false, false, false, true);
        rest.remove_prefix(length);
        run = rest;
    }
    AddRun(run, style, words);
    return words;
}

}  // namespace Kelmo
