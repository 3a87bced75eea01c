#include "battle/live/header/live_header.h"
#include "battle/live/lobby/room_list_model.h"
#include "battle/live/room/live_signals.h"
#include "engine/objects/collation.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::LiveBattle {
namespace {

TEST(LiveLobby, ShowsThreeRoomsAndMoreUntilTwoCanBeJoined) {
    // In the server's order; the full ones in capitals.
    const std::pair<std::string, std::string> cases[] = {
        {"abcde", "cba"}, {"ABC", "CBA"}, {"ABcde", "dcBA"}, {"a", "a"}, {"", ""}};
    for (const auto& [listed, shown] : cases) {
        const auto list = Make<RoomListModel>();
        for (const char letter : listed) {
            const auto room = Make<RoomItemModel>();
            room->id = letter;
            room->may_join = std::islower(letter);
            list->TryAdd(room);
        }
        list->UpdateVisibleRooms();
        std::string ids;
        for (const Ref<RoomItemModel>& room : list->Visible()) ids += room->id;
        EXPECT_EQ(ids, shown);
        list->TryDelete("a");
        EXPECT_LE(list->Visible().size(), list->rooms.size());
    }
}

TEST(LiveLobby, NamesAreSortedAsInADictionary) {
    std::vector<std::string> names{"Zosia", "Łucja", "bram", "Émile", "Lena", "Bram", "Eva"};
    std::ranges::sort(names, [](const std::string& a, const std::string& b) { return Collate(a, b) < 0; });
    EXPECT_EQ(names, (std::vector<std::string>{"bram", "Bram", "Émile", "Eva", "Lena", "Łucja", "Zosia"}));
}

class TimeWatcher : public Object {
    DESCRIBED
public:
    std::string heard;

private:
    void Warn() { heard += "warning "; }
    void End() { heard += "end"; }
};
DESCRIBE(TimeWatcher,
    on<&T::Warn>(SignalsLiveBattle::cmd_Answer_Time_3SecRemaining),
    on<&T::End>(SignalsLiveBattle::cmd_Answer_Time_Up))

TEST(LiveTimeBar, WarnsAndEndsOnce) {
    const struct {
        float left, total, watched;
        bool isAnswered;
        const char* heard;
    } cases[] = {{10, 10, 6.8f, false, ""},           {4, 10, 1.2f, false, "warning "},
                 {10, 10, 14, false, "warning end"},  {10, 10, 14, true, ""},
                 {2, 2, 3, false, "end"},             {0, 0, 3, false, ""}};
    for (const auto& [left, total, watched, isAnswered, heard] : cases) {
        TestApp app;
        app.Open("live_header");
        const auto watcher = Make<TimeWatcher>();
        app.bus->Register(*watcher);
        app.bus->Publish(TimeBarSignals::cmd_ApplyModel,
                         LiveBattle_TimeBarModel{left, total, SignalsLiveBattle::cmd_Answer_Time_Up,
                                                 SignalsLiveBattle::cmd_Answer_Time_3SecRemaining});
        app.bus->Publish(TimeBarSignals::cmd_NextTimeoutCounts);
        if (isAnswered) app.bus->Publish(TimeBarSignals::cmd_ClearDepleted);
        app.Step(static_cast<int>(watched * 60));
        EXPECT_EQ(watcher->heard, heard) << left << " of " << total;
    }
}

TEST(LiveHeader, WritesATextLetterByLetter) {
    TestApp app;
    const Ref<Node> node = app.OpenText("title:\n    Text\n    LiveBattle_MissionHeaderTextAnimator");
    const Ref<Text> title = node->Get<Text>();
    title->text = "ż a";
    node->Get<LiveBattle_MissionHeaderTextAnimator>()->AnimateText(title, 90);
    std::vector<std::string> shown{title->text};
    for (int frame = 0; frame < 30; ++frame, app.Step())
        if (shown.back() != title->text) shown.push_back(title->text);
    ASSERT_GE(shown.size(), 3u);
    EXPECT_EQ(shown[0], "<size=90>ż</size>");
    EXPECT_EQ(shown[1], "ż ");
    EXPECT_EQ(shown.back(), "ż a");
}

TEST(LiveHeader, ReadsColours) {
    EXPECT_EQ(ColorExtension::Parse("1, 0.5"), (Color{1, 0.5f, 0, 0}));
    EXPECT_EQ(ColorExtension::Parse("Red"), (Color{1, 0, 0, 1}));
    for (const char* nonsense : {"1,1,1,1,1", "1,x", "plaid"})
        EXPECT_FALSE(ColorExtension::Parse(nonsense)) << nonsense;
}

}  // namespace
}  // namespace Kelmo::App::LiveBattle
