#include "engine/drawing/picture.h"
#include "ui/effects/bevel_effect.h"
#include "ui/effects/chromatic_effect.h"
#include "ui/effects/dynamic_corners.h"
#include "ui/effects/line_renderer_ui.h"
#include "ui/effects/random_rotation.h"
#include "ui/effects/round_bevel_effect.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Effects : public testing::Test {
protected:
    // What the effect of that line makes of a picture of 100 x 60, whose pivot is in the middle.
    Mesh Reshaped(const std::string& effect) {
        card = app.OpenText("card: size=100,60\n    Picture\n    " + effect);
        Mesh mesh;
        AddRectangle(mesh, card->rect, {{0, 0}, {1, 1}}, Rgba());
        card->Get<MeshEffect>()->Reshape(mesh);
        return mesh;
    }

    static std::vector<Vec2> CornersOf(const Mesh& mesh, std::size_t rectangle) {
        const Vertex* const first = &mesh[rectangle * rectangleSize];
        return {first[0].position, first[1].position, first[2].position, first[4].position};
    }

    TestApp app;
    Ref<Node> card;
};

TEST_F(Effects, RoundCornersWithUprightSlices) {
    const Mesh mesh = Reshaped("RoundEffect radius=15 divisions=5");
    ASSERT_EQ(mesh.size(), 12 * rectangleSize);
    const float rightSides[] = {0.73f, 2.86f, 6.18f, 10.36f, 15, 85, 89.64f, 93.82f, 97.14f, 99.27f, 100, 100};
    const float cuts[] = {15, 10.36f, 6.18f, 2.86f, 0.73f, 0, 0, 0.73f, 2.86f, 6.18f, 10.36f, 15};
    for (std::size_t i = 0; i < 11; ++i) {
        const std::vector<Vec2> corners = CornersOf(mesh, i);
        EXPECT_NEAR(corners[2].x, rightSides[i] - 50, 0.01f) << i;
        EXPECT_NEAR(corners[1].y, 30 - cuts[i], 0.01f) << i;
        EXPECT_NEAR(corners[0].y, cuts[i] - 30, 0.01f) << i;
        EXPECT_NEAR(mesh[i * rectangleSize + 1].uv.y, 1 - cuts[i] / 60, 0.001f) << i;
        EXPECT_NEAR(mesh[i * rectangleSize + 2].uv.x, rightSides[i] / 100, 0.001f) << i;
    }
    EXPECT_EQ(Reshaped("RoundEffect radius=15 divisions=0").size(), rectangleSize);
}

TEST_F(Effects, RaiseFlattenAndSinkTheFaceOfATile) {
    const std::string tile = "RoundBevelEffect radius=0 divisions=1 bevelColor=FF0000 carveColor=0000FF bevelDistance=";
    const Rgba red(255, 0, 0, 255), blue(0, 0, 255, 255);
    const std::size_t middle = 1, count = 4;

    Mesh mesh = Reshaped(tile + "18");
    EXPECT_EQ(CornersOf(mesh, middle), (std::vector<Vec2>{{-50, -12}, {-50, 48}, {50, 48}, {50, -12}}));
    EXPECT_EQ(CornersOf(mesh, count + middle), (std::vector<Vec2>{{-50, -30}, {-50, -12}, {50, -12}, {50, -30}}));
    EXPECT_EQ(mesh[(count + middle) * rectangleSize].color, red);

    mesh = Reshaped(tile + "-15");
    EXPECT_EQ(CornersOf(mesh, middle), (std::vector<Vec2>{{-50, -30}, {-50, 15}, {50, 15}, {50, -30}}));
    EXPECT_EQ(mesh[middle * rectangleSize].uv.y, 0.25f) << "its picture moves down with it";
    EXPECT_EQ(CornersOf(mesh, count + middle), (std::vector<Vec2>{{-50, 15}, {-50, 30}, {50, 30}, {50, 15}}));
    EXPECT_EQ(mesh[(count + middle) * rectangleSize].color, blue);

    EXPECT_EQ(Reshaped(tile + "0").size(), count * rectangleSize);
    EXPECT_EQ(Reshaped(tile + "18 shadow=10").size(), 3 * count * rectangleSize);

    mesh = Reshaped(tile + "0 rim=7");
    EXPECT_EQ(mesh[middle * rectangleSize].color, red);
    EXPECT_EQ(CornersOf(mesh, count + middle)[1], Vec2(-43, 23));
    EXPECT_EQ(mesh[(count + middle) * rectangleSize].color, Rgba());
}

