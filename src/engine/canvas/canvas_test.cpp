#include "engine/canvas/camera.h"
#include "engine/canvas/canvas.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

int resizes;

class CanvasSizeWatcher : public Component {
    DESCRIBED
    void OnResized() override { ++resizes; }
};
DESCRIBE(CanvasSizeWatcher)

TEST(Canvas, GrowsToTheShapeOfTheWindowAndNeverBelowItsReference) {
    TestApp app;
    Node& main = app.stage.Root().AddChild("main");
    main.anchors = {{0, 0}, {1, 1}};
    main.Add<CanvasSizeWatcher>();
    Node& overlay = app.stage.Root().AddChild("overlay");
    overlay.Add<Canvas>().inPixels = true;

    const struct { Vec2 window, reference, canvas; } cases[] = {
        {{540, 960}, {1080, 1920}, {1080, 1920}},
        {{540, 1200}, {1080, 1920}, {1080, 2400}},
        {{1200, 1920}, {1080, 1920}, {1200, 1920}},
        {{1280, 720}, {2560, 1440}, {2560, 1440}},
        {{1920, 1200}, {1920, 1920}, {3072, 1920}},
    };
    for (const auto& [window, reference, canvas] : cases) {
        resizes = 0;
        app.stage.screen.pixels = window;
        app.stage.screen.reference = reference;
        app.Step(2);
        EXPECT_EQ(main.rect.Size(), canvas);
        EXPECT_EQ(resizes, 1);
        EXPECT_EQ(overlay.rect.Size(), window);
        EXPECT_EQ(overlay.Bounds(), main.Bounds());
    }
}

TEST(Canvas, TheLastCameraWithABackgroundShowsIt) {
    TestApp app({4, 4});
    Node& canvas = app.stage.Root();
    canvas.AddChild("main").Add<Camera>().background = {0, 0, 1, 1};
    canvas.AddChild("animations").Add<Camera>();
    EXPECT_EQ(app.Picture().bytes[2], 255);
}

TEST(Screen, FindsPixelsOnTheStage) {
    const Screen screen{.pixels = {540, 1200}, .reference = {1080, 1920}, .hidden = {.top = 60}};
    EXPECT_EQ(screen.ToStage({0, 0}), (Vec2{-540, 1200})) << "the upper left corner";
    EXPECT_EQ(screen.ToPixel({-540, 1200}), (Vec2{0, 0}));
    EXPECT_EQ(screen.SafeArea(), (Rect{{0, 0}, {540, 1140}}));
}

}  // namespace
}  // namespace Kelmo
