#include "engine/scene/space.h"

#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

testing::AssertionResult IsAt(Vec3 found, Vec3 expected) {
    if ((found - expected).Length() < 2e-3f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << found.x << ", " << found.y << ", " << found.z;
}

TEST(Space, QuaternionsTurnAsNodesDoAndSurviveTheWayThroughAngles) {
    EXPECT_TRUE(IsAt(Quaternion::FromEuler({0, 90, 0}) * way::forward, way::right));
    EXPECT_TRUE(IsAt(Quaternion::FromEuler({90, 0, 0}) * way::forward, way::down));
    EXPECT_TRUE(IsAt(Quaternion::FromEuler({0, -30, 0}).Euler(), {0, 330, 0}));
    for (const Vec3 angles : {Vec3{10, 200, 30}, {90, 40, 10}, {-90, 10, 70}, {89.99f, 5, 120}, {150, 0, 0}}) {
        const Quaternion turn = Quaternion::FromEuler(angles);
        EXPECT_TRUE(IsAt(turn * Vec3{1, 2, 3}, Transform::Of({}, angles, {1, 1, 1}) * Vec3{1, 2, 3}));
        EXPECT_LT(AngleBetween(Quaternion::FromEuler(turn.Euler()), turn), 0.01f) << angles.x;
    }
    const Quaternion left = Quaternion::FromEuler({0, 300, 0});
    EXPECT_TRUE(IsAt(Between(Quaternion(), left, 0.5f).Euler(), {0, 330, 0})) << "the short way";
    EXPECT_TRUE(IsAt(TurnedTowards({}, left, 10).Euler(), {0, 350, 0}));
    EXPECT_TRUE(IsAt(Quaternion::Looking(way::down) * way::forward, way::down)) << "along its own up";
}

TEST(Space, ProjectionsShowWhatLiesBeforeTheEye) {
    const Projection lens = Projection::OffCentre({{-2, -1}, {2, 1}}, 1, 10);
    EXPECT_TRUE(IsAt(lens * Vec3{2, 1, 1}, {1, 1, -1}));
    EXPECT_TRUE(IsAt(lens.Inverse() * Vec3{-1, 0, 1}, {-20, 0, 10}));
    EXPECT_TRUE(IsAt(Projection::OffCentre({{0, 0}, {2, 1}}, 1, 10) * Vec3{0, 1, 1}, {-1, 1, -1}));
    const auto shows = [&](Vec3 at) { return lens.Shows({at - Vec3{0.5f, 0.5f, 0.5f}, at + Vec3{0.5f, 0.5f, 0.5f}}); };
    for (const Vec3 seen : {Vec3{0, 0, 5}, {11, 0, 5}, {0, 0, 10.4f}}) EXPECT_TRUE(shows(seen));
    for (const Vec3 unseen : {Vec3{0, 0, -5}, {12, 0, 5}, {0, -7, 5}, {0, 0, 11}}) EXPECT_FALSE(shows(unseen));
}

TEST(Space, SmoothDampIsTheSameAtEveryFrameRate) {
    const auto after = [](int frames) {
        float now = 0, velocity = 0;
        for (int i = 0; i < frames; ++i) now = SmoothDamp(now, 10, velocity, 0.5f, 1.0f / frames);
        return now;
    };
    EXPECT_NEAR(after(10), after(120), 1e-3);
    EXPECT_NEAR(after(60), 9.08, 0.01);
}

TEST(Space, AWorldHasCoordinatesAndLayersOfItsOwn) {
    TestApp app;
    const Ref<Node> world = app.OpenText(R"(world: position=300,200 size=100 pivot=0 scale=2
    cart: position=1,0 depth=5 rotation=0,90,0 layer=Ground
        rider: depth=2
)");
    world->holdsWorld = true;
    app.Step();
    Node& rider = *world->Find("rider");
    EXPECT_TRUE(IsAt(rider.StagePosition(), {3, 0, 5}));
    EXPECT_TRUE(IsAt(rider.toStage.origin, {3, 0, 5}));
    EXPECT_EQ(rider.WorldNode(), world.Get());
    EXPECT_TRUE(LayerMask::Of({"Wall", "Ground"}).Has(rider.LayerInEffect()));

    rider.LookAt({3, 0, -4});
    EXPECT_TRUE(IsAt(rider.LocalRotation().Euler(), {0, 90, 0}));
    rider.MoveTo(*world);
    EXPECT_TRUE(IsAt(rider.LocalPosition(), {3, 0, 5}));
    EXPECT_TRUE(IsAt(rider.Forward(), way::back));
    EXPECT_EQ(rider.LayerInEffect(), Layer());
}

}  // namespace
}  // namespace Kelmo
