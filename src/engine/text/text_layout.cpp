#include "engine/text/text_layout.h"
#include "engine/objects/unicode.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace Engine {

constexpr float tolerance = 0.01f;  // lengths add up inexactly
constexpr float unlimited = std::numeric_limits<float>::infinity();

ShapedText::ShapedText(RichText text, Ref<Font> itsFont, FontStyle itsLetters)
    : RichText(std::move(text)), font(std::move(itsFont)), letters(itsLetters) {
    advances.resize(characters.size(), spriteAdvance);
    for (unsigned i = 0; i < spans.size(); ++i) {
        Span& span = spans[i];
        span.look.bold |= letters.bold;
        span.look.italic |= letters.italic;
        if (!span.look.sprite.empty()) continue;
        const std::size_t before = glyphs.size();
        font->Shape(characters, span.begin, span.end, span.look.Letters(), *this);
        for (Glyph& glyph : std::span(glyphs).subspan(before)) glyph.span = i;
    }
    font->Shape(U"…", 0, 1, letters, ellipsis);
}

// ---- breaking lines ----

static std::vector<float> WidthsAt(float size, const ShapedText& text) {
    std::vector<float> widths = text.advances;
    for (const Span& span : text.spans)
        for (std::size_t i = span.begin; i < span.end; ++i) widths[i] *= span.look.SizeIn(size);
    return widths;
}

// "€ 5" and "5 €".
static bool JoinsPrice(std::size_t space, std::u32string_view text) {
    if (space == 0) return false;
    return text[space - 1] == U'€' || (IsDigit(text[space - 1]) && text.substr(space + 1).starts_with(U'€'));
}

// "one, two …" ends with what is left out. No line begins with it.
static bool IsLeftOut(std::u32string_view next) {
    return next.starts_with(U'…') && (next.size() == 1 || !IsLetter(next[1]));
}

// "50 + 14?", and "3 zł" or "25 cm". A sign of sums stands alone, with no word on the other side of the space.
static bool JoinsSum(std::size_t space, std::u32string_view text) {
    constexpr std::u32string_view signs = U"+-−×·÷:=<>";
    constexpr std::size_t longestUnit = 3;
    const auto isAt = [&](std::size_t i, auto is) { return i < text.size() && is(text[i]); };
    const auto isSign = [&](std::size_t i) {
        return isAt(i, [&](char32_t c) { return signs.find(c) != signs.npos; }) && !isAt(i + 1, std::not_fn(IsSpace)) &&
               !isAt(i - 1, std::not_fn(IsSpace));
    };
    if (isSign(space + 1)) return !isAt(space - 1, IsLetter);
    if (isSign(space - 1)) return !isAt(space + 1, IsLetter);
    if (!isAt(space - 1, IsDigit)) return false;
    std::size_t end = space + 1;
    while (isAt(end, IsLetter)) ++end;
    return end > space + 1 && end <= space + 1 + longestUnit;
}

enum class LineBreak {
    Never,
    Emergency,  // only where a sum or "25 cm" is wider than the line
    Reluctant,  // only where "12 pumpkins" are, or "i kot": no line ends with a word of one letter
    Free,
};

// After a space or a hyphen. Numbers and prices stay whole, and so do "e-mail" and words that a no-break space joins.
static LineBreak BreakAfter(std::size_t i, std::u32string_view text) {
    const char32_t c = text[i];
    const auto isLetterAt = [&](std::size_t at) { return at < text.size() && IsLetter(text[at]); };
    if (c == '-')
        return isLetterAt(i - 2) && isLetterAt(i - 1) && isLetterAt(i + 1) ? LineBreak::Free : LineBreak::Never;
    if (c == 0xA0 || c == 0x202F) return LineBreak::Never;
    if (isLetterAt(i - 1) && isLetterAt(i + 1))  // as nearly always, and quick to see
        return isLetterAt(i - 2) ? LineBreak::Free : LineBreak::Reluctant;
    if (JoinsPrice(i, text) || IsLeftOut(text.substr(i + 1))) return LineBreak::Never;
    if (JoinsSum(i, text)) return LineBreak::Emergency;
    return i > 0 && IsDigit(text[i - 1]) && isLetterAt(i + 1) ? LineBreak::Reluctant : LineBreak::Free;
}

