#include "home/content/mission_trainer_model.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

TEST(MissionTrainerModel, BringsItsLevelsAlong) {
    OnlineApp app;
    app.LogIn();
    Ref<MissionTrainerModel> tables;
    app.data->GET<MissionTrainerModel>(Make<GETRequest>("/v3/missions/sums/tafels"),
                                       [&](const Ref<MissionTrainerModel>& loaded) { tables = loaded; });
    app.Until([&] { return bool(tables); }, 10);
    ASSERT_EQ(tables->quizzes.size(), 3u);
    const Ref<QuizModel> first = tables->GetLastUnlockedQuiz();
    EXPECT_EQ(first->MissionPath(), "sums/tafels/1");
    EXPECT_EQ(tables->GetNextQuiz(first)->level, "2");
    EXPECT_EQ(tables->GetNextQuiz(tables->quizzes[2]), nullptr);
}

TEST(MissionTrainerModel, OpensTheLastLevelThatIsNotLocked) {
    const struct {
        std::vector<std::string> states;  // "" for a level that did not come along
        int opened;
    } cases[] = {
        {{"completed", "in-progress", "locked"}, 1},
        {{"locked", "locked", "locked"}, 0},
        {{"completed", "", "locked"}, 0},
        {{"", "locked"}, -1},
    };
    for (const auto& [states, opened] : cases) {
        MissionTrainerModel mission;
        for (const std::string& state : states) {
            mission.quizzes.push_back(state.empty() ? nullptr : Make<QuizModel>());
            if (!state.empty()) mission.quizzes.back()->state = state;
        }
        EXPECT_EQ(mission.GetLastUnlockedQuiz(), opened < 0 ? nullptr : mission.quizzes[opened]);
    }
    EXPECT_EQ(MissionTrainerModel().GetLastUnlockedQuiz(), nullptr);
}

TEST(QuizModel, FollowsTheSession) {
    QuizModel quiz;
    EXPECT_FALSE(quiz.is_locked() || quiz.is_completed() || quiz.is_in_progress());
    EXPECT_EQ(quiz.MissionPath(), "");
    QuizSessionModel session;
    session.percent_completed_ratio = 0.5f;
    quiz.UpdateProgress(session);
    EXPECT_TRUE(quiz.is_in_progress());
    EXPECT_EQ(quiz.progress().progress, 0.5f);
    session.ended = true;
    quiz.UpdateProgress(session);
    EXPECT_TRUE(quiz.is_completed());
    EXPECT_FALSE(quiz.progress().enabled);

    EXPECT_TRUE(quiz.show_feedback());
    quiz.quiz_style = "dictavo_midtest";
    EXPECT_FALSE(quiz.show_feedback());
}

}  // namespace
}  // namespace Kelmo::App::Mission
