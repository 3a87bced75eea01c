#include "mission/endscreen/mission_endscreen_manager.h"
#include "app/signals/mission_signals.h"
#include "testing/mission_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct EndscreenTest : testing::Test {
    explicit EndscreenTest(Vec2 size = TestApp::phone) { app.stage.screen.pixels = size; }

    // A child who knows everything, and reads at once.
    void PlayToTheEnd(const std::string& level) {
        app.Play(level);
        for (int frame = 0; !app.Sees("mission_end_screen"); ++frame) {
            ASSERT_LT(frame, 60 * 60);
            if (app.Question()) app.Question()->context->AnswerAndNext(true);
            app.bus->Publish(MissionSignals::cmd_did_you_know_next);
            app.Step();
        }
    }
    void Wait(float seconds) { app.Step(int(seconds * 60)); }

    MissionApp app;
};

TEST_F(EndscreenTest, LeadsToTheNextMission) {
    PlayToTheEnd("sums/tafels/1");
    Wait(6);
    app.SavePicture("mission-end");
    app.Tap("NextMissionButton");
    app.Until([this] { return bool(app.Question()); }, 60);
    EXPECT_TRUE(app.Question()->missionQuestionModel->question_id.starts_with("sums/tafels/2/"));
}

}  // namespace
}  // namespace Kelmo::App::Mission
