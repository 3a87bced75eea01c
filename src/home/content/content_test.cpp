#include "home/content/content_tree.h"
#include "home/content/home_models.h"
#include "home/content/tree_node.h"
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

TEST(MissionItemModel, AnUpdateKeepsItsPlaceInTheTreeAndDropsItsSkin) {
    const auto subject = Make<TreeNode>();
    const auto mission = Make<MissionItemModel>(), newer = Make<MissionItemModel>();
    mission->href = "/tables";
    mission->SetSkin(Make<SkinModel>());
    subject->Add(mission, true);
    EXPECT_FALSE(mission->progress().enabled);

    newer->UpdateModel(false, 0.4f);
    subject->children.front()->UpdateModel(*newer);
    EXPECT_EQ(mission->progress().progress, 0.4f);
    EXPECT_FALSE(mission->progress().skin);
    EXPECT_EQ(mission->href, "/tables");
    EXPECT_EQ(mission->Parent(), subject.Get());
    EXPECT_EQ(mission->internalState, TreeNode::InternalState::ParentAccepted);
}

TEST(MissionTrainerModel, OpensTheLastLevelThatIsNotLocked) {
    const struct {
        std::vector<std::string> states;
        int opened;
    } cases[] = {{{"completed", "in-progress", "locked"}, 1}, {{"locked", "locked", "locked"}, 0}};
    for (const auto& [states, opened] : cases) {
        MissionTrainerModel mission;
        for (const std::string& state : states) mission.quizzes.emplace_back(Make<QuizModel>())->state = state;
        EXPECT_EQ(mission.GetLastUnlockedQuiz(), mission.quizzes[opened]);
    }
    EXPECT_EQ(MissionTrainerModel().GetLastUnlockedQuiz(), nullptr);
}

TEST(CategoryModel, KnowsItsMissions) {
    OnlineApp app;
    app.LogIn();
    const auto ask = [&](const std::string& missions, const std::string& more = {}) {
        const std::string done = R"({"href": "/done", "data": {"type": "MissionTrainerNode", "is_completed": true}})";
        const std::string reply =
            R"({"type": "CategoryNode", "_pre_fetched_data_": [)" + done + R"(], "trainer_urls": [)";
        const std::string body = reply + missions + "]" + more + "}";
        app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = body});
        const auto request = Make<GETRequest>("/category");
        request->no_cache = true;
        Ref<CategoryModel> category;
        app.data->GET<CategoryModel>(request, [&](const Ref<CategoryModel>& loaded) { category = loaded; });
        app.Until([&] { return bool(category); }, 10);
        return category;
    };
    const std::string done = R"({"href": "/done", "href_type": "MissionTrainerNode"})";
    const std::string missing = R"({"href": "/missing", "href_type": "CardMissionNode"})";
    const Ref<CategoryModel> category = ask(done + ", " + missing, R"(, "is_new": true)");
    ASSERT_EQ(category->trainers.size(), 1u) << "one that did not come along has no tile";
    EXPECT_EQ(category->trainers[0]->href, "/done");
    EXPECT_TRUE(category->isComplete() && category->is_new);

    EXPECT_EQ(ask(done + R"(, {"href": "/video", "href_type": "VideoNode"})"), category);
    EXPECT_EQ(category->trainers[1]->href_type, "VideoNode");
    EXPECT_FALSE(category->isComplete() || category->is_new);
}

TEST(StudentHome, HasTheGamesOfItsLastReplyOnly) {
    OnlineApp app;
    const Ref<StudentHomeModelV3> home = app.graph.Get<StudentHomeModelV3>();
    const auto game = Make<RouteModel>();
    game->href_type = "MonsterFeederLearningGameMissionNode";
    home->learning_games = {game};
    EXPECT_EQ(home->MonsterFeederRouteModel(), game);
    EXPECT_EQ(home->MultiplicationRouteModel(), nullptr);
    home->OnBeforeModelize();
    EXPECT_EQ(home->MonsterFeederRouteModel(), nullptr);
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
    quiz.UpdateProgress(QuizSessionModel());
    EXPECT_TRUE(quiz.is_completed()) << "also while it is played again";

    EXPECT_TRUE(quiz.show_feedback());
    quiz.quiz_style = "dictavo_midtest";
    EXPECT_FALSE(quiz.show_feedback());
}

}  // namespace
}  // namespace Kelmo::App::Mission
