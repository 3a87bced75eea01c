#include "questions/dots/dots_screen.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

#include <set>

namespace Kelmo {
namespace {

using namespace App::Mission;

// The halves of the pairs are called "a0" and "b0", "a1" and "b1", and so on.
struct DotsApp : QuestionApp {
    explicit DotsApp(Vec2 canvas = phone, bool isNew = false) : QuestionApp(canvas) {
        Find("question_screens")->SetParent(*Find("navigation.world"));  // below the overlays, as in a mission
        if (!isNew) graph.Get<Preferences>()->Set("connect_the_dots_onboarding", std::string("done"));
    }

    void Ask(int count) {
        const char* const halves[][2] = {
            {"cow", "melk"}, {"hen", "ei"}, {"sheep", "wol"}, {"bee", "honing"}, {"whale", "niets te eten"}};
        Json pairs = Json::array();
        for (int i = 0; i < count; ++i)
            pairs.push_back({{"pair_id", i}, {"first_media", {{"image_url", std::string("animals/") + halves[i][0]}}},
                             {"second_media", {{"text", halves[i][1]}}}});
        Show({{"question_type", "memory"}, {"display_type", "connect_dots"}, {"question", "Wat geeft het dier ons?"},
              {"matching_pairs", pairs}});
        for (const Ref<ConnectTheDotsAnswer>& half : stage.Root().GetAllBelow<ConnectTheDotsAnswer>())
            half->node->name = FormatText("{0}{1}", half->IsLeft() ? "a" : "b", half->Model().pair_id);
    }

    std::string Pairs() {
        std::string text;
        for (const DotsBoard::Pair& pair : Find("board")->Get<DotsBoard>()->pairs)
            text += pair.left->node->name + pair.right->node->name + " ";
        return text;
    }

    std::vector<Ref<ConstrainedWire>> Wires() { return stage.Root().GetAllBelow<ConstrainedWire>(); }
    bool HasWire(const std::string& from, const std::string& to) {
        const auto isOn = [&](const Ref<ConstrainedWire>& wire, const WireSegment& end, const std::string& half) {
            const Vec2 place = wire->node->toStage * (end.positionCurrent * worldUnit);
            return Find(half + ".lineAnchor")->Bounds().Contains(place);
        };
        return std::ranges::any_of(Wires(), [&](const Ref<ConstrainedWire>& wire) {
            return isOn(wire, wire->Segments().front(), from) && isOn(wire, wire->Segments().back(), to);
        });
    }
};

TEST(ConnectTheDots, DragsAndTapsJoinOnlyAcrossTheBoard) {
    DotsApp app;
    app.Ask(4);
    app.Drag("a0", "a1");
    app.Drag("a0", "question");
    for (const char* tapped : {"a0", "a0", "b1", "b2"}) app.Tap(tapped);
    EXPECT_EQ(app.Pairs(), "");

    app.Tap("a0");
    app.Drag("b1", "a1");
    EXPECT_EQ(app.Pairs(), "a0b2 a1b1 ");
    app.Drag("a3", "b2");
    EXPECT_EQ(app.Pairs(), "a1b1 a3b2 ") << "an answer holds one wire";
    app.Step(130);
    EXPECT_EQ(app.Wires().size(), 2u) << "the others have fallen";
}

TEST(ConnectTheDots, WrongPairsGetOneMoreTry) {
    for (const bool isMended : {true, false}) {
        DotsApp app;
        app.Ask(3);
        app.Drag("a0", "b0");
        app.Drag("a1", "b2");
        app.Drag("a2", "b1");
        app.Drag("a1", "b1");
        app.Step(95);
        app.SavePicture("dots-checked");
        app.Step(90);
        EXPECT_EQ(app.Pairs(), "a0b0 ") << "nothing is joined during the check";
        EXPECT_EQ(app.Reports(), "");

        app.Drag("a1", "b0");
        app.Drag("a0", "b1");
        EXPECT_EQ(app.Pairs(), "a0b0 ") << "right ones stay";
        app.Drag("a1", isMended ? "b1" : "b2");
        app.Drag("a2", isMended ? "b2" : "b1");
        app.Step(180);
        app.SavePicture("dots-corrected");
        EXPECT_EQ(app.Reports(), isMended ? "right \"\"" : "wrong \"\"");
        EXPECT_TRUE(app.MayGoOn());
        for (const int pair : {0, 1, 2})
            EXPECT_TRUE(app.HasWire(FormatText("a{0}", pair), FormatText("b{0}", pair))) << "what was right is seen";
    }
}

TEST(ConnectTheDots, IsExplainedOnceAndFitsEveryDevice) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}, Vec2{1920, 2560}}) {
        DotsApp app(canvas, true);
        app.Ask(2);
        app.Step(60);
        app.SavePicture(FormatText("dots-first-time-{0}", canvas.x));
        app.TapText("OK");
        app.Step(100);
        EXPECT_FALSE(app.Sees("dots_first_time_modal"));

        app.Ask(5);
        for (int i = 0; i < 5; ++i) app.Drag(FormatText("a{0}", i), FormatText("b{0}", i));
        app.Step(100);
        app.SavePicture(FormatText("dots-{0}", canvas.x));
        app.Step(120);
        EXPECT_EQ(app.Reports(), "right \"\"");
    }
}

TEST(ConnectTheDots, WordsStayAsLargeAsEachOtherInATurnedWindow) {
    DotsApp app({1920, 3072});
    app.Ask(5);
    for (const Vec2 window : {Vec2{3072, 1920}, {1920, 3072}}) {
        app.stage.screen.pixels = window;
        app.Step(5);
        std::set<float> sizes;
        for (const char* const word : {"b0", "b1", "b2", "b3", "b4"})
            sizes.insert(app.Find(word)->Get<ConnectTheDotsAnswer>()->GetFontSize());
        EXPECT_EQ(sizes.size(), 1u) << window.x;
    }
}

TEST(ConnectTheDots, ThreePairsNeverAllStandOppositeEachOther) {
    DotsApp app;
    for (int times = 0; times < 30; ++times) {
        app.Ask(3);
        bool isStraight = true;
        for (int i = 0; i < 3; ++i)
            isStraight &=
                app.Find(FormatText("a{0}", i))->Bounds().min.y == app.Find(FormatText("b{0}", i))->Bounds().min.y;
        EXPECT_FALSE(isStraight);
    }
}

TEST(ConnectTheDots, AWireSagsUnlessItIsTaut) {
    TestApp app;
    const Ref<Node> pins = app.OpenText("pins:\n    start:\n    end: position=150,0\n    wire: wire");
    ConstrainedWire& wire = *pins->GetBelow<ConstrainedWire>();
    wire.CreateNewWire(pins->Find("start"));
    wire.PinEnd(pins->Find("end"));
    app.Step(200);
    EXPECT_LT(wire.Segments()[7].positionCurrent.y, -0.8f);

    pins->Find("end")->position.x = 600;
    app.Step(200);
    EXPECT_GT(wire.Segments()[7].positionCurrent.y, -0.2f);
    EXPECT_EQ(wire.Segments().back().positionCurrent, (Vec2{6, 0}));
}

}  // namespace
}  // namespace Kelmo
