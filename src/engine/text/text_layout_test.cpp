#include "engine/objects/unicode.h"
#include "engine/text/fonts.h"
#include "engine/text/text_layout.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class Lines : public testing::Test {
protected:
    Lines() {
        style.size = 50;
        style.alignment = TextAlignment::Left;
    }

    const TextLayout& LayOut(std::string_view words, Vec2 box, std::size_t from = 0) {
        text = ShapedText(ReadTags(words), font, {});
        return layout = TextLayout(text, style, {{}, box}, from);
    }

    // The lines as they are read; ~ where a word goes on in the next one.
    std::string Read(std::string_view words, Vec2 box, std::size_t from = 0) {
        std::string all;
        for (const TextLine& line : LayOut(words, box, from).lines) {
            std::string one;
            for (std::size_t i = line.begin; i < line.end; ++i) Append(one, text.characters[i]);
            all += (all.empty() ? "" : "|") + std::string(Trim(one)) + (line.cutsWord ? "~" : "");
        }
        return all + (layout.hasEllipsis ? "…" : "");
    }

    Fonts fonts;
    Ref<Font> font = fonts.Find("Nunito-Bold");
    TextStyle style;
    ShapedText text;
    TextLayout layout;
};

TEST_F(Lines, BreaksLinesWhereAReaderWould) {
    struct {
        std::string_view words;
        float width;
        std::string_view lines;
    } const cases[] = {
        {"Der Marienkäfer krabbelt über die Wiese", 600, "Der Marienkäfer krabbelt|über die Wiese"},
        {"Fahrradschlüssel", 250, "Fahrradsc~|hlüssel"},
        {"Een Fahrradschlüssel", 250, "Een|Fahrradsc~|hlüssel"},
        {"a\n\nb\n", 500, "a||b|"},
        {"12\u00A0345 km", 170, "12\u00A0345~|km"},
        {"Hoeveel is 50 + 14?", 380, "Hoeveel is|50 + 14?"},
        {"Denn 56 = 7 · 8.", 250, "Denn|56 = 7 · 8."},
        {"Waży dokładnie 3 kg?", 400, "Waży dokładnie|3 kg?"},
        {"Kelmo - of 12 pompoenen", 430, "Kelmo - of|12 pompoenen"},
        {"12 pompoenen", 300, "12|pompoenen"},
        {"Ja, 12 pompoenen", 300, "Ja, 12|pompoenen"},
        {"Pies i kot", 150, "Pies|i kot"},
        {"120 + 340 = ?", 200, "120 +~|340 = ?"},
        {"om € 5", 110, "om|€ 5"},
        {"um 5 €", 110, "um|5 €"},
        {"zon, maan … Wat nu?", 260, "zon,|maan …|Wat nu?"},
        {"Welk getal komt na 2?", 450, "Welk getal komt|na 2?"},
        {"Welk 2?", 140, "Welk|2?"},
        {"Wozu gibt der Staat unser Steuergeld aus?", 470, "Wozu gibt der Staat|unser Steuergeld|aus?"},
        {"Noord-Holland", 200, "Noord-|Holland"},
        {"een e-mail", 200, "een|e-mail"},
        {"100-35=?", 180, "100-35~|=?"},
        {"iiii", 1, "i~|i~|i~|i"},
        {"", 100, ""},
    };
    for (const auto& [words, width, lines] : cases) EXPECT_EQ(Read(words, {width, 0}), lines) << words;

    style.alignment = TextAlignment::Centre;
    EXPECT_EQ(Read("Ziehe die Wörter an die Stelle", {650, 0}), "Ziehe die Wörter|an die Stelle") << "balanced";
    style.wraps = false;
    EXPECT_EQ(Read("Der Marienkäfer\nkrabbelt", {100, 0}), "Der Marienkäfer|krabbelt");
}

