// Seven days of three children, each of another age. Whatever goes wrong, and whenever they begin: every evening, app
// and server agree on all that the child has earned, and in the end its parent reads what it has really done.
#include "backend/accounts/player.h"
#include "battle/splash/play/test_splash_player.h"
#include "cardmission/workflow/card_child_test.h"
#include "core/signals/user_signals.h"
#include "engine/database/database.h"
#include "engine/objects/unicode.h"
#include "home/profile/child_profile_manager.h"
#include "home/trophies/trophy_models.h"
#include "parent/home/parent_home_model.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace std::chrono_literals;

struct Beginning {
    int weekday, hour;  // 0 is Monday
    const char* zone;
    int daysThisWeek;     // that its parent reads of at the end
    std::string rewards;  // that wait on the last day, for the goal and the weekend
};

struct Age {
    std::string name;
    ChildOptions child;
    int grade;  // its place in the list
    std::string mission, otherMission, cards, robot;
    Beginning beginning;
};

const Age ages[] = {
    {"Junior", {"nl", "noor", "kikker"}, 1, "animals/dieren-om-je-heen", "sums/tellen", "het-stippenbos", "Moertje",
     {0, 15, "Europe/Amsterdam", 7, "goal weekend "}},
    {"Medior", {"nl", "sem", "raket"}, 3, "sums/tafels", "animals/natuurspeurders", "de-tafeldraak", "Bliep",
     {1, 18, "America/Los_Angeles", 1, "goal weekend "}},
    {"Senior", {"nl", "sem", "raket"}, 6, "sums/breuken", "animals/dierenkenner", "de-breukenfabriek", "Blikkie",
     {3, 23, "Asia/Singapore", 4, ""}}};

struct Deeds {
    void Add(int count, bool areRight) {
        answers += count;
        right += areRight ? count : 0;
    }
    int answers = 0, right = 0;
};

class Pupil : public App::CardMission::CardChild {
public:
    Pupil(Outside& outside, const ChildOptions& options, Deeds& week) : CardChild(outside, options), week(week) {
        frameRate = 10;
        Until([this] { return page->isShown || Sees("missions"); }, 900);
        if (page->isShown) LogIn();
        Wait(2);
    }

    void GoToClass(int grade) {
        Go("footer.profile", "logout");
        Until([this] { return Get<ChildProfileManager>()->CanChangeGrades(); }, 300);
        Get<Bus>()->Publish(UserSignals::cmd_ChangeGrade, grade);
        Wait(2);
        Go("footer.home", "missions");
    }

    bool Think(bool isRight = true) {  // false when that was the end of the level
        AwaitQuestion();
        backend.Step(1min);
        week.Add(1, isRight);
        return KnowTheAnswer(isRight);
    }
    void PlayLevel(const std::string& level) {
        AskFor(level);
        Think(false);  // it comes again at the end
        while (Think()) {}
        GoOn();
        GoHomeFromLevel();
    }
    void GoHomeFromLevel() {
        Go("homeButton", "missions");
        Wait(1);
    }
    void RunOutOfChest() {
        for (int steps = 0; steps < 2; ++steps) {  // opens it, and begins
            TapWhenThere("did_you_know.ctaButton");
            Wait(3);
        }
        Get<Bus>()->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_State, false);  // hints would wait for a swipe
        TapWhenThere("runner_screen.continue");
    }

    void PlayCards(const std::string& deck) {
        Open(deck);
        week.Add(MeetGuide(), true);
        for (int cards = 0; cards < 2; ++cards)
            week.Add(PlayCard(Slots().at(cards)->currentCard->Model()->card_type), true);
        Go("Header.right", "missions");
    }

    void BuyAndWear(const std::string& avatar) {
        Go("footer.shop", "tabAvatars");
        Go("tabAvatars", "avatar_shop_grid");  // a new gem may have led to the presents
        Go(avatar + ".frame", "avatar_viewer_screen");
        Go("viewer_button", "viewer_quiet_button");
        Wait(2);
        TapWhenThere("viewer_button");
        Until([this] { return !Sees("viewer_quiet_button"); }, 300);
        GoHome();
        Go("footer.home", "missions");
    }

    void CollectTrophy() {
        Go("footer.activity", "activity_home_screen");
        Go("achievementsButton", "trophy_screen");
        Go("trophies.trophy_item", "achievements_achieved_modal");
        TapWhenThere("achievements_achieved_modal.modal_button");
        TapWhenThere("achievements_achieved_modal.modal_quiet_button");
        Wait(1);
        TapWhenThere("trophy_screen.back");
        Go("footer.home", "missions");
    }

    void CollectWhatWaits() {
        if (Sees("goal_reached.collectBtn")) {
            Go("goal_reached.collectBtn", "goal_modal");
            TapWhenThere("goal_modal.modal_button");
        }
        if (Sees("getCoinsButton")) {
            Go("getCoinsButton", "weekend_bonus_modal");
            TapWhenThere("weekend_bonus_modal.modal_button");
        }
        Wait(2);
    }

    // With the app still open. It is as late as the day before when the child returns.
    void SleepUntilTomorrow() {
        stage.PauseApp(true);
        backend.Step(24h);
        stage.PauseApp(false);
        Wait(5);
    }

