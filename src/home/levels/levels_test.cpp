#include "home/levels/mission_progress_bar.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Components {
namespace {

using State = MissionProgressBar::State;

struct LevelsTest : testing::Test {
    // A letter for each level: done, begun, new or locked.
    void Show(const std::string& levels, bool hasChest, State state = State::Default, int finished = -1) {
        mission = Make<Mission::MissionTrainerModel>();
        mission->show_chest = hasChest;
        for (const char letter : levels) {
            const auto quiz = Make<Mission::QuizModel>();
            quiz->level = std::to_string(mission->quizzes.size() + 1);
            quiz->state = letter == 'd'   ? "completed"
                          : letter == 'b' ? "in-progress"
                          : letter == 'n' ? "not-started"
                                          : "locked";
            mission->quizzes.push_back(quiz);
        }
        mission->is_completed = levels.find_first_not_of('d') == std::string::npos;
        bar->ApplyModel(mission, state, finished < 0 ? nullptr : mission->quizzes[finished]);
        app.Step(30);
    }
    std::string Selected() const { return bar->SelectedQuiz()->level; }

    TestApp app;
    const Ref<Node> screen = app.OpenText("screen: size=1000,600\n    levels: mission_progress_bar anchors=fill");
    const Ref<MissionProgressBar> bar = screen->GetBelow<MissionProgressBar>();
    Ref<Mission::MissionTrainerModel> mission;
};

TEST_F(LevelsTest, SelectsWhatToPlayNext) {
    const struct {
        const char* levels;
        const char* selected;
    } cases[] = {{"ddbl", "3"}, {"nlll", "1"}, {"dddd", "1"}, {"llll", "1"}};
    for (const auto& [levels, selected] : cases) {
        Show(levels, false);
        EXPECT_EQ(Selected(), selected) << levels;
    }
    Show("ddbl", false);
    app.Tap("level 1");
    app.Step(30);
    EXPECT_EQ(Selected(), "1");
    app.Tap("level 4");
    app.Step(30);
    EXPECT_EQ(Selected(), "1") << "it is locked";
}

TEST_F(LevelsTest, HasRowsOfOneLengthAndAChestUntilAllIsDone) {
    const struct {
        const char* levels;
        bool hasChest;
        int rows;
        bool seesChest, seesBar;
    } cases[] = {{"dbl", true, 1, true, true},  {"ddd", true, 1, false, true},       {"nlllll", true, 2, true, true},
                 {"nll", false, 1, false, true}, {"nllllllll", false, 2, false, true}, {"n", true, 1, false, false}};
    for (const auto& [levels, hasChest, rows, seesChest, seesBar] : cases) {
        Show(levels, hasChest);
        EXPECT_EQ(bar->RowCount(), rows) << levels;
        EXPECT_EQ(app.Sees("level_chest"), seesChest) << levels;
        EXPECT_EQ(bar->node->IsActive(), seesBar) << levels;
    }
    mission->quizzes.clear();
    bar->ApplyModel(mission, State::Default, nullptr);
    EXPECT_FALSE(bar->node->IsActive()) << "the levels did not come along";
}

TEST_F(LevelsTest, ShowsAtTheEndOfAMissionWhatHasBeenWon) {
    Show("ddnl", false, State::LevelCompleted, 1);
    EXPECT_TRUE(app.Sees("level 1.check"));
    EXPECT_FALSE(app.Sees("level 2.check"));
    EXPECT_TRUE(app.Sees("level 3.lock"));
    bar->AnimateComplete();
    bar->AnimateUnlocked();
    app.Step(60);
    EXPECT_TRUE(app.Sees("level 2.check"));
    EXPECT_FALSE(app.Sees("level 3.lock"));

    Show("ddnl", false, State::NextLevel, 1);
    EXPECT_TRUE(app.Sees("level 3.lock"));
}

}  // namespace
}  // namespace Kelmo::App::Components
