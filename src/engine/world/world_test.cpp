/*
 * Draws small worlds on a test screen and compares the result with a few letters, each for one
 * square of the picture. Open builds a world with one camera from text, AddWall puts coloured
 * rectangles into it, and Seen reads the picture. Since one letter stands for one metre at the
 * depth of the origin, the expected strings can be worked out from the places and sizes in the
 * tests. Other tests check conversions, redrawing, visibility and the blending of cameras.
 */
#include "engine/world/world.h"

#include "engine/animation/particle_system.h"
#include "engine/world/camera_rig.h"
#include "engine/world/line_renderer.h"
#include "engine/world/mesh_renderer.h"
#include "engine/world/visibility.h"
#include "testing/test_app.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// A camera 4 before the origin, where it sees 8 by 4 metres on 64 by 32 pixels.
struct WorldTest : testing::Test {
    // Half of 53.1301 degrees has a tangent of 0.5, so at distance 4 the camera sees 2 metres up
    // and down. The indentation of the added text matters: with four spaces it begins a node in
    // the world, with eight it adds a component to the eye.
    void Open(const std::string& things, const std::string& settings = "") {
        world = app.OpenText("world: anchors=fill\n    World " + settings + "\n    eye: place=0,0,-4\n" +
                             "        WorldCamera fieldOfView=53.1301 background=000000\n" + things)->Get<World>();
        camera = world->MainCamera();
    }
    MeshRenderer& AddWall(Vec3 place, Rect rect, Color color) {
        Node& node = world->node->AddChild("wall");
        node.SetLocalPosition(place);
        MeshRenderer& wall = node.Add<MeshRenderer>();
        // Without blending the wall is a solid thing, which is sorted from near to far and hides
        // by depth.
        wall.submeshes = {{TriangleMesh::Rectangle(rect), {.color = color, .blend = Blend::None}}};
        return wall;
    }
    // A letter for each square of 8 pixels.
    std::string Seen() {
        const Bitmap picture = app.Picture();
        std::string letters;
        // Samples are taken in the middle of the squares, away from edges that may be smoothed.
        // The 64 by 32 pixels give four rows of eight letters, the topmost first, each ended by a
        // slash.
        for (int y = 4; y < picture.height; y += 8, letters += '/')
            for (int x = 4; x < picture.width; x += 8) {
                const std::uint8_t* const at = picture.At(x, y);
                // Red counts 1, green 2 and blue 4, so yellow is 3 and picks the Y, and white is
                // 7.
                letters += ".RGYBMCW"[(at[0] > 127) + 2 * (at[1] > 127) + 4 * (at[2] > 127)];
            }
        return letters;
    }
    // The painter is a member, so it stays the same from one call to the next within a test.
    bool DrawsAnew() {
        app.Step();
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return TestScreen().Draw(painter, app.stage.screen.pixels);
    }

    static constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};
    TestApp app{{64, 32}};
    Ref<World> world;
    Ref<WorldCamera> camera;
    Painter painter;
};

TEST_F(WorldTest, NearThingsHideFarOnesAndBacksAreNotDrawn) {
    Open("");
    AddWall({0, 0, 0}, {{0, 0}, {2, 2}}, red);
    // At distance 8 everything appears half as large: the wall covers -1 to 3 across and -1 to 1
    // upwards. The red one hides its two middle columns in the second row.
    AddWall({0, 0, 4}, {{-2, -2}, {6, 2}}, green);
    // The turned wall shows its back and leaves the lowest row empty. The mirrored one after it
    // still shows its front.
    AddWall({-3, -1, 0}, {{-1, -1}, {1, 0}}, blue).node->rotation.y = 180;
    AddWall({-3, 1, 0}, {{-1, 0}, {1, 1}}, blue).node->scale.x = -1;
    EXPECT_EQ(Seen(), "BB..RR../...GRRG./...GGGG./......../");
}

TEST_F(WorldTest, FogTakesWhatIsFarButNotTheSky) {
    Open("", "fog=FFFFFF fogStart=5 fogEnd=7");
    // At distance 4 this lies before the start of the fog and stays red. The next wall is at
    // distance 8, past the end, and turns white.
    AddWall({}, {{-1, -1}, {0, 0}}, red);
    AddWall({0, 0, 4}, {{0, -2}, {2, 2}}, red);
    // The place 50 metres aside must not matter, as a sky is always drawn around the eye.
    MeshRenderer& sky = AddWall({50, 0, 0}, {}, blue);
    std::vector<MeshVertex> upperHalf = TriangleMesh::Rectangle({{-1, 0}, {1, 1}})->vertices;
    // With the mesh at half the radius, the view is narrower than the sky there, which therefore
    // fills the whole upper half of the picture.
    for (MeshVertex& vertex : upperHalf) vertex.position.z = 0.5f;
    sky.submeshes[0].mesh = std::make_shared<TriangleMesh>(upperHalf, std::vector<std::uint32_t>{0, 1, 2, 2, 3, 0});
    sky.isSky = true;
    EXPECT_EQ(Seen(), "BBBBBBBB/BBBBWBBB/...RW.../......../");
}

