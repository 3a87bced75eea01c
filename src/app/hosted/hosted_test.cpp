#include "app/hosted/host_calls.h"
#include "core/platform/platform.h"
#include "engine/animation/animator.h"
#include "engine/models/figure.h"
#include "engine/text/text.h"
#include "minigames/climber/game/game_manager.h"
#include "minigames/hosting/game_view.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct HostedApp : private Outside, RealApp {
    explicit HostedApp(const std::string& game) : RealApp(*this, {.window = {540, 960}}), host(stage, game) {
        frameRate = 30;
        Step(15);
    }
    ~HostedApp() override { stage.Root().Children().front()->DestroyNow(); }

    std::string Call(const std::string& line) {
        host.Take(line + "\n");
        const std::string fault = host.Deliver();
        Step(10);
        return fault;
    }

    HostCalls host;
};

TEST(Hosted, TheRunnerTakesItsCallsByNameAndNoOthers) {
    HostedApp app("runner");
    EXPECT_NE(app.Call(R"(Init {"level": 3)"), "") << "it would begin with another level";
    EXPECT_EQ(app.Call(R"(Init {"level": 3, "avatar_3d_name": "frog"})"), "");
    app.Step(130);
    EXPECT_TRUE(app.Sees("avatar_figure"));
    app.SavePicture("hosted-runner");

    app.Call("PauseApplication 1");
    const float stopped = app.Find("player")->depth;
    EXPECT_GT(stopped, 0);
    EXPECT_TRUE(app.stage.Shared<CameraStack>().Cameras().empty());
    EXPECT_EQ(app.Call("StartClimber"), "there is no call StartClimber");
    EXPECT_NE(app.Call("VolumeChange loud"), "");
    EXPECT_EQ(app.Find("player")->depth, stopped);
    app.Call("PauseApplication 0");
    EXPECT_GT(app.Find("player")->depth, stopped);
}

TEST(Hosted, TheClimberWaitsForItsStart) {
    HostedApp app("climber");
    const auto& game = *app.stage.assets.Get<App::Climber::GameManager>("climber_game");
    app.Call(R"(Init {"level": 1, "avatar_3d_name": "panda"})");
    EXPECT_EQ(game.HeightScore(), 0);
    app.Call("StartClimber");
    EXPECT_GT(game.HeightScore(), 1);
    app.SavePicture("hosted-climber");
    app.Call("ClimberEndGame");
    EXPECT_FALSE(app.Sees("climber_player_with_user"));
    app.Call("StartClimber");
    EXPECT_TRUE(app.Sees("climber_player_with_user")) << "a page may start it again";
}

TEST(Hosted, TheDJAsksThePagesQuestion) {
    HostedApp app("dance_dj");
    app.Call(R"(Init {"question": "3 + 4", "answers": [{"answer": "7", "is_correct": true}, {"answer": "8"}]})");
    app.Call("StartQuiz");
    app.Step(45);
    app.SavePicture("hosted-dj");
    EXPECT_EQ(app.Find("second.label")->Get<Text>()->text, "8");
    EXPECT_FALSE(app.Sees("third"));
}

TEST(Hosted, TheDJFetchesItsSoundsAndBeginsWithoutOneThatFails) {
    HostedApp app("dance_dj");
    app.Call(R"(Init {"answers": [{"answer": "7", "is_correct": true}, {"answer": "8"}]})");
    for (const char* line : {"SetQuestionAudio", "SetAnswerAudio http://page/8.ogg", "SetAnswerAudio 1 http://page"})
        EXPECT_NE(app.Call(line), "") << line;

    app.network->gone = true;
    EXPECT_EQ(app.Call("SetAnswerAudio http://page/8.ogg 1"), "");
    app.Step(45);
    EXPECT_EQ(app.network->sent.back().url, "http://page/8.ogg");
    EXPECT_EQ(app.Find("second.label")->Get<Text>()->text, "8");
    app.TakeErrors();
}

TEST(Hosted, TheAvatarDoesWhatThePageSays) {
    HostedApp app("avatar");
    EXPECT_EQ(app.Call("SetScale 2"), "") << "before there is a figure";
    app.Call("SetAvatar dragon");
    const Node& dragon = *app.Find("stand")->GetBelow<Figure>()->node;
    for (const char* line : {"SetScale 0.5", "SetYRotation 170", "SetAnimation 15", "SetAnimation 14",
                             "SetAnimation run", R"(SetCameraPosition {"x": 0, "y": 1, "z": -5})"})
        EXPECT_EQ(app.Call(line), "") << line;
    app.SavePicture("hosted-avatar");
    EXPECT_EQ(dragon.scale.y, 0.5f);
    EXPECT_EQ(dragon.rotation.y, 170);
    EXPECT_EQ(dragon.Get<Animator>()->State(), "Celebration");
    EXPECT_EQ(app.Find("camera")->StagePosition(), (Vec3{0, 1, -5}));
    for (const char* line : {"SetScale large", "SetCameraRotation [", "PauseApplication 1"})
        EXPECT_NE(app.Call(line), "") << line;
}

TEST(Hosted, BouncySumsBegins) {
    HostedApp app("bouncy_sums");
    app.Call(R"(BouncySumsStartGame {"filters": [7], "bpm": 110})");
    app.Step(30);
    app.SavePicture("hosted-bouncy");
    EXPECT_TRUE(app.Sees("game.numpad"));
}

}  // namespace
}  // namespace Kelmo
