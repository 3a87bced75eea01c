#include "engine/physics/joint.h"
#include "engine/physics/physics.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class ContactDiary : public Component, public ContactHandler {
    DESCRIBED
public:
    std::string text;
    Contact first;

private:
    void OnContactBegin(const Contact& contact) override { Note("+", contact); }
    void OnContactEnd(const Contact& contact) override { Note("-", contact); }
    void OnTriggerEnter(const Contact& contact) override { Note(">", contact); }
    void OnTriggerExit(const Contact& contact) override { Note("<", contact); }
    void Note(const char* sign, const Contact& contact) {
        if (*sign == '+' && text.find('+') == text.npos) first = {{}, {}, contact.point, contact.normal};
        text += sign + contact.other->node->name + " ";
    }
};
DESCRIBE(ContactDiary)

// A world with a ground at y = 0, in which a frame is a step.
struct Playground : TestApp {
    Playground(const std::string& kind, const std::string& things) {
        frameRate = 50;
        Node& world = stage.Root().AddChild("world");
        world.holdsWorld = true;
        templates.Add("test", "all:\n    " + kind + " gravity=0,-10,0\n    ground: layer=Ground\n" +
                                  "        BoxCollider size=100,2,100 centre=0,-1,0\n" + things);
        physics = templates.Instantiate("test", world)->Get<Physics>();
    }
    Rigidbody& Body(const std::string& name) { return *Find(name)->Get<Rigidbody>(); }
    Vec3 PlaceOf(const std::string& name) { return Find(name)->StagePosition(); }
    std::string Diary(const std::string& name) { return std::exchange(Find(name)->Get<ContactDiary>()->text, {}); }

    Ref<Physics> physics;
};

class BothPhysics : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(, BothPhysics, testing::Values("Physics", "Physics2D"), [](auto& info) { return info.param; });

TEST_P(BothPhysics, ABallFallsThroughATriggerAndRestsOnTheGround) {
    Playground app(GetParam(), R"(    hoop: place=0,3,0
        BoxCollider isTrigger=true
        ContactDiary
    holder: place=0,1,0 scale=2,2,2 rotation=0,0,90
        ball: place=2,0,0
            Rigidbody isSmooth=false
            ContactDiary
            skin:
                SphereCollider radius=0.25)");
    app.Step(25);
    EXPECT_NEAR(app.Body("ball").Velocity().y, -5, 0.01);
    app.Step(200);
    EXPECT_LT((app.PlaceOf("ball") - Vec3{0, 0.5f, 0}).Length(), 0.03);
    const Contact contact = app.Find("ball")->Get<ContactDiary>()->first;
    EXPECT_NEAR(contact.point.y, 0, 0.2);
    EXPECT_NEAR(contact.normal.y, 1, 0.01);
    EXPECT_TRUE(app.Diary("ball").starts_with(">hoop <hoop +ground "));
    EXPECT_EQ(app.Diary("hoop"), ">skin <skin ");

    const Vec3 atRest = app.PlaceOf("ball");
    app.Step(10);
    EXPECT_EQ(app.PlaceOf("ball"), atRest) << "or the screen would be drawn for ever";
    app.Body("ball").AddImpulse({0, 3, 0});
    app.Step(5);
    EXPECT_EQ(app.Diary("ball"), "-ground ");
    app.Step(200);
    app.Find("ground")->Destroy();
    app.Step(50);
    EXPECT_LT(app.PlaceOf("ball").y, -1) << "it wakes when its ground goes";
}

TEST_P(BothPhysics, SpeedsForcesAndSettingsTakeEffect) {
    Playground app(GetParam(), "    stone: place=0,10,0\n        SphereCollider");
    app.Step(5);
    Rigidbody& stone = app.Find("stone")->Add<Rigidbody>();
    stone.settings = {.mass = 2, .drag = 0.3f, .gravityScale = 0};
    stone.AddForce({1000, 0, 0});
    app.Step(10);
    EXPECT_NEAR(stone.Velocity().x, 10 * std::pow(1 - 0.3 * 0.02, 10), 0.01);

    stone.settings.isKinematic = true;
    stone.MoveTo({7, 5, 0});
    app.Step(5);
    EXPECT_EQ(app.PlaceOf("stone"), (Vec3{7, 5, 0}));
    EXPECT_NEAR(app.physics->Raycast({{7, 9, 0}, way::down}, 20)->distance, 3.5, 0.01);

    stone.settings = {.angularDrag = 0, .gravityScale = 0};
    stone.SetAngularVelocity({0, 0, Radians(90)});
    app.Step(26);
    EXPECT_NEAR(app.Find("stone")->rotation.z, 45, 2);
    stone.settings.turns = {};
    EXPECT_EQ(stone.AngularVelocity(), Vec3());
}

