#include "app/bootstrap/command_black_list.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(CommandBlackListTest, TheDiaryIsAboutTheUser) {
    for (const char* command : {"model://current/user", "cmd://music/play", "cmd://splash-battle/item/7/wss",
                                "anim://WipeInFromLeft/exit", "cmd://live-battle/room"})
        EXPECT_TRUE(CommandBlackList::Matches(command)) << command;
    for (const char* command : {"cmd://user/logout", "cmd://live-battle/room/leave", "anim://WipeInFromLeft/enter"})
        EXPECT_FALSE(CommandBlackList::Matches(command)) << command;
}

}  // namespace
}  // namespace Kelmo
