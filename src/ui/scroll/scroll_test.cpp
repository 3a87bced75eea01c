#include "testing/test_app.h"
#include "ui/scroll/fillable_scroll_content.h"
#include "ui/scroll/scroll_cards.h"
#include "ui/scroll/scroll_snapper.h"
#include "ui/scroll/smooth_scroller.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// A view of 1000 units onto a list of 3000, which lies at its upper end.
struct ScrollTest : testing::Test {
    ScrollTest() {
        app.OpenText("list: size=800,1000\n"
                     "    ScrollRectPro content=items horizontal=false scrollSensitivity=100 verticalScrollbar=bar "
                     "verticalScrollbarVisibility=AutoHide\n"
                     "    RectMask\n"
                     "    Graphic\n"
                     "    items: anchors=top pivot=0.5,1 size=0,3000\n"
                     "    bar: anchors=right pivot=1,0.5 size=40,0\n"
                     "        Scrollbar handle=handle\n"
                     "        Graphic\n"
                     "        handle: anchors=fill\n"
                     "            Graphic\n");
        scroll = app.Find("list")->Get<ScrollRectPro>();
        items = app.Find("items");
    }
    void MoveFinger(float by) {
        app.finger.y += by;
        app.stage.pointers.Move(0, app.finger);
        app.Step();
    }
    float Settled() {
        app.Step(600);
        return items->position.y;
    }

    TestApp app;
    Ref<ScrollRectPro> scroll;
    Ref<Node> items;
};

TEST_F(ScrollTest, FliesOnWithTheMeanSpeedOfTheLastFiveFrames) {
    std::string told;
    scroll->onDraggingEvent.Add(*scroll, [&](bool on) { told += on ? "drags " : "rests "; });
    app.Press("list");
    for (const float way : {500, 10, 20, 30, 40, 50}) MoveFinger(way);
    EXPECT_FLOAT_EQ(items->position.y, 650);
    EXPECT_NEAR(scroll->velocity.y, 1800, 1);
    app.Release();
    EXPECT_EQ(told, "drags rests ");
    EXPECT_GT(Settled(), 1400) << "1800 units a second, of which 0.135 are left after each second, lead 900 further";
    EXPECT_LT(items->position.y, 1600);
    EXPECT_EQ(scroll->velocity.y, 0);
}

TEST_F(ScrollTest, ComesToRestAtTheSamePlaceHoweverLongFramesTake) {
    for (const auto& [frameRate, start] : {std::pair(60, 0.0f), {15, 0.0f}, {2, 0.0f}, {60, -0.001f}}) {
        app.frameRate = frameRate;
        items->position.y = start;
        scroll->velocity = {0, 60};
        EXPECT_NEAR(Settled(), 30, 0.1f) << frameRate << " frames a second from " << start;
    }
}

TEST_F(ScrollTest, GivesWayBeyondItsEdgesAndSpringsBack) {
    app.Press("list");
    MoveFinger(-400);
    EXPECT_NEAR(items->position.y, -180, 1) << "a rubber band";
    app.Release();
    app.Step(10);
    EXPECT_LT(items->position.y, -1);
    EXPECT_NEAR(Settled(), 0, 0.001f);

    scroll->movementType = MovementType::Clamped;
    app.Press("list");
    MoveFinger(-400);
    EXPECT_EQ(items->position.y, 0);
    app.Release();
    scroll->SetVerticalNormalizedPosition(0);
    items->size.y = 1500;
    EXPECT_EQ(Settled(), 500) << "a list that has become shorter fills the view";

    scroll->movementType = MovementType::Unrestricted;
    app.Press("list");
    MoveFinger(-700);
    app.Step(5);
    app.Release();
    EXPECT_EQ(Settled(), -200);
}

TEST_F(ScrollTest, FrozenItStillFollowsTheWheelAndCode) {
    scroll->scrollingEnabled = false;
    app.Press("list");
    MoveFinger(300);
    app.Release();
    EXPECT_EQ(Settled(), 0);
    app.stage.pointers.Scroll(0, {}, {0, -2});
    app.Step();
    EXPECT_EQ(items->position.y, 200);
    scroll->SetVerticalNormalizedPosition(0.25f);
    EXPECT_EQ(items->position.y, 1500);
    EXPECT_EQ(scroll->VerticalPosition(), 1500);
}