private:
    Deeds& week;
};

class WeekTest : public testing::TestWithParam<Age> {
protected:
    WeekTest() {
        setenv("TZ", age.beginning.zone, true);
        tzset();
        outside.backend.StepTo(age.beginning.weekday, age.beginning.hour, "");
    }

    // Which finds nothing of what the first one has stored.
    void OnAnotherDevice(const std::function<void()>& play) {
        const std::filesystem::path own = outside.folder.path, kept = outside.folder.path + "-kept";
        rename(own, kept);
        create_directory(own);
        play();
        remove_all(own);
        rename(kept, own);
    }

    std::vector<Database::Row> Ask(const std::string& question) {
        return Database((outside.backend.Settings().data / "backend.db").string()).Run(question, {age.child.name});
    }

    void ExpectAgreement(Child& app, const std::string& evening) {
        SCOPED_TRACE(evening);
        app.Step(10 * app.frameRate);  // the last answers are still on their way
        const Ref<PlayerDataModel> player = app.Get<PlayerDataModel>();
        const Database::Row account = Ask("SELECT coins, gems, xp FROM account WHERE username = ?").at(0);
        EXPECT_EQ(player->total_coins, account.Int("coins"));
        EXPECT_EQ(player->total_gems, account.Int("gems"));
        EXPECT_EQ(player->total_xp, account.Int("xp"));
        EXPECT_EQ(player->xp_level, Backend::LevelAt(account.Int("xp")).number);
    }

    void ExpectSameTrophies(Child& app) {
        const auto cabinet = app.Get<IDataManager>()->CacheOnly_GET<AchievementsModel>("/v3/activity/achievements");
        std::set<int> inTheApp, onTheServer;
        for (const Ref<TrophyModel>& trophy : cabinet->achievements)
            if (trophy->achieved) inTheApp.insert(trophy->id);
        for (const Database::Row& trophy :
             Ask("SELECT trophy.id FROM trophy JOIN account ON account = account.id WHERE username = ?"))
            onTheServer.insert(trophy.Int("id"));
        EXPECT_EQ(inTheApp, onTheServer);
        EXPECT_GT(onTheServer.size(), 5u);
    }

    std::string Rewards() {
        std::string paid;
        for (const Database::Row& payment : Ask("SELECT reason FROM payment JOIN account ON account = account.id "
                                                "WHERE username = ? ORDER BY reason"))
            for (const std::string kind : {"goal", "weekend"})
                if (payment.Text("reason").starts_with(kind + "/")) paid += kind + " ";
        return paid;
    }

