// Whole splash battles, by the real app against the real server.
#include "backend/splash/test_experience.h"
#include "battle/splash/play/test_splash_player.h"
#include "core/signals/workflow_signals.h"

#include <gtest/gtest.h>

namespace Kelmo::App::SplashBattle {
namespace {

using namespace std::chrono_literals;

TEST(SplashBattle, ARobotAnswersAChallengeAndThereIsARematch) {
    Outside outside;
    Backend::GrantExperience(outside.backend);
    SplashPlayer sem(outside);
    const int coins = sem.Coins();
    sem.OpenList();
    sem.Look("splash-list");
    outside.backend.Misbehave(
        {.path = "/v3/splash-battles/*/*/start", .kind = Backend::Fault::Kind::Answer, .status = 400});
    sem.TapRow("Vonkje");
    sem.Press("battle_confirm_popup.modal_button");
    sem.Await([&] { return sem.Reads("Vonkje kan nu niet meespelen."); });
    sem.Pass(1);
    sem.Look("splash-refused");
    sem.Type(Key::Back);
    sem.Pass(1);
    sem.TapRow("Bliep");
    sem.Look("splash-popup");
    sem.Confirm();
    sem.Play("+-");
    sem.Look("splash-question");

    sem.Press("closeButton");
    sem.Pass(1);
    ASSERT_EQ(sem.Listed(Status::InProgress).size(), 1u);
    sem.stage.pointers.Scroll(0, {}, {0, 50});
    sem.TapRow("Bliep");
    sem.Confirm();
    EXPECT_EQ(sem.Read("homePanel.playerXP"), std::to_string(sem.State().your_answer_stats->quiz_results[0]->points));
    const auto coverBattle = [&] {
        const Ref<Node> battle = sem.Find("splash_battle_player");
        battle->SetActive(false);  // below another screen
        sem.Pass(1);
        battle->SetActive(true);
    };
    coverBattle();
    sem.Choose(playlistName, true);
    sem.Await([&] { return sem.Find("answerResultAnimation.balloon")->scale.x > 0; });
    coverBattle();
    sem.Pass(1);
    const std::vector<Ref<Picture>> slots = sem.Find("homePanel.answeredList")->GetAllBelow<Picture>();
    const auto isEmpty = [&](const Ref<Picture>& slot) { return slot->sprite == slots.back()->sprite; };
    EXPECT_EQ(std::ranges::count_if(slots, isEmpty), 2);
    sem.Play("++");
    sem.Await("half_time_screen");
    sem.Look("splash-half-time");
    const int points = sem.State().your_answer_stats->session_points;
    sem.Press("half_time_screen.Button");
    EXPECT_EQ(sem.Listed(Status::Waiting).size(), 1u);
    EXPECT_EQ(sem.Coins(), coins + 8);

    sem.Await([&] { return sem.Listed(Status::ResultAvailable).size() == 1; });
    const std::string toast = "Tegen Bliep: wie is er nat?";
    sem.Await([&] { return sem.Reads(toast); });
    sem.Pass(1);
    sem.TapText(toast);
    sem.Confirm();
    sem.Pass(1);
    coverBattle();
    sem.Pass(4);
    sem.Look("splash-end");
    sem.ThrowBalloons();
    sem.Look("splash-end-next");
    const int robotPoints = sem.State().opponent_answer_stats->session_points;
    EXPECT_EQ(sem.Read("homePanel.playerXP"), std::to_string(points));
    EXPECT_EQ(sem.Read("awayPanel.playerXP"), std::to_string(robotPoints));
    EXPECT_EQ(sem.Read("usernameText"), points >= robotPoints ? "Sem" : "Bliep");

    sem.Press("rematchButton");
    sem.Await([&] { return !sem.Sees("battle_end_screen") && !sem.IsWaiting(); });
    sem.Play("+");
    EXPECT_EQ(sem.State().your_answer_stats->AnsweredCount(), 1);

    sem.StayAway(25h);
    sem.Press("generic_modal.modal_button");
    sem.Await("opponents_student_screen");
}

TEST(SplashBattle, ATurnWithoutTheServerEndsAllTheSameAndIsPaidOnceLater) {
    Outside outside;
    Backend::GrantExperience(outside.backend);
    SplashPlayer hugo(outside, {"de", "hugo", "rakete", true});
    const int coins = hugo.Coins();
    hugo.OpenList();
    hugo.Look("splash-list");
    hugo.Turn();
    hugo.TapRow("Piepsi");
    hugo.Confirm();
    hugo.Pass(3);  // for the files of all questions
    hugo.network->gone = true;
    hugo.Play("+++-+");
    hugo.Await("half_time_screen");
    hugo.Look("splash-half-time");
    EXPECT_EQ(hugo.Listed(Status::Waiting).size(), 1u);
    EXPECT_TRUE(hugo.Listed(Status::InProgress).empty());

    hugo.network->gone = false;
    hugo.Press("half_time_screen.Button");
    hugo.Await([&] { return hugo.Listed(Status::InProgress).size() == 1; });  // the answers are still on their way
    hugo.Await([&] { return hugo.Listed(Status::Waiting).size() == 1; }, 15);
    hugo.Await([&] { return hugo.Listed(Status::ResultAvailable).size() == 1; }, 180);
    EXPECT_EQ(hugo.Coins(), coins + 8);
}

TEST(SplashBattle, AParentChallengesItsChildWhoHearsOfItInTheInbox) {
    Outside outside;
    int parentPoints = 0;
    {
        SplashPlayer marit(outside, {"nl", "marit", "vuurtoren"}, "parent_home_screen");
        marit.OpenFromHome("splashBattle");
        marit.TapRow("Sem");
        marit.Confirm();
        marit.Play("+---+");
        parentPoints = marit.State().your_answer_stats->session_points;
        marit.Press("half_time_screen.Button");
        marit.Await([&] { return marit.Sees("parent_home_screen") && !marit.IsWaiting(); });
    }
    for (const auto& file : std::filesystem::directory_iterator(outside.folder.path)) remove_all(file);

    SplashPlayer sem(outside, {"nl", "sem", "raket", true});
    sem.Turn();
    sem.Get<Bus>()->Publish(WorkflowSignals::cmd_Header_InboxClicked);
    sem.Await([&] { return sem.Reads("Uitdaging van Marit!"); });
    sem.Pass(1);
    sem.TapText("Uitdaging van Marit!");
    sem.Pass(1);
    sem.TapText("Openen");  // a wide screen shows the letter beside the list
    sem.Confirm();
    sem.Play("++-++");
    sem.Await("battle_end_screen.hint");
    EXPECT_EQ(sem.Read("usernameText"), "Sem");
    EXPECT_EQ(sem.Read("awayPanel.playerXP"), std::to_string(parentPoints));
    for (int balloon = 0; balloon < 4; ++balloon) {
        EXPECT_FALSE(sem.Sees("nextModal"));
        sem.Tap("battle_end_screen");
        sem.Pass(0.6f);
    }
    sem.SavePicture("splash-hit");
    for (int more = 0; more < 4; ++more) {
        sem.Tap("battle_end_screen");
        sem.Pass(0.6f);
        EXPECT_FALSE(sem.CanTap("nextButton")) << "it would be pressed by chance";
    }
    sem.Press("nextButton");
    EXPECT_FALSE(sem.Sees("splash_battle_player"));
    EXPECT_TRUE(sem.Listed(Status::InProgress).empty()) << "it is over";
}

}  // namespace
}  // namespace Kelmo::App::SplashBattle
