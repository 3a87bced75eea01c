// The road of a child through the app: a login, missions, the way out, and all of it again the next day.
#include "backend/school/catalogue.h"
#include "social/friends/friends_manager.h"
#include "testing/sightseer.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Wishes {
    std::string tip;               // what its home proposes: sums to choose and to type
    std::string subject, mission;  // one with pictures
};

void PlayTheTip(Child& child, const Wishes& wishes) {
    child.Go(wishes.tip, "missions_list_screen");
    child.Look("mission");
    child.Go("CTA", "asked.waves");  // the question is read aloud
    child.Answer();
    child.network->gone = true;
    child.Answer(3);
    child.network->gone = false;
    child.FinishMission();
    child.Look("end");
}

void Leave(Child& child) {
    child.Go("closeButton", "exit_quiz_modal");
    child.Look("leave");
    child.Go("modal_quiet_button", "back");
    child.GoHome();
}

void TryTheNextLevel(Child& child) {
    child.Go("NextMissionButton", "did_you_know");
    child.Answer();
    child.Look("question");
    Leave(child);
}

void TryPictures(Child& child, const Wishes& wishes) {
    child.Go(wishes.subject, "trainer_list_screen");
    child.Look("subject");
    const std::string row = "rows." + wishes.mission;
    if (child.Sees(row)) child.Go(row, "missions_list_screen");  // else it has begun, and stands above the others
    child.Go("CTA", "mission_workflow");
    child.Answer(2);
    child.Look("pictures");
    Leave(child);
}

void LogOut(Child& child) {
    child.Go("profile", "logout");
    child.Look("profile");
    child.Tap("logout");
    child.Until([&] { return child.page->isShown; }, 300);
}

// On its phone, and on the next day on a tablet. Each of its 13 answers is worth 2 coins, those of the finished level
// are worth as much again, and finishing it brings 10 more.
void Travel(ChildOptions options, const Wishes& wishes) {
    constexpr int coinsOfADay = 13 * 2 + 10 * 2 + 10;
    Outside outside;
    for (const int day : {0, 1}) {
        options.hasTablet = day == 1;
        Child child(outside, options);
        child.LogIn();
        child.Look("home");
        EXPECT_EQ(child.Coins(), day * coinsOfADay) << "nothing may be lost";
        PlayTheTip(child, wishes);
        TryTheNextLevel(child);
        TryPictures(child, wishes);
        LogOut(child);
        options.hasMouse = !options.hasMouse;
    }
}

TEST(RoadTest, InDutch) { Travel({"nl", "sem", "raket"}, {"Plus en min tot 100", "Dieren", "Dieren om je heen"}); }
TEST(RoadTest, InPolish) {
    Travel({"pl", "kuba", "rakieta", false, true}, {"Tabliczka i spółka", "Zwierzęta", "Zwierzęta obok nas"});
}
TEST(RoadTest, InGerman) { Travel({"de", "hugo", "rakete"}, {"Kleines Einmaleins", "Tiere", "Tiere kennen"}); }

TEST(RoadTest, LeadsFromTheEndOfAMissionStraightHome) {
    Outside outside;
    Child child(outside, {"nl", "sem", "raket"});
    child.LogIn();
    child.Go("find.search", "search_screen");
    child.Type("de tafels");
    child.Go("SearchButton", "resultsTitle");
    child.Go("search_result_tile", "missions_list_screen");
    child.Go("CTA", "mission_workflow");
    child.FinishMission();
    child.Go("homeButton", "featured");
    EXPECT_TRUE(child.Sees("footer.shop"));  // the search hides it
}

// As if sem had answered all questions of these missions but the very last one.
void FinishNearly(const Backend::Json& missions, Sightseer& sem) {
    for (const Backend::Json& name : missions) {
        const Backend::Mission* const mission = SchoolsOfTests().front().FindMission(name.get<std::string>());
        for (Backend::LevelRef level{mission, 1}; level.number <= std::ssize(mission->levels); ++level.number) {
            std::string marks(level->questions.size(), '1');
            if (name == missions.back() && level.IsLast()) marks.back() = '0';
            sem.ChangeOnServer(FormatText("INSERT INTO progress SELECT id, '{0}', '{1}' FROM account "
                                          "WHERE username = 'sem'", level.Name(), marks));
        }
    }
}

TEST(RoadTest, WhoStopsInTheNextMissionIsOnItsPage) {
    Outside outside;
    Sightseer child(outside, {"nl", "sem", "raket"});
    child.LogIn();
    FinishNearly({"sums/tafels"}, child);
    child.Go("find.search", "search_screen");
    child.Type("de tafels");
    child.Go("SearchButton", "resultsTitle");
    child.Go("search_result_tile", "missions_list_screen");
    child.Go("CTA", "mission_workflow");
    child.Answer();
    child.Go("NextMissionButton", "did_you_know");
    child.AwaitQuestion();
    const std::string next = child.Get<QuizSessionManager>()->currentMission->title;
    EXPECT_NE(next, "De tafels");
    child.Go("closeButton", "exit_quiz_modal");
    child.Go("modal_quiet_button", "missions_list_screen");
    child.Step(60);
    EXPECT_EQ(child.Find("missions_list_screen.panel.title")->Get<Text>()->text, next);
}

