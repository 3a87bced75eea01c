// From each tab of each kind of home into every screen that opens there, and back: all that stands around the page is
// as it was.
#include "engine/sound/audio_source.h"
#include "testing/sightseer.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Way {
    std::string button, screen;
};

struct Tab {
    std::string name, page;
    std::vector<Way> ways;
};

struct Home {
    ChildOptions child;
    std::vector<Tab> tabs;  // the one that opens first is the first
};

const Way letters = {"inbox", "inbox_screen"};
const Tab friends = {"friends", "student_friends_tab", {letters}};
const Tab activity = {"activity", "activity_home_screen",
                      {letters, {"achievementsButton", "trophy_screen"}, {"leaderBoardButton", "leaderboard_screen"}}};
const Tab shop = {"shop", "avatar_shop_grid", {letters, {"frog.frame", "avatar_viewer_screen"}}};
const Tab profile = {"profile", "student_profile_tab",
                     {letters,
                      {"card.frame", "change_avatar_screen"},
                      {"settings", "sound_settings_screen"},
                      {"more.notifications", "student_notifications_screen"}}};

const Home homes[] = {
    {{"nl", "sem", "raket"},
     {{"home", "subjects",
       {letters, {"find.search", "search_screen"}, {"Plus en min tot 100", "missions_list_screen"},
        {"Dieren", "trainer_list_screen"}}},
      friends, activity, shop, profile}},
    {{"nl", "finn", "vijver", true},
     {{"themed_home", "home_theme", {letters}},
      {"library", "library_tab", {letters, {"find.search", "search_screen"}, {"Dieren", "trainer_list_screen"}}},
      friends, activity, shop, profile}},
    {{"nl", "lieke", "vlieger"},
     {{"home", "skipButton", {letters}}, friends, activity, shop, profile}},
    {{"nl", "saar", "letter"},
     {{"home", "category_list_screen", {letters, {"Voor gevorderden", "trainer_list_screen"}}},
      friends, activity, shop, profile}}};

class Walker : public Sightseer {
public:
    using Sightseer::Sightseer;

    // The language programme lets nobody in before a test.
    void Enter(const ChildOptions& child) {
        if (child.name != "saar") return LogIn();
        RealApp::LogIn(child.name, child.password);
        Go("provider_message_screen.button", "open_no_feedback_screen");
        Answer(10);
        Go("provider_message_screen.button", "student_navigation_screen");
    }

    std::string Surroundings() {
        std::string seen;
        for (const char* part : {"head.greeting", "head.badge", "head.inbox", "head.coins", "head.gems", "footer.home",
                                 "footer.themed_home", "footer.library", "footer.friends", "footer.activity",
                                 "footer.shop", "footer.profile"})
            if (Sees(part)) seen += std::string(part) + " ";
        const Ref<AudioSource> music = Find("audio_manager.music")->Get<AudioSource>();
        return seen + (music->IsPlaying() ? music->Clip()->name : "silence");
    }

    void Visit(const Tab& tab) {
        Go("footer." + tab.name, tab.page);
        Step(300);  // the music changes slowly
    }

    void GoThereAndBack(const Way& way, const std::string& page) {
        const std::string before = Surroundings();
        for (const bool byArrow : {true, false}) {
            SCOPED_TRACE(way.screen + (byArrow ? ", arrow" : ", Escape"));
            Go(way.button, way.screen);
            Step(30);
            if (byArrow)
                Go(way.screen + ".back", page);
            else
                Type(Key::Back), Until([&] { return Sees(page); }, 300);
            Step(300);
            EXPECT_EQ(Surroundings(), before);
        }
    }
};

class WaysBackTest : public testing::TestWithParam<Home> {};

TEST_P(WaysBackTest, LeaveTabsHeaderAndMusicAsTheyWere) {
    Outside outside;
    Walker child(outside, GetParam().child);
    child.Enter(GetParam().child);
    child.Step(300);
    const std::string atFirst = child.Surroundings();
    for (const Tab& tab : GetParam().tabs) {
        SCOPED_TRACE(tab.name);
        child.Visit(tab);
        for (const Way& way : tab.ways) child.GoThereAndBack(way, tab.page);
    }
    child.Visit(GetParam().tabs.front());
    EXPECT_EQ(child.Surroundings(), atFirst);
}

INSTANTIATE_TEST_SUITE_P(Of, WaysBackTest, testing::ValuesIn(homes),
                         [](const auto& home) { return home.param.child.name; });

}  // namespace
}  // namespace Kelmo