static TextLine NextLine(std::u32string_view text, const std::vector<float>& widths, std::size_t begin, float room) {
    TextLine line{begin, begin}, atLastWord = line, atNumber = line, withinSum = line;
    float reach = 0;
    while (line.end < text.size()) {
        const std::size_t i = line.end++;
        if (text[i] == '\n') return line;
        reach += widths[i];
        const bool isSpace = IsSpace(text[i]);
        if (!isSpace) {
            if (reach > room + tolerance && i > begin) {
                if (atLastWord.end > begin) {
                    // The next line may be too short for "12 pumpkins", too; then the number stays on this one.
                    const bool parts = atNumber.end > atLastWord.end &&
                                       NextLine(text, widths, atLastWord.end, room).end == atNumber.end;
                    return parts ? atNumber : atLastWord;
                }
                if (atNumber.end > begin) return atNumber;
                line.end = i;
                if (withinSum.end > begin) line = withinSum;
                line.cutsWord = true;
                return line;
            }
            line.width = reach;
        }
        if (!isSpace && text[i] != '-') continue;
        const LineBreak after = BreakAfter(i, text);
        if (after == LineBreak::Free) atLastWord = line;
        if (after == LineBreak::Reluctant) atNumber = line;
        if (after == LineBreak::Emergency) withinSum = line;
    }
    return line;
}

static std::vector<TextLine> BreakLines(std::u32string_view text, const std::vector<float>& widths, std::size_t from,
                                        float room) {
    std::vector<TextLine> lines{NextLine(text, widths, from, room)};
    const auto hasMore = [&](std::size_t end) { return end < text.size() || (end > from && text[end - 1] == '\n'); };
    while (lines.back().end > lines.back().begin && hasMore(lines.back().end))
        lines.push_back(NextLine(text, widths, lines.back().end, room));
    return lines;
}

// A last word of a few letters takes the one before it along, where that needs no further line and leaves enough above.
static std::vector<TextLine> WithoutLoneWord(std::vector<TextLine> lines, std::u32string_view text,
                                             const std::vector<float>& widths, float room) {
    constexpr std::size_t few = 4;
    const std::size_t last = lines.back().begin;
    if (lines.size() < 2 || text[last - 1] != U' ') return lines;
    if (text.size() - last > few || text.find(U' ', last) != text.npos) return lines;
    std::u32string joined(text);
    joined[last - 1] = U'\u00A0';
    auto closer = BreakLines(joined, widths, lines.front().begin, room);
    const bool fits = closer.size() == lines.size() && std::ranges::none_of(closer, &TextLine::cutsWord);
    return fits && closer[closer.size() - 2].width > closer.back().width ? closer : lines;
}

// Centred lines look best when they are about equally long: the smallest width that needs no more of them.
static std::vector<TextLine> Balanced(std::vector<TextLine> lines, std::u32string_view text,
                                      const std::vector<float>& widths, float room) {
    constexpr std::size_t most = 8;  // more than a message
    if (lines.size() < 2 || lines.size() > most) return lines;
    for (float step = room / 4, width = room - step; step > room / 100; step /= 2) {
        auto narrower = BreakLines(text, widths, lines.front().begin, width);
        const bool fits = narrower.size() == lines.size() && std::ranges::none_of(narrower, &TextLine::cutsWord);
        if (fits) lines = std::move(narrower);
        width += fits ? -step / 2 : step / 2;
    }
    return lines;
}

