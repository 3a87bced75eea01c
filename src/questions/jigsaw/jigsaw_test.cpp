#include "questions/jigsaw/jigsaw_test.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/drawing/sprites.h"
#include "testing/ear.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

Json Jigsaw(int pieces, const char* picture = "scenes/moon") {
    return {{"question_type", "puzzle"}, {"display_type", "standard"}, {"question", "Waar is Kelmo geland?"},
            {"image_url", picture},      {"pieces_count", pieces}};
}

PuzzlePieces PiecesOf(QuestionApp& app) { return app.Find("game")->GetAllBelow<PuzzleItem>(); }

TEST(JigsawTest, IsCutIntoASquareWhosePiecesHaveTheShapesOfTheirPlaces) {
    QuestionApp app;
    for (const auto& [asked, cut] : {std::pair{-1, 4u}, {0, 4u}, {8, 4u}, {16, 16u}, {9, 9u}, {10, 9u}}) {
        app.Show(Jigsaw(asked));
        EXPECT_EQ(PiecesOf(app).size(), cut) << asked;
    }
    app.Show(Jigsaw(9, "scenes/safe"));
    EXPECT_EQ(PiecesOf(app).front()->node->Get<PuzzleQuad>()->picture, app.stage.Shared<Sprites>().Find("scenes/safe"));
    const Ref<Node> topMiddle = app.Find("quad_2_1");
    EXPECT_EQ(topMiddle->Get<PuzzleQuad>()->maskUv, (Rect{{0.333f, 0.666f}, {0.666f, 1}}));
    EXPECT_NEAR(topMiddle->Get<PuzzleQuad>()->pictureUv.min.x, (1 - 0.182) / 3, 1e-5);
    EXPECT_NEAR(topMiddle->position.x, 2.19, 0.01);
    EXPECT_NEAR(topMiddle->position.y, 266.1, 0.01);
    EXPECT_EQ(topMiddle->Get<PuzzleItem>()->SlaveSiblings.size(), 3u);
}

TEST(JigsawTest, IsScatteredInSightPutTogetherCentredAndShownOnEveryScreen) {
    for (const Vec2 canvas : {TestApp::phone, Vec2{1080, 2400}, TestApp::phoneOnItsSide, Vec2{3072, 1920}}) {
        QuestionApp app(canvas);
        for (const int count : {4, 9, 16}) {
            app.Show(Jigsaw(count));
            JigsawPlayer child(app);
            for (const Ref<PuzzleItem>& piece : PiecesOf(app)) EXPECT_TRUE(app.CanTap(*piece->node)) << canvas.x;
            if (count == 9) app.SavePicture(FormatText("jigsaw-{0}x{1}", canvas.x, canvas.y));
            child.Assemble();
            const Ref<Node> corner = app.Find("quad_0_0");
            EXPECT_EQ(app.Reports(), "right \"\"");
            child.Carry(*corner, {0, 0});  // too late
            app.Step(110);
            EXPECT_LT((corner->position - child.Home(*corner)).Length(), 1);
            if (count == 9 && canvas.y == 2400) app.SavePicture("jigsaw-done");
            EXPECT_FALSE(app.MayGoOn());
            app.Step(15);
            EXPECT_TRUE(app.MayGoOn());
        }
    }
}

TEST(JigsawTest, TheFinishedPictureStandsAboveTheCardWithAFact) {
    constexpr Vec2 card{300, 700};
    constexpr float margin = 0.134f;  // of a piece, which knobs reach into
    for (const Vec2 canvas : {TestApp::phone, Vec2{1920, 2560}, Vec2{3072, 1920}}) {
        QuestionApp app(canvas);
        app.Show(Jigsaw(9));
        JigsawPlayer(app).Assemble();
        app.Step(60);
        app.bus->Publish(MissionSignals::cmd_question_stand_above, card);
        app.Step(40);
        const Rect free = app.stage.Root().Bounds().Without({.bottom = card.y, .right = card.x});
        EXPECT_GE(app.Find("quad_0_0")->Bounds().PointAt({margin, margin}).y, free.min.y) << canvas.x;
        EXPECT_LE(app.Find("quad_2_2")->Bounds().PointAt({1 - margin, 1 - margin}).x, free.max.x) << canvas.x;
        if (canvas == TestApp::phone) app.SavePicture("jigsaw-above-card");
    }
}