TEST_F(WorldTest, FlatThingsAreSortedByDistanceOrderAndGroup) {
    // The red picture is a hundredth nearer than the green one and covers it. The white one is
    // farther than both but has a higher draw order. The hand is nearer than the magenta picture,
    // yet its group is sorted at 0.02, behind that picture, which thus covers both parts of the
    // group.
    Open(R"(    near: place=-3,0,0 size=2,4
        Picture color=FF0000
    far: place=-2,0,0.01 size=4,4
        Picture color=00FF00
    lifted: place=-2,1.5,0.02 size=4,1 drawOrder=1
        Picture color=FFFFFF
    group: place=2,0,0.02
        SortingGroup
        body: size=4,4
            Picture color=0000FF
        hand: place=0,0,-0.04 size=4,2
            Picture color=FFFF00
    before: place=3,0,0 size=2,4
        Picture color=FF00FF
    rope:
        LineRenderer width=1 color=00FFFF
)");
    // With a width of 1 the rope fills the lowest row from -1 to 1, the two columns with a C.
    app.Find("rope")->Get<LineRenderer>()->points = {{-1, -1.5f, -0.1f}, {0, -1.5f, -0.1f}, {1, -1.5f, -0.1f}};
    EXPECT_EQ(Seen(), "WWWWBBMM/RRGGYYMM/RRGGYYMM/RRGCCBMM/");
}

// Without smooth edges, a world that fills the window has no texture of its own.
TEST_F(WorldTest, CamerasDrawTheirLayersOverEachOtherAndIntoTextures) {
    for (const char* const edges : {"hasSmoothEdges=true", "hasSmoothEdges=false"}) {
        Open(R"(    inset: place=0,0,-4
        WorldCamera orthographicSize=1 order=1 viewport=0.5,0.5,1,1 clear=Depth cullingMask=Ground
    label: place=0,0,-4
        WorldCamera orthographicSize=1 cullingMask=Wall background=0000FF
    writing: place=0,0.5,0 size=2,1 layer=Wall
        Picture color=FFFFFF
)", edges);
        camera->cullingMask = LayerMask::Of(Layer());
        // This camera sees 2 by 2 metres. The white picture fills the upper half of its target,
        // and the blue background stays below, which the left wall then shows.
        const auto label = app.Find("label")->Get<WorldCamera>()->target = std::make_shared<RenderTarget>(16, 16);
        AddWall({}, {{-4, -2}, {0, 2}}, {}).submeshes[0].material.picture = label->texture;
        AddWall({}, {{0, -2}, {4, 2}}, red);
        // The inset sees 4 by 2 metres in the upper right quarter, and the wall begins at its
        // middle, so green fills only the two outer columns. It lies behind the red wall, but the
        // main camera's mask leaves it out and the inset's leaves out the red one.
        AddWall({0, 0, 9}, {{0, -9}, {9, 9}}, green).node->layer = Layer("Ground");
        EXPECT_EQ(Seen(), "WWWWRRGG/WWWWRRGG/BBBBRRRR/BBBBRRRR/") << edges;
        // The point is at 0.8125, 0.75 of the rectangle, inside the inset and the main camera. The
        // camera with a target does not count.
        EXPECT_EQ(world->CamerasAt({20, 8}).size(), 2);
        EXPECT_EQ(world->CamerasAt({20, -8}), std::vector{camera});
        app.Find("inset")->DestroyNow();
        EXPECT_EQ(Seen(), "WWWWRRRR/WWWWRRRR/BBBBRRRR/BBBBRRRR/") << edges;
        // The next round opens a world of its own, so this one must go.
        world->node->DestroyNow();
    }
}

