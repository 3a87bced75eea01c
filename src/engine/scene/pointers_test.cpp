#include "engine/scene/pointers.h"
#include "engine/drawing/graphic.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string heard;

class Hearer : public Component {
protected:
    void Hear(const char* event) { heard += (heard.empty() ? "" : ", ") + node->name + " " + event; }
};

class ButtonHearer : public Hearer, public PressHandler, public ClickHandler {
    DESCRIBED
public:
    void OnPointerDown(Pointer&) override { Hear("down"); }
    void OnPointerUp(Pointer&) override { Hear("up"); }
    void OnClick(Pointer&) override { Hear("click"); }
};
DESCRIBE(ButtonHearer)

class DragHearer : public Hearer, public DragHandler, public ScrollHandler {
    DESCRIBED
public:
    void OnPotentialDrag(Pointer&) override { Hear("potential"); }
    void OnBeginDrag(Pointer&) override { Hear("begin"); }
    void OnDrag(Pointer&) override { Hear("drag"); }
    void OnEndDrag(Pointer&) override { Hear("end"); }
    void OnScroll(Pointer&) override { Hear("scroll"); }
};
DESCRIBE(DragHearer)

class DropHearer : public Hearer, public DropHandler, public HoverHandler {
    DESCRIBED
public:
    void OnDrop(Pointer& pointer) override { Hear(("drop of " + pointer.dragged->name).c_str()); }
    void OnPointerEnter(Pointer&) override { Hear("enter"); }
    void OnPointerExit(Pointer&) override { Hear("exit"); }
};
DESCRIBE(DropHearer)

// Takes over a press that slides onto it, as the keys of a keyboard do.
class KeyHearer : public ButtonHearer, public HoverHandler {
    DESCRIBED
public:
    void OnPointerEnter(Pointer& pointer) override {
        if (!pointer.mayClick || !pointer.pressed || pointer.pressed == Ref<Node>(*node)) return;
        pointer.pressed = *node;
        OnPointerDown(pointer);
    }
};
DESCRIBE(KeyHearer)

class PointerEvents : public testing::Test {
protected:
    PointerEvents() {
        heard.clear();
        app.OpenText(R"(
list: size=400,400
    Graphic
    DragHearer
    one: size=100,100 position=-100,0
        ButtonHearer
        label: anchors=fill
            Graphic
    two: size=100,100 position=100,0
        ButtonHearer
        Graphic
    hole: size=400,100 position=0,150
        Graphic
        DropHearer
)");
    }
    std::string Take() {
        app.Step();
        return std::exchange(heard, {});
    }
    Pointers& Touch() { return app.stage.pointers; }

    TestApp app;
};

TEST_F(PointerEvents, AClickIsPressedAndReleasedOnTheSameButton) {
    Touch().Press(0, {-100, 0});
    Touch().Release(0, {-90, 5});
    EXPECT_EQ(Take(), "one down, list potential, one up, one click") << "through its label";
    Touch().Press(0, {-100, 0});
    Touch().Release(0, {100, 0});
    EXPECT_EQ(Take(), "one down, list potential, one up");
}

TEST_F(PointerEvents, ADragTakesThePressAndDropsBeforeItEnds) {
    Touch().Press(0, {-100, 0});
    Touch().Move(0, {-100, 10});
    EXPECT_EQ(Take(), "one down, list potential");
    Touch().Move(0, {-100, 80});
    Touch().Move(0, {-100, 120});
    EXPECT_EQ(Take(), "list begin, one up, list drag, hole enter, list drag");
    Touch().Release(0, {-100, 120});
    EXPECT_EQ(Take(), "hole drop of list, list end, hole exit");
}

TEST_F(PointerEvents, OnlyOneFingerCountsUnlessAScreenWantsMore) {
    Touch().Press(0, {-100, 0});
    Touch().Press(1, {100, 0});
    EXPECT_EQ(Take(), "one down, list potential");
    EXPECT_TRUE(Touch().First().wentDown);
    Touch().Release(1, {100, 0});
    Touch().Release(0, {-100, 0});
    EXPECT_EQ(Take(), "one up, one click");
    EXPECT_FALSE(Touch().First().isDown);

    Touch().multiTouch = true;
    Touch().Press(0, {-100, 0});
    Touch().Press(1, {100, 0});
    Touch().Release(1, {100, 0});
    EXPECT_EQ(Take(), "one down, list potential, two down, list potential, two up, two click");
}

TEST_F(PointerEvents, NoFingerStaysDownForGood) {
    Touch().multiTouch = true;
    Touch().Press(0, {-100, 0});
    Touch().Press(1, {100, 0});
    Take();
    Touch().multiTouch = false;
    Touch().Release(0, {-100, 0});
    Touch().Release(1, {100, 0});
    EXPECT_EQ(Take(), "one up, one click, two up, two click");

    Touch().Press(0, {-100, 0});
    Take();
    app.stage.PauseApp(true);
    EXPECT_EQ(Take(), "one up");
    Touch().Release(0, {-100, 0});
    EXPECT_EQ(Take(), "");
}

TEST_F(PointerEvents, ALockLetsNothingBegin) {
    Touch().Press(0, {-100, 0});
    Take();
    {
        const Pointers::Lock lock(Touch()), another(Touch());
        Touch().Release(0, {-100, 0});
        EXPECT_EQ(Take(), "one up") << "but no click";
        Touch().Press(0, {-100, 0});
        Touch().Scroll(0, {-100, 0}, {0, 1});
        EXPECT_EQ(Take(), "");
    }
    Touch().Release(0, {-100, 0});
    Touch().Scroll(0, {-100, 0}, {0, 1});
    EXPECT_EQ(Take(), "list scroll");
}

TEST_F(PointerEvents, APressCanBeHandedOver) {
    app.OpenText(R"(
keys: anchors=fill
    a: size=100,100 position=-100,0
        KeyHearer
        Graphic
    b: size=100,100 position=100,0
        KeyHearer
        Graphic
)");
    Touch().Press(0, {-100, 0});
    Touch().Move(0, {100, 0});
    Touch().Release(0, {100, 0});
    EXPECT_EQ(Take(), "a down, b down, b up, b click");
}

TEST_F(PointerEvents, DestroyedNodesHearNothing) {
    Touch().Press(0, {-100, 0});
    Take();
    app.stage.Root().Find("one")->DestroyNow();
    Touch().Release(0, {-100, 0});
    EXPECT_EQ(Take(), "");
}

}  // namespace
}  // namespace Kelmo