TEST_F(ScrollTest, FollowsOnlyTheFingerThatCameDownOnIt) {
    app.stage.pointers.multiTouch = true;
    app.stage.pointers.Press(1, {900, 900});
    app.Press("list");
    app.stage.pointers.Move(1, {900, 500});
    MoveFinger(100);
    EXPECT_EQ(items->position.y, 100);
    app.Release();
    EXPECT_FALSE(scroll->Dragging());
    app.stage.pointers.Release(1, {900, 500});
}

TEST_F(ScrollTest, TellsWhereItIs) {
    EXPECT_EQ(scroll->VerticalNormalizedPosition(), 1);
    EXPECT_EQ(scroll->HorizontalNormalizedPosition(), 0) << "nothing is hidden there";
    Vec2 told;
    scroll->onValueChanged.Add(*scroll, [&](Vec2 position) { told = position; });
    scroll->SetVerticalNormalizedPosition(0.5f);
    app.Step();
    EXPECT_EQ(told.y, 0.5f);

    scroll->velocity = {0, 300};
    scroll->SetVerticalNormalizedPosition(0.500001f);
    EXPECT_EQ(scroll->velocity.y, 300) << "too near to count";
    scroll->StopMovement();
}

TEST_F(ScrollTest, ScrollbarsShowAndMoveTheContentWhileThereIsMoreOfIt) {
    const Ref<Node> handle = app.Find("handle");
    EXPECT_NEAR(handle->rect.Size().y, 1000 / 3.0f, 0.1f);
    app.Press("handle");
    MoveFinger(-1000.0f / 3);
    app.Release();
    EXPECT_NEAR(items->position.y, 1000, 0.1f);
    items->size.y = 900;
    app.Step(2);
    EXPECT_FALSE(app.Find("list")->Find("bar")->IsActive());
}

// ---- scrolling by itself ----

struct SmoothScrollerTest : ScrollTest {
    SmoothScrollerTest() {
        scroller = scroll->node->Add<SmoothScrollerManager>();
        scroller->scrollRect = scroll;
        scroller->contentPanel = items;
        scroller->checkForScrollCapability = true;
        items->AddChild("answer").position = {0, 500};
        app.Step();
    }
    void Touch() {
        app.Press("list");
        app.Release();
    }

    Ref<SmoothScrollerManager> scroller;
};

TEST_F(SmoothScrollerTest, GoesToTheEndUnlessAFingerStopsIt) {
    scroller->SetNewTargetRect(items);
    Touch();
    app.Step(58);
    EXPECT_NEAR(items->position.y, 2000, 1) << "touches count only once it moves";

    scroller->Reset();
    scroller->SetNewTargetRect(items);
    app.Step(30);
    Touch();
    const float stopped = items->position.y;
    EXPECT_GT(stopped, 100);
    app.Step(60);
    EXPECT_NEAR(items->position.y, stopped, 1);

    scroller->Reset();
    items->size.y = 500;
    scroller->SetNewTargetRect(items);
    app.Step(60);
    EXPECT_EQ(items->position.y, 0) << "there is no more than can be seen";
    EXPECT_FALSE(scroll->vertical);
}

TEST_F(SmoothScrollerTest, BringsAPlaceToTheMiddleAndGivesTheViewBack) {
    const Ref<Node> answer = items->Find("answer");
    scroller->ScrollTo(answer, 0, 0);
    EXPECT_EQ(items->position.y, 500);
    EXPECT_TRUE(scroll->scrollingEnabled);

    scroller->Reset();
    scroller->ScrollTo(answer, 0, 1);
    app.Step(45);
    EXPECT_NEAR(items->position.y, 500, 1);
    EXPECT_FALSE(scroll->scrollingEnabled);
    app.Step(30);
    EXPECT_TRUE(scroll->scrollingEnabled);

    scroller->ScrollTo(answer, 0, 1);
    scroller->SetNewTargetRect(answer);
    EXPECT_TRUE(scroll->scrollingEnabled) << "nobody else would unlock it";
}

TEST_F(ScrollTest, SnapsToWhatIsOutOfSight) {
    using App::UI::ScrollSnapper;
    Node& far = items->AddChild("far");
    far.anchors = {{0.5f, 1}, {0.5f, 1}};
    far.size = {100, 200};
    far.position = {0, -1600};
    EXPECT_EQ(ScrollSnapper::GetYOffsetOfContent(*scroll, *items, far, 50), 750);
    ScrollSnapper::SnapToVertical(*scroll, *items, far, 50);
    EXPECT_EQ(items->position.y, 750);
    far.position = {0, -300};
    EXPECT_EQ(ScrollSnapper::GetYOffsetOfContent(*scroll, *items, far, 50), 150);
}