TEST_F(Effects, LeaveNoNotchBesideTheFaceOfATile) {
    app.OpenText("ground: anchors=fill\n    Picture color=000000\n    tile: size=100.6,200\n        Picture\n"
                 "        RoundBevelEffect radius=48 divisions=7 bevelDistance=18 bevelColor=FF0000");
    const Bitmap picture = app.Picture();
    for (int y = 900; y < 1008; ++y)
        EXPECT_GT(picture.At(590, y)[0], 50) << "a third of this pixel is covered at " << y;
}

TEST_F(Effects, CastShadowsWithoutDarkDots) {
    app.stage.screen = {.pixels = {100, 100}, .reference = {240, 240}};
    app.stage.Root().Add<Picture>();
    for (const std::string shape : {"56 divisions=8", "56 divisions=10", "40 divisions=10"}) {
        const Ref<Node> panel = app.OpenText("panel: size=200\n    Picture\n    RoundEffect shadow=12 radius=" + shape);
        const Bitmap picture = app.Picture();
        int darkest = 255;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 100; ++x) darkest = std::min<int>(darkest, picture.At(x, y)[0]);
        EXPECT_NEAR(darkest, 255 - flatShadow.a * 244 / 255, 3) << shape;
        panel->SetActive(false);
    }
}

TEST_F(Effects, MoveTheContentWithTheFace) {
    const Ref<Node> tile = app.OpenText(R"(
tile: size=100,60
    Picture
    RoundBevelEffect bevelDistance=6.7 child=content
    LayoutGroupButtonBevel padding=8
    content: anchors=fill ignoresLayout=true
    icon: width=20
)");
    const auto padding = [&] { return tile->Get<LayoutGroupButtonBevel>()->padding; };
    EXPECT_EQ(app.Find("content")->position, Vec2(0, 6.7f));
    EXPECT_EQ(padding(), (Edges{8, 8, 8, 2}));
    const float height = tile->PreferredLength(&Vec2::y);
    for (const float distance : {9.0f, -15.0f}) {
        tile->Get<RoundBevelEffect>()->SetBevelDistance(distance);
        app.Step();
        EXPECT_EQ(tile->PreferredLength(&Vec2::y), height) << "the page stays as it is at " << distance;
    }
    EXPECT_EQ(app.Find("content")->position, Vec2(0, -15));
    EXPECT_EQ(padding(), (Edges{8, 8, 8, 23}));
}

TEST_F(Effects, LeaveTheContentOnTheFaceInAnotherWindow) {
    app.stage.screen.pixels = TestApp::phone;
    const Ref<Node> tile = app.OpenText(R"(
tile: size=100,60
    Picture
    RoundBevelEffect bevelDistance=6
    LayoutGroupButtonBevel padding=8 | wide padding=4
)");
    for (const auto& [window, top] : {std::pair{TestApp::phoneOnItsSide, 4 - 6}, {TestApp::phone, 8 - 6}}) {
        app.stage.screen.pixels = window;
        app.Step();
        EXPECT_EQ(tile->Get<LayoutGroupButtonBevel>()->padding.top, top);
    }
}