    std::string ReportOfParent() {
        RealApp marit(outside);
        marit.LogIn("marit", "vuurtoren");
        marit.Until([&] { return marit.Sees("parent_home_screen"); }, 900);
        std::string report;
        for (const Ref<ParentHomeChildModel>& child : marit.Get<ParentHomeModel>()->children)
            if (Engine::EqualIgnoringCase(child->display_name, age.child.name))
                marit.network->Send({.url = child->overview_url}, [&](const HttpReply& reply) { report = reply.body; });
        marit.Until([&] { return !report.empty(); }, 60);
        return report;
    }

    const Age& age = GetParam();
    Outside outside;
    Deeds week;
};

TEST_P(WeekTest, LeavesAppAndServerWithTheSameRichesAndTheParentWithATrueReport) {
    std::optional<Pupil> phone(std::in_place, outside, age.child, week);
    phone->GoToClass(age.grade);
    phone->PlayLevel(age.mission + "/1");
    ExpectAgreement(*phone, "the first day");
    EXPECT_EQ(Ask("SELECT grade FROM account WHERE username = ?").at(0).Int("grade"), age.grade + 1);

    phone->SleepUntilTomorrow();
    phone->PlayCards(age.cards);
    ExpectAgreement(*phone, "the second day, with cards");

    phone.reset();
    outside.backend.Step(24h);
    OnAnotherDevice([&] {
        App::SplashBattle::SplashPlayer tablet(outside, {"nl", age.child.name, age.child.password, true});
        tablet.OpenList();
        tablet.TapRow(age.robot);
        tablet.Confirm();
        tablet.Play("++-++");
        week.Add(4, true);
        week.Add(1, false);
        ExpectAgreement(tablet, "the third day, on another device");
    });

    outside.backend.Step(24h);
    phone.emplace(outside, age.child, week);
    phone->AskFor(age.mission + "/2");
    for (int answers = 0; phone->Think(); ++answers) {
        if (answers == 3) outside.backend.Stop();
        if (answers == 6) outside.backend.Start();
    }
    phone->RunOutOfChest();
    phone->GoHomeFromLevel();
    ExpectAgreement(*phone, "the fourth day, with a run, and the server gone for a while");

    phone->SleepUntilTomorrow();
    phone->AskFor(age.otherMission + "/1");
    for (int answers = 0; answers < 6; ++answers) {
        phone->network->gone = answers > 3;
        phone->Think();
    }
    phone.reset();
    phone.emplace(outside, age.child, week);
    phone->PlayLevel(age.otherMission + "/1");
    phone->BuyAndWear("cat");
    ExpectAgreement(*phone, "the fifth day, when the app was killed without a network");

    phone->SleepUntilTomorrow();
    for (const char* level : {"/2", "/3"}) phone->PlayLevel(age.otherMission + level);
    phone->CollectTrophy();
    ExpectAgreement(*phone, "the sixth day, with a trophy");

    phone->SleepUntilTomorrow();
    phone->PlayLevel(age.mission + "/3");
    phone->CollectWhatWaits();
    phone->CollectTrophy();
    ExpectAgreement(*phone, "the seventh day");
    ExpectSameTrophies(*phone);
    for (const char* level : {"/1", "/2", "/3"}) {
        const std::string address = "/v3/missions/" + age.mission + level;
        EXPECT_TRUE(phone->Get<IDataManager>()->CacheOnly_GET<App::Mission::QuizModel>(address)->is_completed());
    }

    phone.reset();
    const std::string report = ReportOfParent();
    const std::string row =
        FormatText("<td>{0}</td><td>{1}%</td></tr></table>", week.answers, 100 * week.right / week.answers);
    EXPECT_NE(report.find(row), std::string::npos) << row << report;
    const std::string days = FormatText("<th>Deze week</th><td>{0}</td>", age.beginning.daysThisWeek);
    EXPECT_NE(report.find(days), std::string::npos) << days << report;
    EXPECT_EQ(Rewards(), age.beginning.rewards);
}

INSTANTIATE_TEST_SUITE_P(Of, WeekTest, testing::ValuesIn(ages), [](const auto& age) { return age.param.name; });

}  // namespace
}  // namespace Kelmo
