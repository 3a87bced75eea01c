#include "engine/animation/animator.h"
#include "mission/views/stack_stagger.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(StackStaggerTest, ItemsComeTwoSecondsApartAndTheViewFollows) {
    TestApp app;
    const Ref<Node> chat = app.OpenText(R"(
chat: size=600,500
    ScrollRectPro content=stack horizontal=false
    SmoothScrollerManager scrollRect=chat contentPanel=stack
    StackStagger smoothScroller=chat slotsSource=waiting slotsTarget=stack slotBubbleIntraItems=gap
    stack: anchors=top pivot=0.5,1
        Column
        SizeFitter height=Preferred
        gap:
            StackStaggerBubble
    waiting:
        first: minimum=-1,400
            StackStaggerItem
        second: minimum=-1,400
            StackStaggerItem
)");
    chat->Get<App::Mission::StackStagger>()->ApplyModel();
    app.Step(115);
    EXPECT_FALSE(app.Sees("first"));
    app.Step(120);
    EXPECT_TRUE(app.Sees("stack.first"));
    EXPECT_FALSE(app.Sees("second"));
    app.Step(120);
    EXPECT_NEAR(app.Find("stack.second")->Bounds().min.y, chat->Bounds().min.y, 1);
}

TEST(StackStaggerTest, AnAnimationShrinksTheSpringForTheSlotThatItNames) {
    TestApp app;
    app.stage.Shared<Animations>().Add("spring", "waiting:\n    go shrunk when=Shrink\n"
                                                 "shrunk:\n    call AnimateSlotBubbleBounceShrink \"first\"\n");
    const Ref<Node> chat = app.OpenText(R"(
chat: size=600,500
    Animator animation=spring
    StackStagger slotsSource=waiting slotBubbleBounce=gap
    gap: minimum=-1,200
        StackStaggerBubbleBounce
    waiting:
        first:
            StackStaggerItem
)");
    chat->Get<Animator>()->SetTrigger("Shrink");
    app.Step(30);
    EXPECT_EQ(app.Find("gap")->minimum.y, 0);
}

}  // namespace
}  // namespace Kelmo