TEST_F(Effects, KeepAnEmptyTrackPaleAndItsRimDark) {
    const std::tuple<const char*, Rgba, Rgba> tracks[] = {
        {"1C73E1", {0x1C, 0x73, 0xE1, 255}, {0xE3, 0xEE, 0xFB, 255}},  // dark enough as it is
        {"EBA000", {0x9E, 0x6B, 0x00, 255}, {0xFD, 0xF4, 0xDF, 255}}};
    for (const auto& [color, rim, inside] : tracks) {
        const Ref<Node> track = app.OpenText("track: size=100,60\n    Picture color=" + std::string(color) +
                                             "\n    TrackEffect light=false");
        Mesh mesh;
        AddRectangle(mesh, track->rect, {{0, 0}, {1, 1}}, Rgba());
        track->Get<MeshEffect>()->Reshape(mesh);
        for (const auto& [vertex, wanted] : {std::pair{mesh.front(), rim}, {mesh.back(), inside}}) {
            EXPECT_NEAR(vertex.color.r, wanted.r, 1) << color;
            EXPECT_NEAR(vertex.color.g, wanted.g, 1) << color;
            EXPECT_NEAR(vertex.color.b, wanted.b, 1) << color;
        }
    }
}

TEST_F(Effects, TakeTheirRadiusFromTheNode) {
    const auto open = [&](const std::string& driver) {
        return app.OpenText("card: size=100,60\n    Picture\n    RoundEffect\n    " + driver)->Get<RoundEffect>();
    };
    const auto radius = [&](const std::string& driver) { return open(driver)->Radius(); };
    EXPECT_EQ(radius("DynamicCorners"), 30);
    EXPECT_EQ(radius("DynamicCorners widthHeightWeight=0"), 50);
    EXPECT_EQ(radius("DynamicCorners widthHeightWeight=-3 percentage=0.5"), 25);
    EXPECT_EQ(radius("Panel"), 15);
    EXPECT_FALSE(open("Panel roundedCorner=NoBorder")->IsRunning());
}

TEST_F(Effects, MoveCorners) {
    const auto corners = [&](const std::string& effect) { return CornersOf(Reshaped(effect), 0); };
    using Places = std::vector<Vec2>;
    EXPECT_EQ(corners("SkewedEffect topLeft=5,6 bottomRight=-7,0"),
              (Places{{-50, -30}, {-45, 36}, {50, 30}, {43, -30}}));
    EXPECT_EQ(corners("SkewedEffect range=50 randomTopLeft=true xAxis=false yAxis=false")[1], Vec2(-50, 30));
    EXPECT_EQ(corners("SlantEffect offset=4"), (Places{{-54, -30}, {-46, 30}, {54, 30}, {46, -30}}));
    EXPECT_EQ(corners("SlantEffect slantType=TopRight offset=4"), (Places{{-50, -30}, {-50, 30}, {54, 30}, {50, -30}}));
    EXPECT_EQ(corners("Slant2Effect"), (Places{{-50, -30}, {-150, 30}, {150, 30}, {50, -30}}));
}

TEST_F(Effects, RaiseAndSinkPicturesWithSquareCorners) {
    const std::string tile = "BevelEffect bevelColorTint=FF0000 pressedColor=0000FF bevelDistance=";
    Mesh mesh = Reshaped(tile + "18");
    EXPECT_EQ(CornersOf(mesh, 1), (std::vector<Vec2>{{-50, -30}, {-50, -12}, {50, -12}, {50, -30}}));
    EXPECT_EQ(mesh[rectangleSize].color, Rgba(255, 0, 0, 255));
    mesh = Reshaped(tile + "-15");
    EXPECT_EQ(CornersOf(mesh, 1), (std::vector<Vec2>{{-50, 15}, {-50, 30}, {50, 30}, {50, 15}}));
    EXPECT_EQ(mesh[rectangleSize].color, Rgba(0, 0, 255, 255));
}

