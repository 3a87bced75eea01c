#include "engine/canvas/groups.h"
#include "engine/drawing/graphic.h"
#include "engine/drawing/painter.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

int timesClipped;

class Square : public Graphic {
    DESCRIBED
    void Draw(Painter& painter) override {
        const Rect& box = node->rect;
        const Vertex corners[] = {{box.min, {}, color}, {{box.min.x, box.max.y}, {}, color}, {box.max, {}, color}};
        painter.Triangles(node->toStage, corners);
    }
    void OnClipped() override { ++timesClipped; }
};
DESCRIBE(Square, extends<Graphic>())

class CanvasGroups : public testing::Test {
protected:
    const Painter::Frame& Paint() {
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return painter.frame;
    }

    TestApp app;
    Painter painter;
};

TEST_F(CanvasGroups, HoldForAllBelow) {
    const Ref<Node> outer = app.OpenText(R"(
outer: anchors=fill
    Square
    CanvasGroup alpha=0.5
    inner: anchors=fill
        CanvasGroup alpha=0.5
        Square
)");
    const auto& points = Paint().points;
    EXPECT_EQ(points.front().color.a, 128) << "whatever the order of components";
    EXPECT_EQ(points.back().color.a, 64);

    const Ref<Node> inner = outer->Find("inner");
    EXPECT_TRUE(IsInteractable(*inner));
    outer->Get<CanvasGroup>()->interactable = false;
    EXPECT_FALSE(IsInteractable(*inner));

    EXPECT_EQ(app.stage.TopmostAt({}), inner);
    inner->Get<CanvasGroup>()->blocksTouches = false;
    EXPECT_EQ(app.stage.TopmostAt({}), outer);
}

TEST_F(CanvasGroups, MasksCutOffDrawingAndTouches) {
    timesClipped = 0;
    const Ref<Node> view = app.OpenText(R"(
view: size=200,200
    RectMask padding=0,0,60,0
    tile: size=100,100 position=100,0
        Square
)");
    const Ref<Node> tile = view->Find("tile");
    EXPECT_EQ(app.stage.TopmostAt({45, 0}), nullptr);
    EXPECT_EQ(app.stage.TopmostAt({55, 0}), nullptr) << "within the padding";
    EXPECT_TRUE(tile->IsClippedAway());
    EXPECT_EQ(timesClipped, 1);
    EXPECT_TRUE(Paint().points.empty());

    view->Get<RectMask>()->padding = {};
    app.Step(2);
    EXPECT_EQ(app.stage.TopmostAt({55, 0}), tile);
    EXPECT_FALSE(tile->IsClippedAway());
    EXPECT_EQ(timesClipped, 2);
    for (const Painter::Point& point : Paint().points) EXPECT_LE(point.pixel.x, 640);
}

}  // namespace
}  // namespace Kelmo