// Puts the lines below each other, the first one's top at 0.
static void Stack(std::vector<TextLine>& lines, const ShapedText& text, const TextStyle& style, float size) {
    const float ascent = text.font->ascent, descent = text.font->descent;
    const float gap = style.lineSpacing > 0 ? style.lineSpacing - ascent - descent : 0;
    float top = 0;
    for (TextLine& line : lines) {
        float largest = line.begin == line.end ? size : 0;
        for (const Span& span : text.spans)
            if (span.begin < line.end && span.end > line.begin) largest = std::max(largest, span.look.SizeIn(size));
        line.top = top;
        line.baseline = top - ascent * largest;
        line.bottom = line.baseline - descent * largest;
        top = line.bottom - gap * largest;
    }
}

static Vec2 SizeOf(const std::vector<TextLine>& lines) {
    return {std::ranges::max(lines, {}, &TextLine::width).width, lines.front().top - lines.back().bottom};
}

Vec2 MeasureText(const ShapedText& text, const TextStyle& style, float width, std::size_t from) {
    if (from >= text.characters.size()) return {};
    auto lines = BreakLines(text.characters, WidthsAt(style.size, text), from, style.wraps ? width : unlimited);
    Stack(lines, text, style, style.size);
    return SizeOf(lines);
}

// ---- fitting the box ----

static bool Fits(const ShapedText& text, const TextStyle& style, float size, Vec2 room, std::size_t from) {
    auto lines = BreakLines(text.characters, WidthsAt(size, text), from, style.wraps ? room.x : unlimited);
    if (std::ranges::any_of(lines, &TextLine::cutsWord)) return false;
    Stack(lines, text, style, size);
    const Vec2 needed = SizeOf(lines);
    return needed.x <= room.x + tolerance && needed.y <= room.y + tolerance;
}

// Whole sizes, so that neighbours often end up with the same one.
static float FittingSize(const ShapedText& text, const TextStyle& style, Vec2 room, std::size_t from) {
    if (style.smallestSize <= 0 || Fits(text, style, style.size, room, from)) return style.size;
    float fits = std::min(style.smallestSize, style.size), tooLarge = std::ceil(style.size);
    while (tooLarge - fits > 1) {
        const float middle = std::floor((fits + tooLarge) / 2);
        (Fits(text, style, middle, room, from) ? fits : tooLarge) = middle;
    }
    return fits;
}

static void Shorten(TextLine& line, std::u32string_view text, const std::vector<float>& widths, float room) {
    const std::size_t end = std::exchange(line.end, line.begin);
    line.width = 0;
    float reach = 0;
    for (std::size_t i = line.begin; i < end; line.end = ++i) {
        reach += widths[i];
        if (reach > room + tolerance) return;
        if (!IsSpace(text[i])) line.width = reach;
    }
}

// ---- all together ----

TextLayout::TextLayout(const ShapedText& text, const TextStyle& style, Rect box, std::size_t from)
    : size(FittingSize(text, style, box.Size(), from)), widths(WidthsAt(size, text)) {
    const Vec2 room = box.Size();
    lines = BreakLines(text.characters, widths, from, style.wraps ? room.x : unlimited);
    const bool isCentred = static_cast<int>(style.alignment) % 3 == 1;
    const bool isBalanced = isCentred && style.overflow == TextOverflow::Show;
    if (style.wraps)
        lines = (isBalanced ? Balanced : WithoutLoneWord)(std::move(lines), text.characters, widths, room.x);
    Stack(lines, text, style, size);
    if (style.overflow != TextOverflow::Show) Cut(text, style, room);
    Align(text, style, box);
}

void TextLayout::Cut(const ShapedText& text, const TextStyle& style, Vec2 room) {
    while (lines.size() > 1 && SizeOf(lines).y > room.y + tolerance) lines.pop_back();
    TextLine& last = lines.back();
    const bool isCut = last.end < text.characters.size() || last.width > room.x + tolerance;
    hasEllipsis = isCut && style.overflow == TextOverflow::Ellipsis;
    for (TextLine& line : lines)
        if (line.width > room.x + tolerance) Shorten(line, text.characters, widths, room.x);
    if (!hasEllipsis) return;
    const float ellipsis = text.ellipsis.advances[0] * size;
    Shorten(last, text.characters, widths, room.x - ellipsis);
    last.width += ellipsis;
}

