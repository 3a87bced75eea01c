#include "minigames/golf/golf_screen.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Golf, ShowsTheQuestionAndReportsWhatTheGameSaysOnce) {
    QuestionApp app;
    const Ref<Node> screen = app.Open("golf_screen");
    const auto context = Make<App::Mission::MissionContext>(app.bus, "1", "select");
    screen->Get<App::Mission::IMissionScreen>()->ApplyModel(Json{{"question", "3 + 4"}}, context);
    EXPECT_EQ(screen->GetBelow<Text>()->text, "3 + 4");
    for (const bool isRight : {true, false}) app.bus->Publish(SignalsGolfQT::cmd_Game_Ended, isRight);
    app.Step(2);
    EXPECT_EQ(app.Reports(), R"(right "")");
}

}  // namespace
}  // namespace Kelmo
