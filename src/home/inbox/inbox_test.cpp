#include "home/inbox/goal_modal.h"
#include "navigation/screen_stack_signals.h"
#include "testing/ear.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct GoalModalTest : testing::Test {
    Ref<GoalModalModel> Goal(const std::string& skin_code) {
        const auto model = Make<GoalModalModel>();
        model->goalModel = app.graph.Get<App::Mission::GoalModel>();
        const auto goal = model->goalModel->goal = Make<App::Mission::Goal>();
        goal->subject_name = "Sums";
        goal->target_time_in_minutes = 30;
        goal->bonus_coins = 150;
        goal->skin_code = skin_code;
        return model;
    }
    template <class Message>
    Ref<GoalModalModel> News(const std::string& text) {
        const auto message = Make<Message>();
        message->subject = "Well done";
        if constexpr (requires { message->message; }) message->message = text;
        const auto model = Make<GoalModalModel>();
        model->messageModel = message;
        return model;
    }
    std::string Shown(const Ref<GoalModalModel>& model) {
        modal->ApplyModel(model);
        app.Step();
        std::string shown;
        for (const char* part : {"title", "words", "name", "coin_amount", "button_label"})
            if (app.Sees(part)) shown += app.Find(part)->Get<Text>()->text + "|";
        return shown;
    }

    OnlineApp app;
    const Ref<GoalModal> modal = app.Open("goal_modal")->Get<GoalModal>();
};

TEST_F(GoalModalTest, ShowsAGoalOrWhatIsWrittenOfOne) {
    using namespace App::Inbox;
    EXPECT_EQ(Shown(Goal("sums")), "Your goal|Sums\nfor 30 minutes|150|Sweet|");
    const float before = app.Find("room")->rect.Size().y;
    EXPECT_EQ(Shown(News<GoalAchievedMessageModel>("You did it!")), "Well done|You did it!|Close|");
    EXPECT_EQ(Shown(News<AwardUncollectedCoinsMessageModel>("30 coins")), "Well done|30 coins|Close|");
    EXPECT_EQ(Shown(News<MessageModel>("")), "Close|");
    EXPECT_LT(app.Find("room")->rect.Size().y, before);
}

TEST_F(GoalModalTest, TakesTheColoursOfTheSubject) {
    const Ref<SkinModel> skin = app.graph.Get<SkinSetData>()->Find("sums");
    Shown(Goal("sums"));
    const Ref<Node> subject = app.Find("subject");
    EXPECT_EQ(subject->Get<Picture>()->color, skin->panel);
    EXPECT_EQ(subject->Get<RoundBevelEffect>()->BevelColor(), skin->bevel);
    Shown(Goal(""));
    EXPECT_EQ(subject->Get<RoundBevelEffect>()->BevelColor().a, 0);
}

TEST_F(GoalModalTest, AnArrowHitsTheTarget) {
    Shown(Goal("sums"));
    const Ref<Node> target = app.Find("target");
    EXPECT_NEAR(target->scale.x, 0.3f, 0.01f);
    app.Step(70);
    EXPECT_EQ(target->scale.x, 1);
    EXPECT_EQ(app.Find("arrow")->position, Vec2());
}

TEST_F(GoalModalTest, OpensWhenTheCoinsOfAGoalAreCollected) {
    const auto screens = Make<Ear>(*app.bus, ScreenStackSignals::cmd_LoadScreen);
    app.OpenText("home:\n    InboxWorkflow");
    const Ref<App::Mission::GoalModel> goal = Goal("")->goalModel;
    app.bus->Publish("cmd://activity/goal-reward-modal/show", goal);
    const auto route = screens->Last<Ref<Route>>();
    ASSERT_TRUE(route);
    EXPECT_EQ(route->route->href_type, "GoalModalModel");
    EXPECT_EQ(route->model.As<GoalModalModel>()->goalModel, goal);
}

}  // namespace
}  // namespace Kelmo
