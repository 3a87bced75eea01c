/*
 * Checks that the eyes follow whichever pose is shown and that a press squashes the figure before
 * he breathes again. Both tests open a template, change or press something, and let frames pass
 * until the effect can be seen.
 */
#include "testing/test_app.h"
#include "engine/animation/animator.h"
#include "engine/drawing/picture.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(LivingKelmoTest, BlinksInEveryPose) {
    TestApp app;
    const Ref<Node> kelmo = app.OpenText("child: kelmo\n    Picture sprite=kelmo/hello");
    const Ref<Picture> figure = kelmo->Get<Picture>(), eyes = app.Find("eyes")->Get<Picture>();
    for (const char* pose : {"cheers", "comforts", "dizzy", "hello", "points", "satellite", "sleeps", "thinks"}) {
        figure->sprite = app.stage.Shared<Sprites>().Find("kelmo/" + std::string(pose));
        // The eyes are exchanged in the late update, so a new sprite shows its effect only after a
        // step.
        app.Step();
        // For hello this is kelmo/hello#hello-eyes.
        EXPECT_EQ(eyes->sprite->name, "kelmo/" + std::string(pose) + "#" + pose + "-eyes");
    }
    app.Until([&] { return eyes->node->scale.y < 0.5f; }, 240);
    app.SavePicture("kelmo-blinks");

    figure->sprite = app.stage.Shared<Sprites>().Find("things/apple");
    // Not being Kelmo must also clear the override, or the old pose would still be drawn.
    app.Step();
    EXPECT_FALSE(eyes->IsEnabled()) << "an apple has none";
    EXPECT_FALSE(figure->overrideSprite);
}

TEST(LivingKelmoTest, BouncesWhenHeIsTouched) {
    TestApp app;
    const Ref<Node> kelmo = app.OpenText("friend: kelmo\n    Picture sprite=kelmo/hello");
    app.Press("friend");
    app.Until([&] { return kelmo->scale.y < 0.9f; }, 6);  // a tenth of a second
    app.Release();
    app.Until([&] { return kelmo->Get<Animator>()->State() == "breathing"; }, 60);
}

}  // namespace
}  // namespace Kelmo
