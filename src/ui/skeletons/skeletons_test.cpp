/*
 * Runs the skeleton components inside a test app and checks what they do to nodes, particles,
 * sounds and errors. Most tests open a WalkerApp with the components they need, play one of its
 * animations, step some frames and compare with numbers worked out from the JSON at the top. The
 * others open templates of the app. Time is counted in frames, 60 to the second.
 */
#include "core/audio/audio_signals.h"
#include "testing/ear.h"
#include "testing/test_app.h"
#include "ui/skeletons/bone_followers.h"
#include "ui/skeletons/skeleton_root_motion_animator.h"
#include "ui/skeletons/skeleton_triggers.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Walk moves the root by 300 in a second and Step by 50, while Sneeze leaves the root alone, turns
// the nose by 30 and fires both of its events at 0.2 seconds.
constexpr const char* walker = R"({"format": 1, "bounds": [0, 0, 1, 1], "slots": [],
    "bones": [{"name": "root", "x": 0, "y": 0}, {"name": "nose", "parent": "root", "x": 40, "y": 90}],
    "skins": [{"name": "default", "attachments": {}}],
    "events": {"sneeze": {}, "sfx://achoo": {"audio": "unused"}},
    "animations": {
        "Walk": {"length": 1, "bones": {"root": {"translate": [[0, [0, 0]], [1, [300, 0]]]}}},
        "Step": {"length": 1, "bones": {"root": {"translate": [[0, [0, 0]], [1, [50, 0]]]}}},
        "Sneeze": {"length": 1, "bones": {"nose": {"rotate": [[0, [30]]]}},
                   "events": [[0.2, "sneeze"], [0.2, "sfx://achoo"]]}}})";

// A node named walker with a graphic, on which the given lines hang further components or child
// nodes; they need the indentation of the template.
struct WalkerApp : TestApp {
    explicit WalkerApp(const std::string& parts) {
        stage.Shared<Animations>().Add("walker", "Rest:\nWalk: loops=true\nStep:\nSneeze: loops=true\n"
                                                 "    SlowInTheMiddle");
        node = OpenText("walker:\n    SkeletonGraphic\n" + parts);
        graphic = node->Get<SkeletonGraphic>();
        // The skeleton can only be given once the template is open, so components may already
        // exist before there are any bones.
        graphic->asset = stage.Shared<Skeletons>().Build("walker", Sprites::Blank(), "", walker);
        graphic->Initialize();
    }

    Ref<Node> node;
    Ref<SkeletonGraphic> graphic;
};

TEST(Skeletons, RootMotionMovesTheNodeInPlaceOfTheBone) {
    WalkerApp app("    SkeletonAnimator\n    Animator animation=walker\n    SkeletonRootMotionAnimator");
    Animator& animator = *app.node->Get<Animator>();
    const auto wayIn = [&](int frames) {
        const float before = app.node->position.x;
        app.Step(frames);
        return app.node->position.x - before;
    };
    animator.Play("Walk");
    // Seven frames at 300 a second make 7 / 60 * 300 = 35. Twenty such stretches last 140 frames,
    // so the loop wraps twice on the way.
    for (int i = 0; i < 20; ++i) EXPECT_NEAR(wayIn(7), 35, 0.1) << "also where the loop wraps";
    // The nose keeps its own offset from the root, which shows that the root's x was taken out of
    // the pose.
    EXPECT_EQ(app.graphic->FindBone("nose")->toSkeleton.origin.x, 40);

    app.graphic->Posed()->scale.x = -1;
    app.node->scale.x = 2;
    bool isOver = false;
    animator.Play("Step", [&] { isOver = true; });
    // Half of Step is 25, and the scales of -1 and 2 make that -50.
    EXPECT_NEAR(wayIn(30), -50, 0.1);
    EXPECT_FALSE(isOver) << "the state lasts as long as the animation";
    // Only the other half of the way is left, however many frames run past the end.
    EXPECT_NEAR(wayIn(90), -50, 0.1);
    EXPECT_TRUE(isOver);
    animator.Play("Sneeze");
    // Sneeze has no curve for the root, so the node must not move at all.
    EXPECT_EQ(wayIn(30), 0);
}

TEST(Skeletons, AStateSlowsDownInTheMiddleOfItsFirstRound) {
    WalkerApp app("    SkeletonAnimator\n    Animator animation=walker");
    Animator& animator = *app.node->Get<Animator>();
    animator.Play("Sneeze");
    // The speeds follow from a middle of 0.5: at 0.45 it is 0.05 * 7 + 0.01 = 0.36, at 0.5 only
    // 0.01 is left, and 1.5 is the same point in the second round, where full speed is due.
    for (const auto& [time, speed] : {std::pair{0.3f, 1.0f}, {0.45f, 0.36f}, {0.5f, 0.01f}, {1.1f, 1}, {1.5f, 1}}) {
        animator.Update(time - static_cast<float>(app.graphic->Current()->Seconds()));
        app.Step();
        // At full speed one frame adds 1 / 60 of a second, so the gain times 60 is the speed.
        EXPECT_NEAR((app.graphic->Current()->Seconds() - time) * 60, speed, 0.005) << time;
    }
}