TEST_F(Lines, CutsWhatDoesNotFit) {
    const Vec2 twoLines{600, 150};
    const std::string_view words = "Der Marienkäfer krabbelt über die Wiese und wünscht sich einen Regenschirm";
    EXPECT_EQ(LayOut(words, twoLines).lines.size(), 4u);
    style.overflow = TextOverflow::Truncate;
    EXPECT_EQ(Read(words, twoLines), "Der Marienkäfer krabbelt|über die Wiese und");
    EXPECT_EQ(Read(words, {600, 500}, layout.lines.back().end), "wünscht sich einen|Regenschirm") << "what was cut";
    EXPECT_EQ(LayOut(words, {600, 10}).lines.size(), 1u) << "one line is always there";
    style.overflow = TextOverflow::Ellipsis;
    EXPECT_EQ(Read(words, twoLines), "Der Marienkäfer krabbelt|über die Wiese und…");
    EXPECT_EQ(Read("Der Marienkäfer", twoLines), "Der Marienkäfer");
    EXPECT_EQ(Read("Welk getal komt na 2?", {450, 150}), "Welk getal komt|na 2?");

    style.wraps = false;
    style.overflow = TextOverflow::Ellipsis;
    EXPECT_EQ(Read(words, twoLines), "Der Marienkäfer krabbe…");
    EXPECT_LE(layout.lines[0].Right(), 600.1f);
}

TEST_F(Lines, ShrinksToFitWithoutCuttingWords) {
    style.smallestSize = 20;
    EXPECT_EQ(LayOut("Fahrradschlüssel", {1000, 100}).size, 50);
    const TextLayout& fitted = LayOut("Fahrradschlüssel", {250, 500});
    EXPECT_EQ(fitted.lines.size(), 1u);
    EXPECT_LE(fitted.lines[0].width, 250.1f);
    EXPECT_GT(fitted.lines[0].width, 230);
    EXPECT_EQ(LayOut("Fahrradschlüssel", {20, 500}).size, 20);
}

TEST_F(Lines, PlacesTheLinesInTheBox) {
    const float width = MeasureText(ShapedText(ReadTags("Hm"), font, {}), style, 1000).x;
    const float height = (font->ascent + font->descent) * 50;
    const Vec2 room{1000 - width, 500 - height};
    const std::pair<TextAlignment, Vec2> cases[] = {  // where the lower left corner of the line ends up
        {TextAlignment::TopLeft, {0, room.y}},        {TextAlignment::Top, {room.x / 2, room.y}},
        {TextAlignment::Right, {room.x, room.y / 2}}, {TextAlignment::BottomRight, {room.x, 0}},
        {TextAlignment::Bottom, {room.x / 2, 0}},     {TextAlignment::Centre, {room.x / 2, room.y / 2}},
    };
    for (const auto& [alignment, corner] : cases) {
        style.alignment = alignment;
        const TextLine line = LayOut("Hm", {1000, 500}).lines[0];
        EXPECT_NEAR(line.left, corner.x, 0.01);
        EXPECT_NEAR(line.bottom, corner.y, 0.01);
    }

    style.alignment = TextAlignment::MidlineLeft;
    const float dot = LayOut(".", {1000, 500}).lines[0].baseline, quote = LayOut("'", {1000, 500}).lines[0].baseline;
    EXPECT_LT(dot, 250);
    EXPECT_GT(dot, quote + 20) << "both are drawn in the middle";
}

TEST_F(Lines, CountsLinesAndCharactersWithoutTags) {
    LayOut("<b>Der</b> <size=150%>Käfer</size>\nkrabbelt", {1000, 500});
    EXPECT_EQ(text.characters, U"Der Käfer\nkrabbelt");
    EXPECT_EQ(layout.LineOf(8), 0u);
    EXPECT_EQ(layout.LineOf(10), 1u);
    const auto height = [&](int line) { return layout.lines[line].top - layout.lines[line].bottom; };
    EXPECT_NEAR(height(0), 1.5f * height(1), 0.01);

    const Vec2 second{layout.lefts[11] + 1, layout.lines[1].baseline};
    EXPECT_EQ(layout.CaretAt(second), 11u);
    EXPECT_EQ(layout.CaretAt({5000, 5000}), 9u) << "the end of the first line, before its break";
    EXPECT_EQ(layout.CaretAt({5000, -5000}), 18u);
}

TEST_F(Lines, TurnsHebrewAndArabicRound) {
    const auto fromLeftToRight = [&](std::string_view words) {
        LayOut(words, {1000, 500});
        std::vector<std::pair<float, char32_t>> places;
        for (std::size_t i = 0; i < text.characters.size(); ++i)
            places.emplace_back(layout.lefts[i], text.characters[i]);
        std::ranges::sort(places);
        std::string seen;
        for (const auto& [left, character] : places) Append(seen, character);
        return seen;
    };
    EXPECT_EQ(fromLeftToRight("Noor אבג דה, 12 km"), "Noor הד גבא, 12 km");
    LayOut("אבגדהוזחט", {100, 500});
    ASSERT_GT(layout.lines.size(), 1u);
    EXPECT_TRUE(std::ranges::is_sorted(text.glyphs, {}, &Glyph::character)) << "so that each line finds its own";
}

