/*
 * Pins the text functions down by fixed examples: lengths and cuts in UTF-16 units, the reading of
 * good and broken bytes, and letters of Polish, German and Dutch. Each test stands alone and
 * shares no state with the others.
 */
#include "engine/objects/unicode.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Unicode, CountsAndCutsByUtf16Units) {
    EXPECT_EQ(Utf16Length("Zażółć"), 6u);
    // Three characters in six bytes, but 1 + 2 + 1 = 4 units.
    EXPECT_EQ(Utf16Length("a🏆b"), 4u);
    EXPECT_EQ(FirstUtf16Units("żółw", 2), "żó");
    EXPECT_EQ(FirstUtf16Units("a🏆b", 2), "a") << "half an emoji is none";
    EXPECT_EQ(FirstUtf16Units("a🏆b", 3), "a🏆");
    EXPECT_EQ(FirstUtf16Units("ab", 9), "ab");
}

TEST(Unicode, ReadsBrokenBytesAsReplacements) {
    const std::pair<std::string_view, std::u32string> cases[] = {
        {"ß×🏆", U"ß×🏆"},
        {"a\xFFz", U"a\uFFFDz"},
        {"\xC5", U"\uFFFD"},                     // cut off
        {"\xC0\xAF", U"\uFFFD\uFFFD"},           // a slash in too many bytes
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"}  // half an emoji from another encoding
    };
    for (const auto& [text, characters] : cases) EXPECT_EQ(CharactersOf(text), characters);

    // Append has to undo CharactersOf for characters of one, two, three and four bytes, which is
    // what these four take.
    std::string again;
    for (const char32_t character : CharactersOf("aß€🏆")) Append(again, character);
    EXPECT_EQ(again, "aß€🏆");
}

TEST(Unicode, KnowsTheLettersOfItsLanguages) {
    EXPECT_EQ(ToUpper("zażółć gęślą jaźń"), "ZAŻÓŁĆ GĘŚLĄ JAŹŃ");
    EXPECT_EQ(ToLower("ÄÖÜ ËÏ 5×"), "äöü ëï 5×");
    EXPECT_EQ(ToUpper("Straße"), "STRAßE") << "as long as before";
    EXPECT_TRUE(EqualIgnoringCase("Łódź", "łÓDŹ"));
    EXPECT_FALSE(EqualIgnoringCase("een", "één"));
    EXPECT_TRUE(IsLetter(U'ł') && !IsLetter(U'×') && IsDigit(U'7'));
    EXPECT_EQ(Trim("\u00A0 Hé daar\t\n"), "Hé daar");
    EXPECT_EQ(Trim(" \n"), "");
}

}  // namespace
}  // namespace Engine
