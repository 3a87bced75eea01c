// The road of a child: log in, find a mission at home, play it, be rewarded, and find everything again later.
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "home/player/player_data_model.h"
#include "mission/session/quiz_session_manager.h"
#include "testing/real_app.h"
#include "ui/buttons/kelmo_button.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using App::Mission::PlayItem;
using App::Mission::QuizSessionManager;

// Knows every answer.
class Child {
public:
    explicit Child(RealApp& app) : app(app) {}

    void PlayMission() {
        while (app.Sees("mission_workflow") && !app.Sees("endScreen.mission_end_screen")) {
            const Ref<PlayItem> question = app.Get<QuizSessionManager>()->shownQuestion;
            if (question && !question->isAnswered) Answer(question->missionQuestionModel->data);
            if (HasReadFact()) app.Tap("ctaButton");
            app.Step(30);
        }
    }

private:
    bool HasReadFact() {
        if (!app.Sees("did_you_know")) return false;
        const Ref<Node> next = app.Find("did_you_know.ctaButton");
        return next->Get<KelmoButton>()->Interactable() && next->Bounds().min.y > app.stage.Root().Bounds().min.y;
    }
    void Answer(const Json& question) {
        app.Step(60);
        for (const Json& answer : question["answers"]) {
            if (!answer.value("is_correct", false)) continue;
            if (question["question_type"] != "open") app.TapText(answer["answer"].get<std::string>());
            else return Write(answer["answer"].get<std::string>());
        }
    }
    void Write(const std::string& answer) {
        app.Tap("field");
        app.Type(answer);
        app.Tap("check");
    }

    RealApp& app;
};

bool IsHome(RealApp& app) {
    if (!app.Sees("student_navigation_screen")) return false;
    const auto& missions = app.Get<App::Mission::FeaturedTrainers>()->trainerModels;
    return !missions.empty() && app.Sees(missions[0]->title);
}

TEST(RoadTest, AChildLogsInPlaysAMissionAndFindsItsCoinsAgain) {
    Outside outside;
    int coins = 0;
    {
        RealApp app(outside);
        EXPECT_TRUE(app.page->isShown);
        app.LogIn("sem", "raket");
        app.Until([&] { return IsHome(app); }, 900);
        app.Step(60);
        app.SavePicture("road-home");
        app.Tap(app.Get<App::Mission::FeaturedTrainers>()->trainerModels[0]->title);
        app.Until([&] { return app.Sees("CTA"); }, 200);
        app.Step(60);
        app.Tap("CTA");
        app.Until([&] { return app.Sees("mission_workflow"); }, 300);
        app.Until([&] { return bool(app.Get<QuizSessionManager>()->shownQuestion); }, 300);
        app.Step(60);
        app.SavePicture("road-question");
        Child(app).PlayMission();
        app.Step(300);
        app.SavePicture("road-end");
        coins = app.Get<PlayerDataModel>()->total_coins;
        EXPECT_GT(coins, 0);
    }
    RealApp app(outside);
    app.LogIn("sem", "raket");
    app.Until([&] { return IsHome(app); }, 900);
    EXPECT_EQ(app.Get<PlayerDataModel>()->total_coins, coins);
}

}  // namespace
}  // namespace Kelmo
