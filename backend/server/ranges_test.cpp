#include "backend/server/ranges.h"

#include <gtest/gtest.h>

namespace Backend {
namespace {

TEST(Ranges, GiveThePartThatIsAskedFor) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "200  0123456789"},
        {"bytes=0-", "206 bytes 0-9/10 0123456789"},
        {"bytes=2-4", "206 bytes 2-4/10 234"},
        {"bytes=8-99", "206 bytes 8-9/10 89"},
        {"bytes=-3", "206 bytes 7-9/10 789"},
        {"bytes=10-", "416 bytes */10 "},
        {"bytes=0-1,4-5", "200  0123456789"},
        {"bytes=99999999999999999999-", "200  0123456789"},
    };
    for (const auto& [range, expected] : cases) {
        const Reply reply = WithinRange({.body = "0123456789"}, range);
        EXPECT_EQ(std::to_string(reply.status) + " " + reply.contentRange + " " + reply.body, expected);
    }
}

}  // namespace
}  // namespace Backend
