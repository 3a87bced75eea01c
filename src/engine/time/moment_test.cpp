#include "engine/time/moment_json.h"
#include "engine/time/recently.h"

#include <gtest/gtest.h>

#include <map>

namespace Engine {
namespace {

using namespace std::string_literals;

TEST(Moment, IsWrittenWithMilliseconds) {
    using namespace std::chrono;
    const Moment afternoon = sys_days(2024y / March / 9) + 13h + 5min + 9s + 42ms;
    EXPECT_EQ(FormatUtc(afternoon, "%Y-%m-%d %H:%M:%S,%f"), "2024-03-09 13:05:09,042");
    EXPECT_EQ(FormatUtc(afternoon, "%I:%M:%S,%f"), "01:05:09,042");
}

TEST(Moment, IsReadFromJsonInAnyZone) {
    using namespace std::chrono;
    const Moment afternoon = sys_days(2024y / March / 9) + 13h + 5min + 9s;
    const auto read = [](const std::string& text) { return ValueAt<Moment>({{"at", text}}, "at"); };
    for (const std::string& text : {"2024-03-09T13:05:09Z"s, "2024-03-09T14:05:09.25+01:00"s,
                                    FormatLocal(afternoon, "%Y-%m-%dT%H:%M:%S")})
        EXPECT_EQ(read(text), afternoon) << text;
    for (const char* nonsense : {"", "soon", "2024-03-09T13:05:09 or so"}) EXPECT_EQ(read(nonsense), Moment());
}

TEST(Moment, HasHappenedWithinASpanUnlessTheClockWasSetBack) {
    using namespace std::chrono;
    const Moment noon = sys_days(2024y / March / 9) + 12h;
    for (const auto& [passed, isRecent] : std::map<seconds, bool>{{-1h, false}, {0s, true}, {9s, true}, {10s, false}}) {
        SetTimeSource([&] { return noon + passed; });
        EXPECT_EQ(HappenedWithin(10s, noon), isRecent) << passed.count();
    }
    SetTimeSource(nullptr);
}

}  // namespace
}  // namespace Engine
