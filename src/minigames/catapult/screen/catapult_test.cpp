#include "engine/world/visibility.h"
#include "minigames/catapult/game/aiming.h"
#include "minigames/catapult/game/test_shooter.h"
#include "minigames/catapult/screen/proxy_screen.h"

#include <gtest/gtest.h>

namespace Kelmo::Catapult {
namespace {

Json QuestionWith(const char* display, const std::vector<std::string>& answers, const std::set<int>& right,
                  const char* type = "select") {
    Json question = {{"question_type", type}, {"display_type", display}, {"question", "Wat is goed gespeld?"}};
    for (int i = 0; const std::string& answer : answers)
        question["answers"].push_back({{"answer", answer}, {"is_correct", right.contains(i++)}});
    return question;
}

struct CatapultAlone : CatapultApp {
    explicit CatapultAlone(bool hasTablet = false) : CatapultApp(hasTablet) { Find("navigation")->SetActive(false); }

    Ref<MissionContext> Show(const Json& question) {
        const auto context = Make<MissionContext>(bus, "1", "select");
        screen->ApplyModel(question, context);
        Step(5);
        return context;
    }

    const Ref<IMissionScreen> screen =
        stage.templates.Instantiate("catapult_question_screen", stage.Root())->Get<IMissionScreen>();
};

class CatapultOn : public testing::TestWithParam<bool> {};

TEST_P(CatapultOn, EveryAnswerIsHitWhereTheBeamPoints) {
    CatapultAlone app(GetParam());
    if (GetParam()) app.Turn();
    const std::string screen = GetParam() ? "tablet-" : "phone-";
    const std::pair<const char*, std::vector<std::string>> displays[] = {
        {"catapult_cans", {"54", "56", "63", "48", "49", "64"}},
        {"catapult_boards", {"kastiel", "kasteel", "kasstel", "casteel"}}};
    for (const auto& [display, answers] : displays)
        for (int i = 0; i < std::ssize(answers); ++i) {
            const Ref<MissionContext> context = app.Show(QuestionWith(display, answers, {1}));
            app.Pass(0.6f);
            if (i == 0) app.SavePicture(screen + display);
            app.AimAt(*app.Targets()[i]);
            if (i % 3 == 0) app.SavePicture(FormatText("{0}{1}-aiming-{2}", screen, display, i));
            app.LetGo();
            app.Until([&] { return context->answered; }, 60);
            EXPECT_EQ(context->answerAction->answer, answers[i]);
            EXPECT_EQ(context->answerAction->is_correct, i == 1);
            EXPECT_EQ(app.Sees("catapult_arrow"), i != 1);
            app.Step(i == 1 ? 3 : 12);
            EXPECT_FALSE(app.Targets()[1]->HasFallen()) << "the right answer can still be read";
            if (i < 2) app.SavePicture(FormatText("{0}{1}-hit-{2}", screen, display, i));
        }
}

TEST_P(CatapultOn, TheTopmostAnswerIsHitBeforeTheFingerReachesTheEdge) {
    CatapultAlone app(GetParam());
    if (GetParam()) app.Turn();
    for (const auto& [display, top] : {std::pair("catapult_cans", 5), {"catapult_boards", 0}}) {
        std::vector<std::string> answers = {"54", "56", "63", "48"};
        if (top == 5) answers.insert(answers.end(), {"49", "64"});
        const Ref<MissionContext> context = app.Show(QuestionWith(display, answers, {1}));
        app.Pass(0.6f);
        app.Pull({0.5f, 0.04f});
        app.LetGo();
        app.Until([&] { return context->answered; }, 100);
        EXPECT_EQ(context->answerAction->answer, answers[top]);
    }
}
INSTANTIATE_TEST_SUITE_P(Catapult, CatapultOn, testing::Bool(),
                         [](const auto& hasTablet) { return hasTablet.param ? "Tablet" : "Phone"; });

TEST(Catapult, NoAnswerHidesBehindALongQuestion) {
    Json question = QuestionWith("catapult_boards", {"kastiel", "kasteel", "kasstel", "casteel"}, {1});
    for (int lines = 0; lines < 4; ++lines)
        question["question"] = question["question"].get<std::string>() + " Weet je dat zeker?";
    for (const auto& [hasTablet, isOnItsSide] : {std::pair{false, false}, {false, true}, {true, true}}) {
        CatapultAlone app(hasTablet);
        if (isOnItsSide) app.Turn();
        app.Show(question);
        const auto isHidden = [&] {
            const Bounds3 board = BoundsInWorld(*app.Targets()[0]->node);
            const Ref<WorldCamera> camera = app.Find("CansCamera")->Get<WorldCamera>();
            return std::ranges::any_of(std::array{board.min.x, board.max.x}, [&](float x) {
                const Vec2 corner = camera->WorldToStage({x, board.max.y - 0.05f, board.min.z});
                return app.Find("question")->Bounds().Contains(corner);
            });
        };
        app.Pass(0.25f);
        EXPECT_TRUE(isHidden() || isOnItsSide);
        app.Pass(0.6f);
        EXPECT_FALSE(isHidden()) << hasTablet << isOnItsSide;
        app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, 700});
        app.Pass(1.2f);
        EXPECT_FALSE(isHidden()) << "above a card" << hasTablet << isOnItsSide;
        app.SavePicture(FormatText("catapult-long-question-{0}{1}", int(hasTablet), int(isOnItsSide)));
    }
}