TEST(JigsawTest, PiecesSnapToNeighboursAndMoveAsGroupsThatStayOnTheTable) {
    QuestionApp app({1080, 2400});
    const auto sounds = Make<Ear>(*app.bus, AudioSignals::cmd_Sfx_Play);
    app.Show(Jigsaw(4));
    JigsawPlayer child(app);
    Node &a = *app.Find("quad_0_0"), &b = *app.Find("quad_0_1"), &c = *app.Find("quad_1_0"), &d = *app.Find("quad_1_1");
    const auto group = [](Node& piece) { return piece.Get<PuzzleItem>()->groupId; };
    const Vec2 right = child.Home(b) - child.Home(a), up = child.Home(c) - child.Home(a);
    a.position = {-250, -600}, b.position = {300, -100}, c.position = {-250, 600}, d.position = {300, 500};
    app.Step();

    child.Carry(b, a.position + right + Vec2{91, 0});
    EXPECT_EQ(sounds->Last<std::string>(), "sfx://puzzle-game/drop-incorrect");
    EXPECT_EQ(group(b), 0);
    child.Carry(b, a.position + right + Vec2{89, 0});
    EXPECT_EQ(sounds->Last<std::string>(), "sfx://puzzle-game/drop-correct");
    EXPECT_LT((b.position - a.position - right).Length(), 0.1);
    EXPECT_EQ(b.scale, a.scale);

    child.Carry(b, {-300, -400});  // its neighbour would leave the table
    EXPECT_EQ(sounds->Last<std::string>(), "sfx://puzzle-game/drop-incorrect");
    EXPECT_LT((a.position - Vec2{-250, -400}).Length(), 0.1);

    child.Carry(d, c.position + right);
    const int dragged = group(d);
    EXPECT_NE(dragged, group(a));
    child.Carry(c, a.position + up + Vec2{30, 30});
    for (Node* piece : {&a, &b, &c, &d}) EXPECT_EQ(group(*piece), dragged);
}

TEST(JigsawTest, APieceJoinsAllThatItTouches) {
    QuestionApp app({1080, 2400});
    app.Show(Jigsaw(4));
    JigsawPlayer child(app);
    Node &a = *app.Find("quad_0_0"), &b = *app.Find("quad_0_1"), &c = *app.Find("quad_1_0"), &d = *app.Find("quad_1_1");
    const Vec2 right = child.Home(b) - child.Home(a), up = child.Home(c) - child.Home(a);
    a.position = {-200, -200}, b.position = {250, -700}, c.position = {-250, 700}, d.position = a.position + right + up;
    app.Step();
    child.Carry(b, a.position + right);
    child.Carry(c, a.position + up);
    const int joined = a.Get<PuzzleItem>()->groupId;
    for (Node* piece : {&b, &c, &d}) EXPECT_EQ(piece->Get<PuzzleItem>()->groupId, joined);
}

TEST(JigsawTest, TwoFingersZoomAndMoveNoPiece) {
    QuestionApp app;
    app.Show(Jigsaw(4));
    const JigsawPlayer child(app);
    const Ref<Node> piece = app.Find("quad_0_0"), zoomed = app.Find("zoomed");
    const Vec2 before = piece->position, first = piece->Bounds().Centre();
    const Rect whole = zoomed->Bounds();
    Pointers& fingers = app.stage.pointers;
    fingers.Press(0, first);
    fingers.Press(1, first + Vec2{100, 0});
    app.Step();
    fingers.Move(0, first - Vec2{500, 0});
    app.Step();
    EXPECT_NEAR(zoomed->scale.x, 1.5, 0.01);
    EXPECT_EQ(piece->position, before);
    fingers.Move(0, first + Vec2{90, 0});
    app.Step();
    EXPECT_LT((zoomed->Bounds().min - whole.min).Length(), 0.1);
}

TEST(JigsawTest, NeitherAnInterruptionNorALostPictureHoldsTheChild) {
    QuestionApp app;
    app.Show(Jigsaw(4));
    const auto interrupt = [screen = app.Find("puzzle_question_screen")] {
        screen->SetActive(false);
        screen->SetActive(true);
    };
    interrupt();
    JigsawPlayer(app).Assemble();
    interrupt();
    app.Until([&] { return !app.Reports().empty(); }, 130);

    app.Show(Jigsaw(4, ""));
    EXPECT_NE(app.Dump().find("The picture got lost"), std::string::npos);
    app.Tap("next");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

}  // namespace
}  // namespace Kelmo