void TextLayout::Align(const ShapedText& text, const TextStyle& style, Rect box) {
    const int column = static_cast<int>(style.alignment) % 3, row = static_cast<int>(style.alignment) / 3;
    const auto [low, high] = row == 3 ? Drawn(text) : Font::Reach{lines.back().bottom, lines.front().top};
    const float middle = (low + high) / 2;
    const float up = row == 0 ? box.max.y - high : row == 2 ? box.min.y - low : box.Centre().y - middle;

    lefts.assign(widths.size() + 1, 0);
    for (TextLine& line : lines) {
        for (float* const height : {&line.top, &line.baseline, &line.bottom}) *height += up;
        line.left = box.min.x + (box.Size().x - line.width) * column / 2;
        lefts[line.begin] = line.left;
        for (std::size_t i = line.begin; i < line.end; ++i) lefts[i + 1] = lefts[i] + widths[i];
        TurnPhrases(line, text.characters);
    }
}

// A phrase in Hebrew or Arabic keeps its place between the other words, and runs from right to left there.
void TextLayout::TurnPhrases(const TextLine& line, std::u32string_view text) {
    const auto runsOn = [&](std::size_t i) {
        return IsRightToLeft(text[i]) || !(IsLetter(text[i]) || IsDigit(text[i]));
    };
    for (std::size_t begin = line.begin; begin < line.end; ++begin) {
        if (!IsRightToLeft(text[begin])) continue;
        std::size_t end = begin;
        for (std::size_t i = begin; i < line.end && runsOn(i); ++i)
            if (IsRightToLeft(text[i])) end = i;
        float left = lefts[end] + widths[end];
        for (; begin <= end; ++begin) lefts[begin] = left -= widths[begin];
    }
}

Font::Reach TextLayout::Drawn(const ShapedText& text) const {
    Font::Reach drawn{unlimited, -unlimited};
    for (const Glyph& glyph : text.glyphs) {
        const float baseline = lines[LineOf(glyph.character)].baseline;
        const float scale = text.spans[glyph.span].look.SizeIn(size);
        const auto [glyphLow, glyphHigh] = glyph.font->ReachOf(glyph.id);
        drawn = {std::min(drawn.low, baseline + glyphLow * scale), std::max(drawn.high, baseline + glyphHigh * scale)};
    }
    return text.glyphs.empty() ? Font::Reach{lines.back().bottom, lines.front().top} : drawn;
}

// ---- finding places ----

std::size_t TextLayout::LineOf(std::size_t character) const {
    const auto next = std::ranges::upper_bound(lines, character, {}, &TextLine::begin);
    return std::max<std::ptrdiff_t>(next - lines.begin(), 1) - 1;
}

std::optional<std::size_t> TextLayout::CharacterAt(Vec2 point) const {
    for (const TextLine& line : lines)
        for (std::size_t i = line.begin; i < line.end; ++i)
            if (Rect{{lefts[i], line.bottom}, {lefts[i] + widths[i], line.top}}.Contains(point)) return i;
    return {};
}

std::size_t TextLayout::CaretAt(Vec2 point) const {
    const auto isReached = [&](const TextLine& line) { return line.bottom <= point.y; };
    auto line = std::ranges::find_if(lines, isReached);
    if (line == lines.end()) --line;
    std::size_t i = line->begin;
    while (i < line->end && lefts[i] + widths[i] / 2 < point.x) ++i;
    return i == line->end && line + 1 != lines.end() ? i - 1 : i;  // the end of a line is the beginning of the next
}

}  // namespace Engine
