#include "engine/objects/format.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

enum class Side { left, right = 5 };

TEST(FormatText, FillsNumberedGapsAndNeverFails) {
    const std::pair<const char*, const char*> cases[] = {
        {"{1} of {0}, {1}", "0.5 of left, 0.5"}, {"|{1,5}|{0,2}|", "|  0.5|left|"}, {"{{\"a\": {2}}}", "{\"a\": True}"},
        {"{", "{"}, {"{9}", "{9}"}, {"{x} }", "{x} }"}, {"{0", "{0"}, {"{0,", "{0,"}, {"{0,-}", "{0,-}"}, {"{}", "{}"}};
    for (const auto& [pattern, text] : cases) EXPECT_EQ(FormatText(pattern, Side::left, 0.5, true), text) << pattern;
}

TEST(GroupDigits, ByThreesWithTheSignOfTheCulture) {
    const std::tuple<int, const char*, const char*> cases[] = {
        {12345, "nl-NL", "12.345"}, {1234567, "en-GB", "1,234,567"}, {1234, "pl-PL", "1\u00a0234"},
        {999, "de-DE", "999"},      {-123, "de-DE", "-123"},         {-1234, "de-DE", "-1.234"}};
    for (const auto& [number, culture, text] : cases) EXPECT_EQ(GroupDigits(number, culture), text);
}

TEST(Enumerations, AreKnownByName) {
    EXPECT_EQ(NameOf(Side::right), "right");
    EXPECT_EQ(NameOf(Side(3)), "");
    EXPECT_EQ(FindValue<Side>("right"), Side::right);
    EXPECT_EQ(FindValue<Side>(""), std::nullopt);
}

}  // namespace
}  // namespace Engine
