/*
 * Runs the fun loader screen in a test app, stepping its time by hand. One test taps and counts
 * fireflies and checks that they stay within the screen; the other sends one firefly against an
 * edge at chosen speeds and checks its blink and its new speed.
 */
#include "testing/test_app.h"
#include "ui/fun_loader/fun_loader_screen.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct FunLoaderApp : TestApp {
    // Applying the model makes the first firefly, so each test starts with one.
    FunLoaderApp() { screen->Get<FunLoaderScreen>()->ApplyModel(Make<FunLoaderScreenModel>()); }
    std::vector<Ref<FunLoaderQ>> Fireflies() const { return screen->GetAllBelow<FunLoaderQ>(); }

    const Ref<Node> screen = Open("fun_loader_screen");
};

TEST(FunLoader, EachTapSendsOffAFireflyAndNoneLeavesTheScreen) {
    FunLoaderApp app;
    app.Step(45);
    const Ref<FunLoaderQ> first = app.Fireflies().at(0);
    // The breath is at its turning point here, where the scale is breathingMaxScale.
    EXPECT_NEAR(first->node->scale.x, 1.1, 0.001);
    app.SavePicture("fun-loader");

    app.screen->Get<FunLoaderScreen>()->OnClick();
    ASSERT_EQ(app.Fireflies().size(), 2u);
    for (const Ref<FunLoaderQ>& q : app.Fireflies()) {
        // No step has run since the tap, so the launched firefly is still at the middle and the
        // new one has taken over that position.
        EXPECT_EQ(q->node->StagePosition(), Vec3());
        // Holds only because the launch ends the breathing and sets the scale back to 1.
        EXPECT_EQ(q->node->scale, (Vec3{1, 1, 1}));
        EXPECT_NEAR(q->GetRigidbody2D().Velocity().Length(), 10, 0.001);
    }

    for (int i = 0; i < 10; ++i, app.Step(20)) app.Tap("fun_loader_screen");
    app.Step(300);
    app.SavePicture("fun-loader-tapped");
    // Two after the first tap, and one for each of the ten that follow.
    EXPECT_EQ(app.Fireflies().size(), 12u);
    for (const Ref<FunLoaderQ>& q : app.Fireflies())
        EXPECT_TRUE(app.screen->Bounds().Contains(q->node->StagePosition().Flat()));
}

TEST(FunLoader, AFireflyBlinksAndLeavesAnEdgeAtItsNewSpeed) {
    FunLoaderApp app;
    FunLoaderQ& q = *app.Fireflies().at(0);
    const Picture& pupil = *app.Find("pupil")->Get<Picture>();
    q.StopBreathingTween();
    // One pair for each branch of AddForce: 9 * 1.2 is 10.8, 12 is cut to 10, and 3 is raised to
    // 5.
    for (const auto& [before, after] : {std::pair{9.0f, 10.8f}, {12, 10}, {3, 5}}) {
        q.SetSpawnPosition({});
        q.GetRigidbody2D().SetVelocity({before, 0, 0});
        // A negative x means that the firefly has bounced off the edge.
        app.Until([&] { return q.GetRigidbody2D().Velocity().x < 0; }, 120);
        EXPECT_EQ(pupil.sprite->name, "loader/firefly-blink");
        // Long enough for both halves of the blink to end, so the eye is open and the height is
        // exactly 1 again.
        app.Step(26);
        EXPECT_NEAR(q.GetRigidbody2D().Velocity().x, -after, 0.01);
        EXPECT_EQ(pupil.sprite->name, "loader/firefly#eye-open");
        EXPECT_EQ(q.node->scale.y, 1);
    }
}

}  // namespace
}  // namespace Kelmo
