/*
 * Tests the avatar view with its controller and selector, and also the portraits, the polaroid
 * card and the layer checks. The fixture opens the real view template, and its tests send
 * requests, step the app through frames and then look at the figures, the clip, the angle or the
 * memory. Times are given as counts of steps, so the expected angles depend on the durations set
 * in the controller.
 */
#include "engine/files/files.h"
#include "engine/models/figure.h"
#include "engine/objects/random.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"
#include "ui/avatars/avatar_ui.h"
#include "ui/avatars/kelmo_layers.h"
#include "ui/avatars/polaroid_preview.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Avatars {
namespace {

struct AvatarTest : testing::Test {
    AvatarTest() {
        // Provided before the view is opened, so that its pictures come from the test cache.
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "Default");
        view = app.Open("avatar_view")->Get<AvatarUI>();
        controller = view->Avatar3DController();
    }
    Ref<Node> Show(const std::string& name) {
        view->ApplyModel({.avatar_name = name, .avatar_url = {}, .image_url_hq = {}});
        // The figure arrives in a later frame, so this steps until it is there and shown.
        app.Until([&] { return controller->ActiveAvatar() && controller->ActiveAvatar()->IsShown(); }, 10);
        return controller->ActiveAvatar();
    }
    bool IsInMemory(const std::string& name) {
        return app.stage.Shared<Models>().IsInMemory("Essentials/Avatars/" + name);
    }
    std::size_t Figures() { return view->node->GetAllBelow<Figure>().size(); }
    std::string Clip() { return controller->ActiveAvatar()->Get<Animator>()->State(); }
    float Yaw() { return controller->ActiveAvatar()->StageRotation().Euler().y; }

    TestApp app;
    Ref<AvatarUI> view;
    Ref<Avatar3DController> controller;
};

// Three requests are made without a step between them. Each replaces the callback before it, so
// only the last answers, and its empty name loads the default avatar.
TEST_F(AvatarTest, OnlyTheLastRequestIsShownAndHeld) {
    Show("bee");
    std::string answered;
    for (const char* name : {"frog", "owl", ""})
        controller->SetAvatar(name, [&, name](auto) { answered += std::string("<") + name + ">"; }, {}, {});
    app.Step(5);
    EXPECT_EQ(answered, "<>");
    EXPECT_EQ(Figures(), 1);
    EXPECT_TRUE(IsInMemory("default"));
    EXPECT_FALSE(IsInMemory("bee") || IsInMemory("frog") || IsInMemory("owl"));

    // SetAvatar has no fallback, so a failed name leaves the callback uncalled. The view uses
    // SetAvatarOrDefault, and the same name then ends with the default.
    controller->SetAvatar("nobody", [&](auto) { answered += "nobody"; }, {}, {});
    app.Step(5);
    EXPECT_EQ(answered, "<>");
    Show("nobody");
    EXPECT_TRUE(IsInMemory("default")) << "a child never sees an empty stand";

    // Unloading while the frog is on its way must keep it from appearing later.
    controller->SetAvatar("frog", {}, {}, {});
    controller->UnloadAvatar();
    app.Step(5);
    EXPECT_EQ(Figures(), 0);
}

TEST_F(AvatarTest, TurnsToTheChildAndSpinsWhenLeftAlone) {
    Show("tiger");
    app.Step(50);
    EXPECT_NEAR(Yaw(), 160, 0.01);
    app.SavePicture("avatar-view");
    // The counts fit 60 steps a second: 48 for the turn and 180 for the wait make 228, so after
    // 220 it still rests. After 288 it has spun for one second, a fourteenth of a round.
    app.Step(170);
    EXPECT_NEAR(Yaw(), 160, 0.01);
    app.Step(68);
    EXPECT_NEAR(Yaw(), 160 + 360 / 14.0, 1.5);

    const float before = Yaw();
    app.stage.pointers.Press(0, {100, 0});
    app.Step(10);
    EXPECT_NEAR(Yaw(), before, 0.01) << "a finger holds it";
    app.stage.pointers.Move(0, {90, 0});
    app.Step();
    // Ten units to the left turn it by 3 degrees. Coasting then adds 1.5 / 0.08, which is 18.75.
    EXPECT_NEAR(Yaw(), before + 3, 0.01);
    app.stage.pointers.Release(0, {90, 0});
    app.Step(150);
    EXPECT_NEAR(Yaw(), before + 3 + 1.5 / 0.08, 0.1) << "it coasts";

    const float resting = Yaw();
    app.stage.pointers.Press(0, {});
    app.stage.pointers.Release(0, {});
    // Still within the new wait of 180 steps, though 320 have gone by since the first release. The
    // next 60 leave about 50 for spinning, some 21 degrees.
    app.Step(170);
    EXPECT_NEAR(Yaw(), resting, 0.01) << "a tap begins the wait anew";
    app.Step(60);
    EXPECT_GT(Yaw(), resting + 10);

    bool isTurned = false;
    controller->SetRotation(0, 10, 0, [&] { isTurned = true; });
    app.Step(30);
    EXPECT_TRUE(isTurned);
    EXPECT_NEAR(Yaw(), 10, 0.01);
}

