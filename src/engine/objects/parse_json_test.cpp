#include "engine/objects/parse_json.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(ParseJsonTest, RefusesWhatIsNestedTooDeeplyAndCountsNoBracketsInTexts) {
    const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    const std::pair<std::string, bool> cases[] = {
        {nested(deepestJson), true},
        {nested(deepestJson + 1), false},
        {"[" + nested(deepestJson - 1) + "," + nested(deepestJson - 1) + "]", true},
        {R"(["\")" + nested(1000) + R"("])", true},
        {R"(["\\",)" + nested(1000) + "]", false},
        {R"(["\)", false},
        {"", false},
    };
    for (const auto& [text, isRead] : cases) EXPECT_NE(ParseJson(text).is_discarded(), isRead) << text.substr(0, 80);
}

}  // namespace
}  // namespace Engine