TEST(RoadTest, WhoReturnsToAnAdventureThatIsOverFindsTheOthers) {
    Outside outside;
    Sightseer child(outside, {"nl", "sem", "raket"});
    child.LogIn();
    const Backend::Json& adventure = SchoolsOfTests().front().home.at("groups").at("sums/medior").front();
    const std::string title = adventure.at("title");
    FinishNearly(adventure.at("missions"), child);
    child.Go("Rekenen", "category_list_screen");
    child.Go("Voor gevorderden", title);
    child.Go(title, "trainer_list_screen");
    child.Go("CTA", "mission_workflow");
    child.Answer();
    child.Go("NextMissionButton", "did_you_know");
    child.AwaitQuestion();
    child.Go("closeButton", "exit_quiz_modal");
    child.Go("modal_quiet_button", title + ".done");
    EXPECT_FALSE(child.Sees("trainer_list_screen"));
}

// The child is told, or finds out once its broken connection is back.
static void ChooseMethodFor(const std::string& name, LocalBackend& backend, bool isTold) {
    Engine::Database database(backend.Settings().data / "backend.db");
    const int child = database.Run("SELECT id FROM account WHERE username = ?", {name}).at(0).Int("id");
    database.Run("INSERT INTO lexora_provider VALUES (?, 'zidk')", {child});
    isTold ? backend.Push(std::to_string(child), {{"type", "Family_Changed"}})
           : backend.CutWebSockets(std::to_string(child));
}

class LanguageProgramme : public testing::TestWithParam<ChildOptions> {};

TEST_P(LanguageProgramme, WaitsForAMethodBeginsWithATestAndThenHasOneSubject) {
    const ChildOptions& options = GetParam();
    Outside outside;
    Child child(outside, options);
    const auto lookAt = [&](const std::string& screen, const std::string& name) {
        child.UntilTold([&] { return child.Sees(screen); });
        child.Step(90);
        child.Look(name);
    };
    child.RealApp::LogIn(options.name, options.password);
    lookAt("choose_provider_screen", "lexora-waiting");
    child.AwaitSocket();
    ChooseMethodFor(options.name, outside.backend, options.hasTablet);
    lookAt("provider_message_screen", "lexora-test");
    child.Go("provider_message_screen.button", "open_no_feedback_screen");
    child.Answer(10);
    lookAt("provider_message_screen", "lexora-ending");
    child.Go("provider_message_screen.button", "student_navigation_screen");
    lookAt("student_navigation_screen", "lexora-home");
    for (const Vec2 window : {Vec2{960, 960}, Vec2{768, 1024}}) {  // the second shows pages larger
        child.stage.screen.pixels = window;
        lookAt("student_navigation_screen", FormatText("lexora-home-{0}", int(window.x)));
    }
    EXPECT_FALSE(child.Sees("provider_message_screen") || child.Sees("mission_workflow"));

    using namespace App::FeatureUnlocking;
    const Ref<UnlockModel> battle =
        child.Get<FeatureUnlockManager>()->GetFeatureUnlockModel(UnlockableFeature::SplashBattle);
    if (battle) battle->lockState = FeatureLockState::Default;  // as at a higher level
    EXPECT_FALSE(child.Get<FriendsManager>()->CanBattle()) << "this home has no battles";
}

static constexpr bool tablet = true, mouse = true, onItsSide = true;
INSTANTIATE_TEST_SUITE_P(Of, LanguageProgramme,
                         testing::Values(ChildOptions{"nl", "guus", "boek"},
                                         ChildOptions{"pl", "ignas", "ksiazka", !tablet, !mouse, onItsSide},
                                         ChildOptions{"de", "oskar", "buch", tablet},
                                         ChildOptions{"nl", "guus", "boek", tablet, mouse, onItsSide}));

// The network comes and goes meanwhile.
TEST(RoadTest, ThereIsAlwaysAWayOnForThoseWhoTapAnything) {
    Outside outside;
    Child child(outside, {"nl", "noor", "kikker"});
    child.LogIn();
    child.Step(60);  // the widgets of the home come
    child.ScrollTo("Dieren");
    child.network->gone = true;
    child.Go("Dieren", "generic_modal");
    child.Go("modal_button", "student_navigation_screen");  // no page without content
    for (int i = 0; i < 150; ++i) {
        if (i % 30 == 29) child.network->gone = !child.network->gone;
        child.TapAnything();
        child.Step(15);
        if (!child.page->isShown) continue;
        child.network->gone = false;
        child.LogIn();
    }
}

}  // namespace
}  // namespace Kelmo