TEST_F(Effects, TiltCardsALittle) {
    const Vec2 corner = CornersOf(Reshaped("RandomRotation range=10"), 0)[1];
    EXPECT_NEAR(corner.Length(), Vec2(-50, 30).Length(), 0.01f);
    EXPECT_LT((corner - Vec2(-50, 30)).Length(), 5.1f);

    card = app.OpenText("card:\n    PanelRandomRotation randomRange=2,10");
    const Ref<PanelRandomRotation> tilt = card->Get<PanelRandomRotation>();
    const float degrees = std::abs(card->rotation.z);
    EXPECT_TRUE(degrees >= 2 && degrees <= 10) << degrees;
    EXPECT_EQ(tilt->GetCurrentRotation(), card->rotation);
    tilt->SetCurrentRotation({0, 0, 4});
    EXPECT_EQ(card->rotation.z, 4);
}

TEST_F(Effects, PutColouredCopiesBehindThePicture) {
    Reshaped("ChromaticEffect");
    const Ref<ChromaticEffect> effect = card->Get<ChromaticEffect>();
    effect->SetAbberations({{{1, 0, 0, 1}, {10, 0}}, {{0, 0, 1, 0.5f}, {0, -10}}});
    Mesh mesh;
    AddRectangle(mesh, {{0, 0}, {1, 1}}, {}, Rgba(255, 255, 255, 51));
    static_cast<MeshEffect&>(*effect).Reshape(mesh);
    ASSERT_EQ(mesh.size(), 3 * rectangleSize);
    EXPECT_EQ(mesh[0].color, Rgba(255, 0, 0, 51));
    EXPECT_EQ(mesh[0].position, Vec2(10, 0));
    EXPECT_EQ(mesh[6].color, Rgba(0, 0, 255, 25));
    EXPECT_EQ(mesh[6].position, Vec2(0, -10));
    EXPECT_EQ(mesh[12].color, Rgba(255, 255, 255, 51));
    EXPECT_EQ(mesh[12].position, Vec2(0, 0));
}

TEST_F(Effects, CircleOnlyWhileTheyAreOn) {
    const Ref<Node> icon = app.OpenText(R"(
icon: size=100,100
    Picture
    ChromaticEffect
    ChromaticAnimator effect=icon colors=FF0000,00FF00,0000FF onAnimationTime=0.5 radiusScaler=20 movementScale=3
)");
    const Ref<ChromaticAnimator> animator = icon->Get<ChromaticAnimator>();
    const Ref<ChromaticEffect> effect = icon->Get<ChromaticEffect>();
    effect->SetEnabled(false);
    animator->SetOn(true);
    EXPECT_TRUE(effect->IsRunning());
    app.Step(60);
    animator->SetOn(false);
    app.Step(15);
    EXPECT_TRUE(effect->IsRunning()) << "the circle is still shrinking";
    app.Step(20);
    EXPECT_FALSE(effect->IsRunning());
}

TEST_F(Effects, DrawLinesWithoutGaps) {
    const Ref<Node> line = app.OpenText("line: scale=100\n    LineRendererUI LineThickness=10");
    line->Get<LineRendererUI>()->SetPoints({{0, 0}, {100, 0}, {100, 100}});
    Painter painter;
    painter.Begin({.pixels = {1080, 1920}, .reference = {1080, 1920}});
    app.stage.Draw(painter);
    const auto place = [&](std::size_t i) { return (painter.frame.points[i].pixel - Vec2{540, 960}) * 0.01f; };
    ASSERT_EQ(painter.frame.points.size(), 2 * rectangleSize);
    EXPECT_EQ(painter.frame.batches.at(0).texture, nullptr);
    const Vec2 expected[] = {{0, -5}, {0, 5}, {100, 5}, {100, 5}, {100, -5}, {0, -5},
                             {100, -5}, {100, 5}, {95, 100}, {95, 100}, {105, 100}, {100, -5}};
    for (std::size_t i = 0; i < std::size(expected); ++i) EXPECT_LT((place(i) - expected[i]).Length(), 0.01f) << i;
}

}  // namespace
}  // namespace Kelmo
