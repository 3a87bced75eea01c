#include "app/bootstrap/command_black_list.h"
#include "app/bootstrap/device_detection.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(DeviceDetectionTest, TabletsAreLargeAndNotTooLong) {
    const std::pair<Engine::Display, bool> cases[] = {
        {{.width = 1200, .height = 1920, .diagonal = 9.4f}, true},
        {{.width = 1920, .height = 1200, .diagonal = 9.4f}, true},
        {{.width = 1080, .height = 2400, .diagonal = 6.9f}, false},
        {{.width = 1536, .height = 2048, .diagonal = 6.4f}, false},
        {{.width = 0, .height = 0, .diagonal = 0}, false},
    };
    for (const auto& [display, isTablet] : cases)
        EXPECT_EQ(DeviceDetection::isTablet(display), isTablet) << display.diagonal;
}

TEST(CommandBlackListTest, TheDiaryIsAboutTheUser) {
    for (const char* command : {"model://current/user", "cmd://music/play", "cmd://splash-battle/item/7/wss",
                                "anim://WipeInFromLeft/exit", "cmd://live-battle/room"})
        EXPECT_TRUE(CommandBlackList::Matches(command)) << command;
    for (const char* command : {"cmd://user/logout", "cmd://live-battle/room/leave", "anim://WipeInFromLeft/enter"})
        EXPECT_FALSE(CommandBlackList::Matches(command)) << command;
}

}  // namespace
}  // namespace Kelmo