TEST_F(WorldTest, IsDrawnAnewOnlyWhenSomethingInSightChanges) {
    app.OpenText("screen: anchors=fill\n    Picture");
    Open("");
    // The second wall is at 20, while the camera sees no farther than 4 to either side at that
    // depth.
    MeshRenderer &seen = AddWall({}, {{0, 0}, {1, 1}}, red), &unseen = AddWall({20, 0, 0}, {{0, 0}, {1, 1}}, red);
    // The first drawing is always new, so its result is not checked.
    DrawsAnew();
    EXPECT_FALSE(DrawsAnew());
    unseen.node->position.x += 1;
    EXPECT_FALSE(DrawsAnew());
    seen.node->position.x += 1;
    EXPECT_TRUE(DrawsAnew());
    EXPECT_FALSE(DrawsAnew());

    painter.Begin(app.stage.screen);
    app.stage.Draw(painter);
    // The world fills the window with an opaque background, so ShowView need not draw a rectangle
    // over the picture below.
    EXPECT_TRUE(painter.frame.points.empty()) << "the screen under it is left out";
}

TEST_F(WorldTest, TheGroundStaysUnderWhatMovesUntilItChangesItself) {
    Open("    ball: size=2,4\n        Picture color=FF0000\n", "hasSmoothEdges=false");
    // At distance 5 the left edge at -2 appears at -1.6, so the ground begins with the third
    // letter. Being farther than the ball, it is drawn before it.
    MeshRenderer& ground = AddWall({0, 0, 1}, {{-2, -9}, {9, 9}}, {});
    ground.submeshes[0].material.blend = Blend::Alpha;
    const auto upperRowWithBallAt = [&](float x) {
        app.Find("ball")->SetLocalPosition({x, 0, 0});
        return Seen().substr(0, 8);
    };
    // The ball moves several times over an unchanged ground, so any trace it left at an earlier
    // place would show in the next row.
    for (const float x : {3, -1, 1}) upperRowWithBallAt(x);
    EXPECT_EQ(upperRowWithBallAt(-3), "RRWWWWWW");
    ground.color = green;
    EXPECT_EQ(upperRowWithBallAt(3), "..GGGGRR");
    EXPECT_EQ(upperRowWithBallAt(1), "..GGRRGG");
    // A step of the camera shifts the ground as well, so what was drawn of it before no longer
    // fits.
    camera->node->SetLocalPosition({1, 0, -4});
    EXPECT_EQ(upperRowWithBallAt(3), "..GGGRRG");
    EXPECT_EQ(upperRowWithBallAt(1), "..GRRGGG");
    camera->background = blue;
    EXPECT_EQ(upperRowWithBallAt(3), "BBGGGRRG");
}

TEST_F(WorldTest, PicturesFromAfarShowTheMeanOfTheirPixels) {
    Open("");
    Bitmap grid(512, 256);  // eight times the screen, with black lines through the middle of each of its pixels
    std::ranges::fill(grid.bytes, 255);
    const auto isOnLine = [](int at) { return at % 8 == 3 || at % 8 == 4; };
    // Of each 8 by 8 pixels 6 by 6 stay white, a mean of 36 / 64 or about 143 of 255, just enough
    // for a W. Reading only the middle would hit a black line.
    for (int y = 0; y < grid.height; ++y)
        for (int x = 0; x < grid.width; ++x)
            if (isOnLine(x) || isOnLine(y)) std::fill_n(grid.At(x, y), 3, 0);
    const auto texture = std::make_shared<Texture>(grid);
    texture->hasMipmaps = true;
    AddWall({}, {{-4, -2}, {4, 2}}, {}).submeshes[0].material.picture = texture;
    EXPECT_EQ(Seen(), "WWWWWWWW/WWWWWWWW/WWWWWWWW/WWWWWWWW/");
}

TEST_F(WorldTest, TextsStandInItAndParticlesStayBehind) {
    Open(R"(    sign: place=-2,0,0 size=400,400 scale=0.01
        Text text="■" size=600 color=00FF00 alignment=Midline wraps=false
    torch: place=2,0,0 scale=0.01
        ParticleSystem sprite=effects/disc color=FF0000 size=240 speed=0 lifetime=9 staysOnStage=true
)");
    app.Find("torch")->Get<ParticleSystem>()->Emit(1);
    // The torch moves away after its particle is out; the red must remain around 2, 0, where it
    // was emitted.
    app.Find("torch")->SetLocalPosition({-9, 0, 30});
    const std::string seen = Seen();
    // A row takes nine characters with its slash, so 13 is the fifth column of the second row.
    EXPECT_EQ(seen.substr(13, 4), ".RR.") << seen;
    EXPECT_NE(seen.find('G'), seen.npos) << seen;
}