TEST(Skeletons, BeginInTheirDefaultAnimationAndCanBeReadAnew) {
    TestApp app;
    app.stage.Shared<Animations>().Add("eye", "1:\n5:");
    app.templates.Add("eye", R"(eye:
    SkeletonGraphic asset=reel-eye
    SkeletonAnimator
    Animator animation=eye
    SkeletonAnimatorDefaulterV3 animator=eye AnimationDefault=5
    RuntimeSkeletonLoader skeletonGraphic=eye atlas=skeletons/Guide atlasJson=Guide.atlas skeletonJson=Guide.json)");
    SkeletonGraphic& graphic = *app.templates.Instantiate("eye", app.stage.Root())->Get<SkeletonGraphic>();
    // No frame has been stepped here; the state must already be in place once the template is
    // instantiated.
    EXPECT_EQ(graphic.Current()->name, "5");
    app.Type("a");
    EXPECT_TRUE(graphic.HasAnimation("Taunt"));
}

TEST(Skeletons, EventsSetOffParticlesAndSounds) {
    WalkerApp app(R"(    SkeletonTriggerParticles skeletonGraphic=walker events=sneeze:spray:12:nose
    SkeletonTriggerSounds skeletonGraphic=walker
    spray:
        ParticleSystem staysOnStage=true speed=0)");
    const auto sounds = Make<Ear>(*app.bus, AudioSignals::cmd_Sfx_Play);
    // The graphic got its skeleton after the template was opened, so the events have to be
    // registered anew to find the nose.
    app.node->Get<SkeletonTriggerParticles>()->RegisterEvents();
    app.graphic->SetAnimation("Sneeze");
    // Fifteen frames are 0.25 seconds, just past the events at 0.2.
    app.Step(15);
    const Node& spray = *app.Find("spray");
    ASSERT_EQ(spray.Get<ParticleSystem>()->particles.size(), 12u);
    // With a speed of 0 the particles stay where they were emitted: at the nose, 40 and 90 from
    // the root.
    EXPECT_EQ(spray.Get<ParticleSystem>()->particles[0].position, (Vec2{40, 90}));
    EXPECT_NEAR(spray.rotation.z, 30, 0.01);
    EXPECT_EQ(sounds->Last<std::string>(), "sfx://achoo");
}

TEST(Skeletons, FollowersTakeTheTurnOfTheirBone) {
    WalkerApp app(R"(    hat:
        KelmoBoneFollower boneName=nose angleOverride=0,0,90
    near:
        KelmoBoneRotationFollower skeletonRenderer=walker boneName=nose targetAngleOffset=5
    holder:
        far:
            KelmoBoneRotationFollower skeletonRenderer=walker boneName=nose targetAxis=Y targetAngleOffset=5)");
    app.graphic->SetAnimation("Sneeze");
    app.Step(2);
    EXPECT_EQ(app.Find("hat")->position, (Vec2{40, 90}));
    // The bone stands at 30. The hat adds its 90; near is a direct child of the walker, so its
    // offset of 5 doesn't count; far has a parent between and turns about y by 30 + 5.
    for (const auto& [name, angles] : {std::pair{"hat", Vec3{0, 0, 120}}, {"near", {0, 0, 30}}, {"far", {0, 35, 0}}})
        EXPECT_LT((app.Find(name)->rotation - angles).Length(), 0.01) << name;

    app.Find("far")->Get<Overrides::KelmoBoneRotationFollower>()->boneName = "tail";
    // Changing the name alone would keep the bone already found; the rebuild drops it, and the
    // next frame looks for the tail.
    app.graphic->Initialize();
    app.Step();
    EXPECT_EQ(app.TakeErrors(), "Bone not found: \"tail\"\n");
}

TEST(Skeletons, TheAwningSpansTheScreenAndRollsOut) {
    TestApp app;
    const std::vector<Ref<SkeletonGraphic>> bulbs = app.Open("marquise")->GetAllBelow<SkeletonGraphic>();
    // Two of the six come from the spare ones that Hang adds, so four whole widths fit the canvas.
    ASSERT_EQ(bulbs.size(), 6u);
    EXPECT_EQ(bulbs.front()->node->Bounds().min.x, -720);
    EXPECT_EQ(bulbs.back()->Current()->name, "Entry");
    app.Step(36);
    app.SavePicture("awning");
    const Ref<Node> still = app.OpenText("still: marquise\n    Luifelbits shouldAnimate=false");
    // Without animation the bulbs still hang, but none is given anything to play.
    EXPECT_FALSE(still->GetBelow<SkeletonGraphic>()->Current());
}

}  // namespace
}  // namespace Kelmo