TEST_P(BothPhysics, WhatIsFastStopsAtAThinWall) {
    Playground app(GetParam(), R"(    wall: place=5,5,0
        BoxCollider size=0.05,10,10
        ContactDiary
    bullet: place=0,5,0
        Rigidbody isFast=true
        SphereCollider radius=0.1)");
    app.Body("bullet").SetVelocity({70, 0, 0});
    app.Step(10);
    EXPECT_LT(app.PlaceOf("bullet").x, 5);
    EXPECT_TRUE(app.Diary("wall").starts_with("+bullet"));
}

TEST_P(BothPhysics, RaysAndSweepsMeetOnlyTheirTargets) {
    Playground app(GetParam(), R"(    coin: place=0,4,0 layer=Coins
        SphereCollider isTrigger=true
    tower: place=0,1,0
        Rigidbody isKinematic=true
        base:
            BoxCollider
        arm: place=3,0,0 layer=Coins
            CapsuleCollider along=X radius=0.25 height=2)");
    const auto names = [](const std::vector<Hit>& hits) {
        std::string text;
        for (const Hit& hit : hits) text += hit.collider->node->name + " ";
        return text;
    };
    const Ray down{{0, 10, 0}, {0, -3, 0}};
    EXPECT_EQ(names(app.physics->RaycastAll(down, 20)), "coin base ground ");
    EXPECT_EQ(names(app.physics->RaycastAll(down, 9, {.includesTriggers = false})), "base ");
    EXPECT_EQ(names(app.physics->BoxCastAll(down, {5, 1, 1}, {}, 20, {LayerMask::Of({"Coins"})})), "coin arm ");
    const Hit ground = app.physics->SphereCast(down, 0.5f, 20, {LayerMask::Of({"Ground"})}).value();
    EXPECT_NEAR(ground.distance, 9.5, 0.03);
    EXPECT_NEAR(ground.normal.y, 1, 0.01);

    app.Find("arm")->position.x = -3;
    app.Find("coin")->SetActive(false);
    EXPECT_NEAR(app.physics->Raycast({{-3.5f, 10, 0}, way::down}, 20)->point.y, 1.25, 0.02) << "without a step";
    EXPECT_EQ(app.physics->Raycast(down, 20)->collider->Body().Get(), &app.Body("tower"));
    EXPECT_EQ(app.physics->Pick({{0, 1, -10}}, 100)->collider->node->name, "base");
}

TEST_P(BothPhysics, AJointDragsABodyAlongUntilItLetsGo) {
    Playground app(GetParam(), R"(    weight: place=0,8,0
        Rigidbody drag=5
        SphereCollider radius=0.2
    hand: place=0,8,0
        Rigidbody isKinematic=true
        Joint connected=weight limit=1)");
    app.Step(250);
    EXPECT_NEAR(app.PlaceOf("weight").y, 7, 0.05);
    for (int i = 1; i <= 100; ++i, app.Step()) app.Body("hand").MoveTo({0, 8 + 0.05f * i, 0});
    EXPECT_NEAR(app.PlaceOf("weight").y, 12, 0.15);
    app.Find("hand")->Get<Joint>()->connected = nullptr;
    app.Step(50);
    EXPECT_LT(app.PlaceOf("weight").y, 11.5);

    app.Find("hand")->Get<Joint>()->connected = app.Body("weight");
    app.Step(2);
    app.Find("weight")->Destroy();
    app.Step(2);
}

TEST_P(BothPhysics, APileFallsTheSameWayEachTime) {
    std::string boxes;
    for (int i = 0; i < 30; ++i)
        boxes += FormatText("    box{0}: place={1},{2},0 rotation=0,0,{0}\n        Rigidbody\n        BoxCollider\n", i,
                            i % 3 * 0.4f, 1 + i * 1.5f);
    const auto run = [&] {
        Playground app(GetParam(), boxes);
        app.frameRate = 60;
        app.Step(240);
        std::vector<Vec3> places;
        for (const Ref<Node>& box : app.Find("all")->Children()) places.push_back(box->StagePosition());
        return places;
    };
    const std::vector<Vec3> places = run();
    EXPECT_LT(places.back().y, 20);
    EXPECT_EQ(places, run());
}

