#include "testing/test_app.h"
#include "ui/scroll/scroll_rect_pro.h"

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

}  // namespace
}  // namespace Kelmo
