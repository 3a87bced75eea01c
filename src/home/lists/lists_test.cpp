#include "home/lists/list_screens.h"
#include "home/tiles/play_tile.h"
#include "navigation/route.h"
#include "navigation/screen_stack_signals.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct ListsTest : testing::Test {
    ListsTest() {
        app.graph.Provide<IImageDownloader>(cache, "ContentNavigation");
        app.graph.Provide<IAudioDownloader>(cache, "ContentNavigation");
    }

    // A digit for each mission: how many of its two levels are done.
    Ref<CategoryModel> Category(const std::string& missions) {
        const auto category = Make<CategoryModel>();
        for (const char done : missions) {
            const auto mission = Make<MissionTrainerModel>();
            mission->title = "mission " + std::to_string(category->trainers.size() + 1);
            mission->levels_progress = static_cast<float>(done - '0') / 2;
            mission->is_completed = done == '2';
            for (char level = '0'; level < '2'; ++level) {
                mission->quizzes.push_back(Make<QuizModel>());
                mission->quizzes.back()->state = level < done ? "completed" : "not-started";
            }
            category->trainers.push_back(mission);
        }
        return category;
    }

    const Ref<TestCache> cache = Make<TestCache>();
    OnlineApp app;
};

TEST_F(ListsTest, TheMissionThatAChildIsInStandsOpen) {
    const Ref<Node> screen = app.Open("trainer_list_screen");
    const struct {
        const char* missions;
        const char* open;
        const char* rows;
    } cases[] = {{"0", "mission 1", ""},
                 {"201", "mission 3", "mission 1:Done! mission 2:New "},
                 {"200", "mission 2", "mission 1:Done! mission 3:New "},
                 {"11", "mission 1", "mission 2:1 of 2 "},
                 {"22", "", "mission 1:Done! mission 2:Done! "}};
    for (const auto& [missions, open, expected] : cases) {
        screen->Get<TrainerListScreen>()->ApplyModel(Category(missions));
        app.Step(2);
        EXPECT_EQ(app.Sees("panel") ? app.Find("panel.title")->Get<Text>()->text : "", open) << missions;
        std::string rows;
        for (const Ref<PlayTile>& row : screen->GetAllBelow<PlayTile>())
            rows += row->node->name + ":" + row->node->Find("state")->Get<Text>()->text + " ";
        EXPECT_EQ(rows, expected) << missions;
    }
}

TEST_F(ListsTest, APartThatHasBeenFinishedMeanwhileIsMarked) {
    const Ref<Node> screen = app.Open("category_list_screen");
    const auto subject = Make<SubjectModel>();
    for (const bool isFinished : {false, true}) {
        const auto part = Make<ContentNavigationModel>();
        part->title = "Words";
        part->is_completed = isFinished;
        subject->categories = {part};
        if (!isFinished) screen->Get<CategoryListScreen>()->ApplyModel(subject);
        screen->SetActive(false);
        screen->SetActive(true);
        app.Step(2);
        EXPECT_EQ(app.Sees("Words.done"), isFinished);
    }

    const auto tab = Make<TabCategoryModel>();
    tab->title = "Games";
    screen->Get<CategoryListScreen>()->ApplyModel(tab);
    screen->SetActive(false);
    screen->SetActive(true);
    EXPECT_EQ(app.Find("heading")->Get<Text>()->text, "Games") << "the subject before it is forgotten";
}

TEST_F(ListsTest, AnAdventureThatIsOverCloses) {
    app.Open("navigation");
    const auto open = [this](std::string_view page, const Ref<Object>& model) {
        const auto route = Make<Route>(std::string(page));
        route->model = model;
        app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
        app.Step(30);
    };
    open(SubjectModel::Type, Make<SubjectModel>());
    for (const std::string reward : {"/reward", ""}) {
        const Ref<CategoryModel> category = Category("21");
        category->reward_url = reward;
        open(CategoryModel::Type, category);
        open(MissionTrainerModel::Type, category->trainers[1]);
        category->trainers[1]->is_completed = true;
        app.bus->Publish(ScreenStackSignals::cmd_Back);
        app.Step(30);
        EXPECT_EQ(app.Sees("trainer_list_screen"), reward.empty());
        EXPECT_EQ(app.Sees("category_list_screen"), !reward.empty());
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