TEST(Catapult, TheCardOfTheLastQuestionDoesNotMoveTheNextAnswers) {
    CatapultAlone app;
    const Json question = QuestionWith("catapult_boards", {"kastiel", "kasteel", "kasstel", "casteel"}, {1});
    const auto heightOfEye = [&] {
        app.Show(question);
        app.Pass(1);
        return app.Find("CansCamera")->position.y;
    };
    const float usual = heightOfEye();
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{});  // it goes
    app.Pass(0.3f);
    EXPECT_NEAR(heightOfEye(), usual, 0.05f);
}

TEST(Catapult, AMissIsTriedAgainAndSoIsAHitWhereTwoAreWanted) {
    CatapultAlone app(true);
    app.Turn();
    const auto context = app.Show(QuestionWith("catapult_cans", {"twee", "giraffe", "vier"}, {0, 2}, "multiselect"));
    app.SavePicture("catapult-tablet");
    app.Pull({0.9f, 0.1f});
    app.stage.PauseApp(true);
    app.Pass(0.5f);
    EXPECT_FALSE(app.Sees("catapult_ball")) << "leaving the app is no shot";

    app.Pull({0.502f, 0.209f});
    app.LetGo();
    app.Pass(0.5f);
    EXPECT_FALSE(app.Sees("catapult_ball")) << "nor is a tap";

    app.Pull({0.9f, 0.1f});
    app.LetGo();
    app.Pass(2.3f);
    EXPECT_TRUE(app.Sees("catapult_ball"));
    for (const int right : {0, 2}) {
        app.Until([&] { return !app.Sees("catapult_ball"); }, 90);
        app.Step();
        EXPECT_EQ(app.Sees("pull"), right == 0) << "after a miss, the hand shows how";
        EXPECT_FALSE(context->answered);
        app.AimAt(*app.Targets()[right]);
        app.LetGo();
        app.Pass(1);
    }
    EXPECT_TRUE(context->answered && context->answerAction->is_correct);
}

TEST(Catapult, ItIsThereForAHandThatCannotWaitAndFollowsItUntilItLetsGo) {
    CatapultAlone app;
    const auto context = app.Show(QuestionWith("catapult_boards", {"kastiel", "kasteel", "kasstel", "casteel"}, {1}));
    app.Pull({0.9f, 0.1f});
    app.LetGo();
    app.Pass(1);
    app.Pull({0.5f, 0.17f});
    app.Until([&] { return !app.Sees("catapult_ball"); }, 120);
    app.AimAt(*app.Targets()[1]);
    const Vec2 aimed = app.finger;
    app.Pull({0.5f, 0.2f});
    app.finger = aimed;
    app.LetGo();
    app.Until([&] { return context->answered; }, 60);
    EXPECT_TRUE(context->answerAction->is_correct);
}