TEST_P(BothPhysics, BodiesMoveEvenlyBetweenSteps) {
    Playground app(GetParam(), "    bird: place=0,5,0\n        Rigidbody gravityScale=0");
    app.frameRate = 60;
    app.Body("bird").SetVelocity({6, 0, 0});
    app.Step(12);
    for (int i = 0; i < 12; ++i) {
        const float before = app.PlaceOf("bird").x;
        app.Find("bird")->rotation.z += 10;
        app.Step();
        EXPECT_NEAR(app.PlaceOf("bird").x - before, 0.1, 0.001);
    }
}

class FingerDiary : public Component, public ClickHandler, public DragHandler, public DropHandler {
    DESCRIBED
public:
    std::string text;

private:
    void OnClick(Pointer& pointer) override { text += "click " + pointer.over->name + ", "; }
    void OnBeginDrag(Pointer&) override { text += "drag, "; }
    void OnDrop(Pointer& pointer) override { text += "drop on " + pointer.over->name; }
};
DESCRIBE(FingerDiary)

TEST_P(BothPhysics, CollidersHearOfFingersLikeGraphics) {
    TestApp app;
    const Ref<Node> screen = app.OpenText(R"(screen: anchors=fill
    FingerDiary
    world: anchors=fill
        World
        )" + GetParam() + R"(
        eye: place=0,0,-10
            WorldCamera orthographicSize=9.6 cullingMask=Default
        unseen: place=0,0,-3 layer=Hidden
            BoxCollider size=20,20,1
        glass: place=0,0,-2
            BoxCollider size=20,20,1 catchesTouches=false
        record: place=-3,0,0
            SphereCollider
        turntable: place=3,0,0
            BoxCollider isTrigger=true
    button: size=100 position=-300,80
        Picture)");
    const auto touch = [&](Vec2 from, Vec2 to) {
        app.stage.pointers.Press(0, from);
        app.stage.pointers.Move(0, to);
        app.stage.pointers.Release(0, to);
        app.Step();
    };
    touch({-300, 0}, {-300, 0});
    touch({-300, 40}, {-300, 40});
    touch({-300, 0}, {300, 0});
    EXPECT_EQ(screen->Get<FingerDiary>()->text, "click record, click button, drag, drop on turntable");
}

TEST(Physics, APlatformCarriesOnlyWhatComesFromAbove) {
    Playground app("Physics2D", R"(    ledge:
        EdgeCollider isOneWay=true
    climber: place=0,1,2 rotation=0,115,0
        Rigidbody turns=0,0,0
        CapsuleCollider radius=0.3 height=2)");
    app.Find("ledge")->Get<EdgeCollider>()->SetPoints({{-2, 3}, {0, 3}, {0, 3}, {2, 3}});
    for (const auto& [speed, height] : {std::pair{6.5f, 1}, {9.0f, 4}}) {
        app.Body("climber").SetVelocity({0, speed, 0});
        app.Step(120);
        EXPECT_NEAR(app.PlaceOf("climber").y, height, 0.05);
    }
    EXPECT_EQ(app.PlaceOf("climber").z, 2);
    EXPECT_NEAR(app.Find("climber")->rotation.y, 115, 0.01);
}

TEST(Physics, MeshesCarryAndATweenedBodyEntersTriggers) {
    Playground app("Physics", R"(    roof: place=0,2,0
    rock: place=0,4,0
        Rigidbody moves=0,1,0
    gate: place=10,1,0
        BoxCollider isTrigger=true
        ContactDiary
    walker: place=7,1,0
        Rigidbody isKinematic=true
        CapsuleCollider)");
    app.Find("roof")->Add<MeshCollider>().points = {{-3, 0, -3}, {0, 0, 3}, {3, 0, -3}};
    app.Find("rock")->Add<MeshCollider>().points = {{-1, 0, -1}, {0, 0, 1}, {1, 0, -1},
                                                    {0, 1, 0}, {0, 0, 1}, {1, 0, -1}};
    app.Body("rock").SetVelocity({5, 0, 0});
    app.physics->Animate().Append(To<&Node::position, &Vec2::x>(*app.Find("walker"), 13, 1));
    app.Step(100);
    EXPECT_LT((app.PlaceOf("rock") - Vec3{0, 2, 0}).Length(), 0.1);
    EXPECT_EQ(app.Diary("gate"), ">walker <walker ");
}

}  // namespace
}  // namespace Kelmo