TEST_F(AvatarTest, PlaysEveryAnimationAndMostlyTheFirstIdle) {
    Random::Seed(1);
    Show("panda");
    for (int number = 0; number <= 16; ++number) {
        const auto animation = static_cast<EAvatarAnimation>(number);
        // The enumeration jumps from 13 to 15, so 14 has no clip.
        if (number == 14) continue;
        view->SetAnimation(animation);
        app.Step(2);
        // Compares only the beginning, because variants add a number, as in "Idle0".
        EXPECT_EQ(Clip().find(NameOf(animation)), 0) << Clip();
        EXPECT_EQ(controller->ActiveAvatar()->Get<Figure>()->InWords(), Clip());
    }
    controller->SetDYKCorrectRandom();
    // The clip must still play after 115 steps and have returned to Idle by itself after 125.
    app.Step(115);
    EXPECT_EQ(Clip().find("DYKCorrect"), 0);
    app.Step(10);
    EXPECT_EQ(Clip().find("Idle"), 0);

    std::map<std::string, int> picks;
    // The weights 4, 1 and 1 share 600 draws as 400, 100 and 100. The margins allow for chance,
    // and the seed makes the draws repeatable.
    for (int i = 0; i < 600; ++i) {
        view->SetAnimation(EAvatarAnimation::Idle);
        app.Step();
        ++picks[Clip()];
    }
    EXPECT_NEAR(picks["Idle0"], 400, 40);
    EXPECT_NEAR(picks["Idle1"], 100, 30);
    EXPECT_NEAR(picks["Idle2"], 100, 30);
}

// The portraits are drawn by a program of their own, from the same files.
TEST(Avatars, LookLikeTheirPortraits) {
    TestApp app({256, 256});
    const Ref<Node> studio = app.OpenText(R"(studio: anchors=fill
    World
    arm: place=0.06,0.81,0 rotation=3,0,0
        camera: place=0,0,-2.7287
            WorldCamera fieldOfView=24 near=1 far=10
    figure: rotation=0,186,0
        Figure
)");
    // Sets the arm to about 0.0597 instead of 0.06. The 6 degrees are also what the figure's 186
    // has beyond a half turn.
    app.Find("arm")->position.x = 0.06f * std::cos(Radians(6));
    Figure& figure = *studio->GetBelow<Figure>();
    Models& models = app.stage.Shared<Models>();
    const ModelHandle clips = models.Find("Essentials/avatar-clips");
    for (const std::string name : {"default", "tiger", "bee"}) {
        figure.SetModel(models.Find("Essentials/Avatars/" + name), clips);
        figure.Play("Idle2");
        // A fixed clip and time give the same pose on every run.
        figure.SetTime(0.88f);
        const Bitmap drawn = app.Picture();
        const Bitmap portrait =
            Scaled(Decode(ReadFile(SOURCE_FOLDER "/assets/art/portraits/" + name + ".png").value()), 256, 256);
        double difference = 0;
        // Leaves out the fourth byte of each pixel, so the sum covers three bytes for each of 256
        // x 256 pixels. Their mean difference must stay below 2.5.
        for (std::size_t i = 0; i < drawn.bytes.size(); ++i)
            if (i % 4 != 3) difference += std::abs(drawn.bytes[i] - portrait.bytes[i]);
        EXPECT_LT(difference / (3 * 256 * 256), 2.5) << name;
    }
}

TEST_F(AvatarTest, ShowsAPictureWhereThereIsNoFigure) {
    const Ref<ContentImage> picture = view->node->GetBelow<ContentImage>();
    // A picture counts as shown when it sees no need to download that address.
    const auto shows = [&](const std::string& url) { return !picture->ShouldDownloadSprite(url); };
    Show("bee");
    view->ApplyModel({"", "small.png", ""});
    app.Step();
    EXPECT_TRUE(shows("small.png"));
    EXPECT_EQ(Figures(), 0);
    view->ApplyModel({"", "small.png", "large.png"});
    EXPECT_TRUE(shows("small.png")) << "it is the same avatar";
    // Disabling makes the view forget its model, so the same call now takes effect.
    view->node->SetActive(false);
    view->node->SetActive(true);
    view->ApplyModel({"", "small.png", "large.png"});
    EXPECT_TRUE(shows("large.png"));
    view->SetAnimation(EAvatarAnimation::Run);
    EXPECT_EQ(app.TakeErrors(), "Avatar 3D is not visible\n");
}

TEST_F(AvatarTest, TheCardOfAFigureIsGoldenAndItsPortraitLarger) {
    const Ref<PolaroidPreview> card = app.Open("polaroid")->Get<PolaroidPreview>();
    const auto item = Make<AvatarItemModel>();
    // One card is used for both rounds, so the second also proves that the golden parts go away
    // again.
    for (const bool is3D : {true, false}) {
        item->avatar_3d_name = is3D ? "frog" : "";
        item->IsPolaroidHidden = !is3D;
        card->ApplyModel(item, true);
        for (const char* part : {"text3D", "shimmer", "border"}) EXPECT_EQ(app.Sees(part), is3D) << part;
        EXPECT_EQ(app.Find("portrait")->size.x, is3D ? 44 : 0);
        EXPECT_LE(std::abs(app.Find("card")->rotation.z), 3.01f);
    }
}

TEST(KelmoLayers, TellGroundFromWall) {
    using namespace KelmoLayers;
    TestApp app;
    // The layer is named on the ledge while the collider sits on the edge below it, so the check
    // must work for that arrangement too.
    const Ref<Node> ledge = app.OpenText("ledge: layer=Ground\n    Physics2D\n    edge:\n        BoxCollider");
    const Engine::Contact contact{{}, ledge->GetBelow<Engine::Collider>(), {}, {}};
    EXPECT_TRUE(CollisionHappened(contact, GroundLayer() | WallLayer()));
    EXPECT_FALSE(CollisionHappened(*contact.other, WallLayer()));
    // The contact outlives its collider here, and the check must then answer false.
    ledge->DestroyNow();
    EXPECT_FALSE(CollisionHappened(contact, GroundLayer()));
}

}  // namespace
}  // namespace Kelmo::App::Avatars