TEST_F(WorldTest, ConvertsBetweenWorldViewportStageAndScreen) {
    Open("");
    app.stage.screen.pixels = {128, 64};
    // The rectangle is now 32 by 32 units, so the camera sees 4 by 4 metres. The point 1, 2 is at
    // three quarters across and at the top: 24, 16 on the stage, and with 2 pixels per unit 112,
    // 64 on the screen.
    world->node->SetOffsets({{32, 0}, {0, 0}});  // the right half
    const auto near = [](Vec3 a, Vec3 b) { return (a - b).Length() < 0.01f; };
    // Half a height of 2 equals what the perspective shows at distance 4, so both lenses must give
    // the same numbers.
    for (const float orthographicSize : {0, 2}) {
        camera->orthographicSize = orthographicSize;
        EXPECT_TRUE(near(camera->WorldToViewport({1, 2, 0}), {0.75f, 1, 4}));
        EXPECT_TRUE(near(camera->WorldToScreen({1, 2, 0}), {112, 64, 4}));
        EXPECT_TRUE(near(camera->ScreenToWorld({112, 64, 4}), {1, 2, 0}));
        EXPECT_LT((camera->WorldToStage({1, 2, 0}) - Vec2{24, 16}).Length(), 0.01f);
        const Ray ray = camera->RayAt({24, 16});
        EXPECT_TRUE(near(ray.At(Plane{{}, way::back}.DistanceAlong(ray).value()), {1, 2, 0}));
    }
}

TEST_F(WorldTest, TellsWhenABranchComesIntoSight) {
    Open("    dog: place=9,0,0\n        Visibility\n        head: size=2\n            Picture\n");
    std::string told;
    app.Find("dog")->Get<Visibility>()->changed.Add(*world, [&](bool isSeen) { told += isSeen ? "in " : "out "; });
    // The head reaches 1 to each side. At 4.5 its edge at 3.5 comes into sight, at 0 nothing
    // changes, and at -5.5 its nearer edge at -4.5 is out again. That it starts unseen is not
    // told.
    for (const float x : {9.0f, 4.5f, 0.0f, -5.5f}) {
        app.Find("dog")->position.x = x;
        app.Step();
    }
    EXPECT_EQ(told, "in out ");
}

TEST_F(WorldTest, TheDirectorBlendsToTheCameraWithTheHighestPriority) {
    struct KeepHeight : Component, CameraExtension {
        // This runs on the place that the composer found, and lifts the camera to 3 whatever it
        // follows.
        void AfterBody(Vec3& place) override { place.y = 3; }
    };
    Open(R"(        CameraDirector blendSeconds=1
    hero: place=5,0,0
    chase:
        VirtualCamera priority=1 fieldOfView=40 follow=hero
        PositionComposer cameraDistance=10 damping=0.5,0,0
    above: place=0,20,0 rotation=90,0,0
        VirtualCamera fieldOfView=60
)");
    app.Find("chase")->Add<KeepHeight>();
    app.Step();
    EXPECT_EQ(camera->node->StagePosition(), (Vec3{5, 3, -10})) << "the first one is taken at once";
    app.Find("hero")->SetLocalPosition({0, 0, 10});
    app.Step(6);
    // Damping is 0 along z, so the depth follows at once: 10 for the hero less the distance of 10.
    EXPECT_EQ(camera->node->depth, 0);
    EXPECT_GT(camera->node->position.x, 4) << "it trails along x";
    app.Step(200);

    app.Find("above")->Get<VirtualCamera>()->priority = 2;
    // Thirty steps are half of the blend, which gives the means of 40 and 60 and of 0 and 90.
    app.Step(30);
    EXPECT_NEAR(camera->fieldOfView, 50, 0.1);
    EXPECT_NEAR(camera->node->rotation.x, 45, 0.1);
    app.Find("above")->DestroyNow();
    app.Step();
    EXPECT_NEAR(camera->node->rotation.x, 45, 0.1) << "the way back begins where it is";
    app.Step(60);
    EXPECT_EQ(camera->fieldOfView, 40);
}

// The label needs 1 pixel per unit for the close camera, but only 1/128 from 400 metres away. The
// far cameras do not show its layer, so Walk must pass it over; otherwise their coarseness could
// reach the text and change the second picture.
TEST(WorldText, StaysSharpBesideCamerasThatDoNotShowIt) {
    TestApp app({200, 200});
    app.OpenText(R"(world: anchors=fill
    World
    close: depth=-1
        WorldCamera orthographicSize=1 background=000000 cullingMask=Labels
    far: depth=-400
        WorldCamera clear=Depth cullingMask=Default
    far_too: depth=-400
        WorldCamera clear=Depth cullingMask=Default
    label: size=200 scale=0.01 layer=Labels
        Text text=8 size=160
)");
    const Bitmap first = app.Picture();
    app.Step();
    EXPECT_TRUE(app.Picture().bytes == first.bytes);
}

}  // namespace
}  // namespace Kelmo