TEST(FillableScrollContentTest, LeavesNoRoomBelowAShortContent) {
    for (const auto& [text, filler] : {std::pair(300, 660), {1200, 0}}) {
        TestApp app;
        app.OpenText("view: size=800,1000\n"
                     "    ScrollRectPro content=items\n"
                     "    FillableScrollContent scrollRect=view layoutGroup=items fillableElement=filler framesWait=2\n"
                     "    items: anchors=top pivot=0.5,1\n"
                     "        Column spacing=20\n"
                     "        SizeFitter height=Preferred\n"
                     "        text: height=" + std::to_string(text) + "\n"
                     "        filler: height=10\n");
        int calls = 0;
        app.Find("view")->Get<FillableScrollContent>()->AdjustContent([&] { ++calls; });
        app.Step(4);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(app.Find("filler")->rect.Size().y, filler);
    }
}

TEST(ScrollCardsTest, StandLikeAHandOfCards) {
    TestApp app;
    app.assets.Add("fan", R"({"class": "ScrollCardAnimation", "angleRange": 60, "transitionOutScale": 0.8})");
    app.OpenText("hand: size=1000,600\n"
                 "    ScrollRectPro content=cards vertical=false\n"
                 "    ScrollChildAnimator scrollAnimation=fan\n"
                 "    cards: size=2000,600\n"
                 "        left: position=-1000,0 size=200,300\n"
                 "            face: size=200,300\n"
                 "        middle: size=200,300\n"
                 "            face: size=200,300\n");
    app.Step(2);
    const Ref<Node> left = app.Find("left"), middle = app.Find("middle");
    EXPECT_NEAR(middle->Find("face")->rotation.z, 0, 0.01f);
    EXPECT_NEAR(middle->scale.x, 1, 0.001f);
    EXPECT_NEAR(left->Find("face")->rotation.z, 30, 0.01f);
    EXPECT_NEAR(left->scale.x, 0.9f, 0.001f);
    EXPECT_LT(left->Find("face")->position.y, -200) << "further down the wheel";
}

struct FadingEdgeTest : testing::Test {
    float LightAt(float belowEdge) {  // of the view, as a share of full white
        const Bitmap picture = app.Picture();
        const float scale = static_cast<float>(picture.height) / app.stage.Root().rect.Size().y;
        const int fromTop = static_cast<int>((app.stage.Root().rect.Size().y / 2 - 500 + belowEdge) * scale);
        return *picture.At(picture.width / 2, fromTop) / 255.0f;
    }

    TestApp app;
};

TEST_F(FadingEdgeTest, WhatLeavesTheViewAtTheTopFadesAway) {
    app.OpenText("view: size=800,1000\n"
                 "    ScrollRectPro content=tile horizontal=false\n"
                 "    RectMask\n"
                 "    FadingEdge height=100\n"
                 "    tile: anchors=Top pivot=0.5,1 size=800,2000\n"
                 "        Picture color=TonesWHITE\n");
    EXPECT_EQ(LightAt(5), 1) << "nothing has left it yet";

    app.Find("view")->Get<ScrollRectPro>()->SetVerticalNormalizedPosition(0.5f);
    app.Step();
    EXPECT_NEAR(LightAt(50), 0.5f, 0.05f);
    EXPECT_NEAR(LightAt(25), 0.25f, 0.05f);
    EXPECT_EQ(LightAt(110), 1);
}

TEST_F(FadingEdgeTest, AFaceAboveThePageStaysWhenOnlyRoundingHasMovedIt) {
    app.OpenText("view: size=800,1000\n"
                 "    ScrollRectPro content=page horizontal=false\n"
                 "    FadingEdge\n"
                 "    page: anchors=Top pivot=0.5,1 size=800,2000 position=0,0.01\n"
                 "        face: anchors=Top pivot=0.5,0 size=200,200\n"
                 "            Picture color=TonesWHITE\n");
    app.Step();
    EXPECT_EQ(LightAt(-100), 1);
}

}  // namespace
}  // namespace Kelmo
