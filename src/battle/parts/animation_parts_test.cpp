#include "battle/parts/animation_parts.h"

#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Battle {
namespace {

TEST(BattleParts, BeamsTurnInSixteenSecondsAndBeginAnew) {
    TestApp app;
    const Ref<Node> beams = app.OpenText("beams:\n    Beams");
    app.Step(4 * 60);
    EXPECT_NEAR(beams->rotation.z, -90, 1);
    app.Step(16 * 60);
    EXPECT_NEAR(beams->rotation.z, -90, 1);
    beams->SetActive(false);
    beams->SetActive(true);
    app.Step();
    EXPECT_NEAR(beams->rotation.z, 0, 1);
}

TEST(BattleParts, StatesGoOnWhereTheLastOneWasAndDrawTheirNextClip) {
    TestApp app;
    app.stage.Shared<Animations>().Add("dodging", R"(
waiting:
    this rotation=0,0,90 for=1
hit:
    Animation2Behaviour
    BallonhitOnEnter
    LoopDodgeOnstateEnter
    AnimationLoopCounter AmountOfClips=4
)");
    const Ref<Node> loser = app.OpenText("loser:\n    Animator animation=dodging\n    Binder");
    const Ref<Animator> animator = loser->Get<Animator>();
    animator->SetFloat("Synctime", 0.75f);
    app.Step(30);
    animator->Play("hit");
    EXPECT_NEAR(animator->Value("Synctime"), 0.25f, 0.04f);
    EXPECT_NEAR(animator->Value("CycleOffset"), 0.5f, 0.04f);
    EXPECT_EQ(animator->Behaviours()[2].As<LoopDodgeOnstateEnter>()->binder.Get(), loser->Get<Binder>().Get());

    std::set<float> clips;
    for (int draw = 0; draw < 100; ++draw) {
        animator->Play("hit");
        clips.insert(animator->Value("Clipswitcher"));
    }
    EXPECT_EQ(clips, (std::set<float>{1, 2, 3}));
}

TEST(BattleParts, SparksFlickerInTheirFirstThreeGradients) {
    TestApp app;
    const Ref<Node> node = app.OpenText(R"(
sparks:
    ParticleSystem rate=0 lifetime=9,9
    RainbowSparks Grad1=FF0000 Grad2=00FF00 Grad3=0000FF Grad4=FFFFFF Grad5=000000
)");
    const Ref<ParticleSystem> sparks = node->Get<ParticleSystem>();
    sparks->Emit(1);
    std::set<std::array<int, 3>> seen;
    for (int frame = 0; frame < 100; ++frame) {
        app.Step();
        const Rgba color = sparks->particles.at(0).color;
        seen.insert({color.r, color.g, color.b});
    }
    EXPECT_EQ(seen, (std::set<std::array<int, 3>>{{255, 0, 0}, {0, 255, 0}, {0, 0, 255}}));
}

TEST(BattleParts, CopiesFollowTheirSourceAtADistance) {
    TestApp app;
    const Ref<Node> title = app.OpenText(R"(
title:
    source: position=100,50 scale=2
        first:
        second: position=10,0
    copy:
        ParentWarpTextCloneManager ParentSourceAnimatedMesh=source Distance=5,-5,0
        letters:
    filmed:
        WorldCamera
        CameraWarpTextCloneManager ParentSourceAnimatedMesh=source Distance=5,-5,0 thisCamera=filmed
)");
    app.Step(2);
    const auto distance = [&](const char* copy, const char* source) {
        return (title->Find(copy)->StagePosition() - title->Find(source)->StagePosition()).Flat();
    };
    for (const Vec2 apart : {distance("copy", "source"), distance("letters", "second"), distance("filmed", "source")}) {
        EXPECT_NEAR(apart.x, 5, 0.01f);
        EXPECT_NEAR(apart.y, -5, 0.01f);
    }
    EXPECT_EQ(title->Find("copy")->scale.x, 2);

    title->Find("filmed")->Get<CameraWarpTextCloneManager>()->SetEnabled(false);
    EXPECT_FALSE(title->Find("filmed")->Get<WorldCamera>()->IsEnabled());
}

}  // namespace
}  // namespace Kelmo::App::Battle