TEST(Tags, ChangeTheLookAndAreTextWhenUnknown) {
    const auto looks = [](std::string_view text) {
        std::string all;
        const RichText rich = ReadTags(text);
        for (const Span& span : rich.spans) {
            const Look& look = span.look;
            for (std::size_t i = span.begin; i < span.end; ++i) Append(all, rich.characters[i]);
            all += '{';
            if (look.bold) all += 'b';
            if (look.italic) all += 'i';
            if (look.underlined) all += 'u';
            if (look.SizeIn(100) != 100) all += std::to_string(std::lround(look.SizeIn(100)));
            if (look.color) all += 'c';
            if (look.mark) all += 'm';
            if (look.alpha != 1) all += 'a';
            all += look.link + look.sprite + '}';
        }
        return all;
    };
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"a<b>b<i>c</B>d</i>e", "a{}b{b}c{bi}d{i}e{}"},
        {"<size=130%>a<size=48>b</size>c</size>d", "a{130}b{48}c{130}d{}"},
        {"<alpha=#00>slo<alpha=#FF>n", "slo{a}n{}"},
        {"h<color=#811D30>ui</color>s <mark=#FFF3C980>x</mark>", "h{}ui{c}s {}x{m}"},
        {"<link=\"terms\"><u>t</u></link>", "t{uterms}"},
        {"a<sprite=coin>b", "a{}\uFFFC{coin}b{}"},
        {"3 < 5 > 2 <s>x</s> <b >y <color=red>z</u>", "3 < 5 > 2 <s>x</s> <b >y <color=red>z{}"},
        {"<size=0%><alpha=#ZZ><link=>", "<size=0%><alpha=#ZZ><link=>{}"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(looks(text), expected);
}

TEST(Fonts, HaveEveryLetterAndSurviveBrokenFiles) {
    Fonts fonts;
    const std::u32string needed = U"ąćęłńóśźżĄĆĘŁŃÓŚŹŻäöüßÄÖÜéèëêïîçÉË×÷·…„“”‘’–−€²³°½ ";
    for (const char* name : {"Baloo-Bold", "Nunito-Bold", "Nunito-ExtraBold"})
        for (const char32_t c : needed) EXPECT_TRUE(fonts.Find(name)->Has(c)) << name << ' ' << unsigned(c);

    Glyphs symbols;
    fonts.Find("Baloo-Bold")->Shape(U"≥→π", 0, 3, {}, symbols);
    for (const Glyph& glyph : symbols.glyphs) EXPECT_NE(glyph.id, 0u);

    const auto fontOf = [&](std::u32string_view text, unsigned character) {
        Glyphs letters;
        fonts.Find("Baloo-Bold")->Shape(text, 0, text.size(), {}, letters);
        return letters.glyphs[character].font;
    };
    for (const auto& [text, place] : {std::pair(U"l", 0u), {U"ll?", 1u}, {U"5 l", 2u}})
        EXPECT_EQ(fontOf(text, place), fonts.Find("Nunito-ExtraBold").Get()) << "it has a tail, unlike a capital I";
    for (const char32_t* const text : {U"la", U"I", U"Ball"})
        EXPECT_EQ(fontOf(text, 0), fonts.Find("Baloo-Bold").Get());

    Glyphs accents;
    fonts.Find("Nunito-Bold")->Shape(U"e\u0301", 0, 2, {}, accents);
    ASSERT_EQ(accents.glyphs.size(), 1u) << "letter and accent become one, as the font has them";
    EXPECT_EQ(accents.glyphs[0].font, fonts.Find("Nunito-Bold").Get());
    const auto widthAt = [&](float pixels) {
        return fonts.Find("Nunito-Bold")->Draw(accents.glyphs[0].id, {}, pixels, 0).bitmap.width;
    };
    EXPECT_GT(widthAt(400), 150);
    EXPECT_EQ(widthAt(4000), 0) << "letters as large as a broken file may have them";

    EXPECT_THROW(fonts.Find("Comic"), std::invalid_argument);
    const ShapedText text(ReadTags("Hoi"), Make<Font>(__FILE__), {});
    EXPECT_EQ(TextLayout(text, {}, {{}, {100, 100}}).lines.size(), 1u);
}

}  // namespace
}  // namespace Engine
