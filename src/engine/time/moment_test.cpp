#include "engine/time/moment.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Moment, IsWrittenWithMilliseconds) {
    using namespace std::chrono;
    const Moment afternoon = sys_days(2024y / March / 9) + 13h + 5min + 9s + 42ms;
    EXPECT_EQ(FormatUtc(afternoon, "%Y-%m-%d %H:%M:%S,%f"), "2024-03-09 13:05:09,042");
    EXPECT_EQ(FormatUtc(afternoon, "%I:%M:%S,%f"), "01:05:09,042");
}

}  // namespace
}  // namespace Engine