TEST(Catapult, TheMarkStandsOnTheAnswerThatTheBallWillTouch) {
    CatapultAlone app;
    for (const Vec2 pull : {Vec2{0.44f, 0.145f}, Vec2{0.5f, 0.16f}, Vec2{0.56f, 0.145f}}) {
        const auto context = app.Show(QuestionWith("catapult_cans", {"twee", "giraffe", "vier"}, {0}));
        app.Pass(0.6f);
        app.Pull(pull);
        const Vec3 mark = app.Find("catapult_aim_mark")->StagePosition();
        const auto distance = [&](const auto& can) { return (can->node->StagePosition() - mark).Length(); };
        const Ref<CatapultTarget> marked = std::ranges::min(app.Targets(), {}, distance);
        EXPECT_LT(distance(marked), 0.85f);
        app.LetGo();
        app.Until([&] { return context->answered; }, 60);
        EXPECT_EQ(context->answerAction->answer, marked->Model()->AnsweredText());
    }
}

TEST(Catapult, WhoTapsAnAnswerIsShownHowToShoot) {
    CatapultAlone app;
    app.Show(QuestionWith("catapult_cans", {"twee", "vier"}, {0}));
    app.Pass(0.5f);
    EXPECT_FALSE(app.Sees("pull"));
    const Vec2 can = app.Find("CansCamera")->Get<WorldCamera>()->WorldToStage(app.Targets()[0]->node->StagePosition());
    app.stage.pointers.Press(0, can);
    app.Step(3);
    app.stage.pointers.Release(0, can);
    app.Step(2);
    EXPECT_TRUE(app.Sees("pull"));
}

TEST(Catapult, BothCamerasCanMakeRoomForTheQuestion) {
    CatapultAlone app;
    app.Show(QuestionWith("catapult_cans", {"twee", "vier"}, {0}));
    app.stage.Root().GetBelow<CatapultProxyScreen>()->ResizeCamera();
    app.Step(3);
    const float share = app.Find("question")->Bounds().Size().y / app.stage.Root().Bounds().Size().y;
    EXPECT_GT(share, 0);
    for (const char* camera : {"CansCamera", "CameraCatapult"})
        EXPECT_FLOAT_EQ(app.Find(camera)->Get<WorldCamera>()->viewport.min.y, share) << camera;
}

TEST(Catapult, IsExplainedOnceAndAnsweredWithinAMission) {
    CatapultApp app;
    app.Play("english/english-funfair/1");
    app.SavePicture("catapult-first-time");
    app.Tap("onboarding.start");
    app.Pass(1);
    app.Pull({0.5f, 0.1f});
    app.Type(Key::Back);
    app.Pass(1);
    app.LetGo();
    app.Pass(0.5f);
    EXPECT_FALSE(app.Sees("catapult_ball")) << "nobody shoots behind a dialog";
    app.Tap("modal_button");
    app.Pass(1);
    for (const bool isRight : {true, false}) {
        EXPECT_FALSE(app.Sees("onboarding"));
        app.SavePicture("catapult-panels");
        const Ref<PlayItem> question = app.Question();
        app.Shoot(isRight);
        EXPECT_EQ(question->context->answerAction->is_correct, isRight);
        app.Step(10);
        app.SavePicture("catapult-panels-hit");
        if (!isRight) {
            app.Pass(2);
            EXPECT_EQ(app.Get<App::Mission::QuizSessionManager>()->shownQuestion, question)
                << "the right answer stays for the child to find";
        }
        app.AwaitQuestion();
        app.Pass(1);
    }
    app.Leave();
    EXPECT_TRUE(app.Stack().Cameras().empty());
}

}  // namespace
}  // namespace Kelmo::Catapult
