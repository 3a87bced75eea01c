#include "engine/world/line_renderer.h"
#include "minigames/catapult/effects/bodies.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Catapult::Effects {
namespace {

TEST(CatapultEffects, ARopeHoldsABalloonFloatsAndOnlyTheBallSplashes) {
    TestApp app;
    app.OpenText(R"(fair: anchors=fill
    World
    Physics
    rope:
        LineRenderer
        DrawPhysicalRope
        hook: place=0,5,0
            Rigidbody isKinematic=true
        knot: place=0,4,0
            Rigidbody
        end: place=0,3,0
            Rigidbody
    balloon: place=10,2,0
        Rigidbody
        SphereCollider
        Balloonscript
    puddle: place=20,0,0
        BoxCollider size=6,1,6 isTrigger=true
        Puddlesplash Splashparticles=splash
    splash: place=0,0.5,0 active=false
    leaf: place=19,1.2,0
        Rigidbody
        SphereCollider
    ball: place=21,6,2 tag=Projectile
        Rigidbody
        SphereCollider
        StoreAndReset
)");
    app.Step(40);
    EXPECT_FALSE(app.Sees("splash"));
    app.Step(40);
    EXPECT_LT((app.Find("splash")->LocalPosition() - Vec3{21, 0.5f, 2}).Length(), 0.01);
    EXPECT_NEAR(app.Find("balloon")->position.y, 2, 0.3);

    const Ref<Node> rope = app.Find("rope");
    EXPECT_EQ(rope->GetAllBelow<CapsuleCollider>().size(), 2u);
    EXPECT_GT(rope->Get<LineRenderer>()->points.at(2).y, 1);

    app.Find("ball")->Get<StoreAndReset>()->ResetObject();
    EXPECT_EQ(app.Find("ball")->position.y, 6);
}

}  // namespace
}  // namespace Kelmo::Catapult::Effects
