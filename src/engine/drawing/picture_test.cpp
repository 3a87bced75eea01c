#include "engine/drawing/picture.h"

#include "engine/crypto/crypto.h"
#include "engine/drawing/svg.h"
#include "testing/test_app.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

constexpr Rgba red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255}, white{};

// Red and green above, blue and white in the larger part below; 16 units wide.
Ref<Sprite> FourColors() {
    Bitmap bitmap(16, 16);
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) {
            const Rgba color = y < 5 ? (x < 8 ? red : green) : (x < 8 ? blue : white);
            std::memcpy(bitmap.At(x, y), &color, 4);
        }
    return Make<Sprite>(Artwork(EncodePng(bitmap)));
}

// A letter for each square of 8 pixels.
std::string Letters(const Bitmap& picture) {
    std::string letters;
    for (int y = 4; y < picture.height; y += 8) {
        for (int x = 4; x < picture.width; x += 8) {
            const std::uint8_t* at = picture.At(x, y);
            const int key = (at[0] > 127) + 2 * (at[1] > 127) + 4 * (at[2] > 127);
            letters += ".RGYBMCW"[key];
        }
        letters += '/';
    }
    return letters;
}

TEST(Bitmap, TakesWholePicturesOfASensibleSizeOnly) {
    const std::string whole = EncodePng(Bitmap(3, 2));
    EXPECT_EQ(Decode(whole).width, 3);
    std::string huge = whole;
    huge[17] = huge[21] = 1;  // 65,539 by 65,538 pixels
    for (const std::string& file : {huge, whole.substr(0, whole.size() - 6), whole.substr(0, 30), std::string("RIFF"),
                                    std::string("\xff\xd8\xff"), std::string("GIF89a"), std::string()})
        EXPECT_THROW(Decode(file), std::invalid_argument) << file.size();
}

TEST(Picture, ShowsASpriteInEveryWay) {
    static constexpr std::tuple<const char*, const char*> cases[] = {
        {"", "RRRRGGGG/BBBBWWWW/BBBBWWWW/BBBBWWWW/"},
        {"fit=Inside", "..RRGG../..BBWW../..BBWW../..BBWW../"},
        {"fit=Cover", "BBBBWWWW/BBBBWWWW/BBBBWWWW/BBBBWWWW/"},
        {"fit=Cover focus=0.5,1", "RRRRGGGG/RRRRGGGG/BBBBWWWW/BBBBWWWW/"},
        {"kind=Tiled", "RGRGRGRG/BWBWBWBW/RGRGRGRG/BWBWBWBW/"},
        {"kind=Sliced", "RGGGGGGG/RGGGGGGG/BWWWWWWW/BWWWWWWW/"},
        {"uv=0.5,0,1.5,1", "GGGGRRRR/WWWWBBBB/WWWWBBBB/WWWWBBBB/"},
        {"filled=0.25", "RR....../BB....../BB....../BB....../"},
        {"filled=0.75 filledFrom=Right", "..RRGGGG/..BBWWWW/..BBWWWW/..BBWWWW/"},
        {"filled=0.5 filledFrom=Bottom", "......../......../BBBBWWWW/BBBBWWWW/"},
        {"filled=0.5 filledFrom=Top kind=Tiled", "RGRGRGRG/BWBWBWBW/......../......../"},
        {"color=FF0000", "RRRR..../....RRRR/....RRRR/....RRRR/"},
        {"mixed=0000FFFF", "BBBBBBBB/BBBBBBBB/BBBBBBBB/BBBBBBBB/"},
    };
    for (const auto& [settings, expected] : cases) {
        TestApp app;
        app.stage.screen = {.pixels = {64, 32}, .reference = {64, 32}};
        app.templates.Add("test", "test: anchors=fill\n    Picture " + std::string(settings));
        const Ref<Picture> picture = app.templates.Instantiate("test", app.stage.Root())->Get<Picture>();
        picture->sprite = FourColors();
        picture->sprite->borders = {.left = 8, .bottom = 8};
        EXPECT_EQ(Letters(app.Picture()), expected) << settings;
    }
}

TEST(Picture, ShowsTheLastSpriteUntilTheNextHasPixels) {
    TestApp app;
    app.stage.screen = {.pixels = {16, 16}, .reference = {16, 16}};
    Picture& picture = app.stage.Root().Add<Picture>();
    const auto lookAtOnce = [&] {
        Painter painter;
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return Letters(TestScreen().DrawOffscreen(painter, {16, 16}));
    };
    const Ref<Sprite> colors = picture.sprite = FourColors();
    EXPECT_EQ(lookAtOnce(), "../../");
    EXPECT_EQ(Letters(app.Picture()), "RG/BW/");
    picture.sprite = Make<Sprite>(Artwork(EncodePng(Bitmap(16, 16))));
    EXPECT_EQ(lookAtOnce(), "RG/BW/");
    EXPECT_EQ(Letters(app.Picture()), "../../");

    picture.sprite = colors;
    app.Picture();
    app.Step(2);
    picture.sprite = FourColors();
    EXPECT_EQ(lookAtOnce(), "../../") << "it has not been in sight";
}

TEST(Picture, ADrawingFillsItsPixelsToTheEdge) {
    const std::string drawing = R"(<svg xmlns="http://www.w3.org/2000/svg" width="1920" height="60">
<rect width="1920" height="60"/></svg>)";
    for (const float width : {1188.8f, 1196.8f, 1198.4f, 1200.0f, 1228.8f}) {
        const Bitmap drawn = DrawSvg(drawing, width / 1920).bitmap;
        EXPECT_EQ(drawn.width, std::ceil(width));
        EXPECT_EQ(drawn.At(drawn.width - 1, drawn.height / 2)[3], 255) << width;
    }
}

TEST(Picture, HasThePartsOfADrawingAtTheirPlace) {
    TestApp app;
    app.stage.screen = {.pixels = {32, 32}, .reference = {32, 32}};
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "kelmo-parts";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "four.svg") << R"(
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-2 -2 4 4" color="#123456">
        <g id="all"><rect id="left" x="-2" y="-2" width="2" height="3" fill="red"/>
        <rect id="right" y="-1" width="2" height="3" fill="currentColor"/></g></svg>)";
    app.stage.Shared<Sprites>().folders = {folder};
    Picture& picture = app.stage.Root().Add<Picture>();
    const auto look = [&](const char* name) {
        picture.sprite = app.stage.Shared<Sprites>().Find(name);
        return Letters(app.Picture());
    };
    EXPECT_EQ(look("four"), "RR../RRWW/RRWW/..WW/");
    EXPECT_EQ(look("four#right"), "..../..WW/..WW/..WW/");
    EXPECT_EQ(look("four#all!right"), "RR../RR../RR../..../");
    picture.color = {0, 0, 1, 1};
    EXPECT_EQ(look("four!left"), "..../..BB/..BB/..BB/") << "what has no colour of its own takes the picture's";
    EXPECT_THROW(look("four#middle"), std::invalid_argument);
}

TEST(Sprites, SurviveBrokenPicturesAndSaySo) {
    TestApp app;
    Sprites& sprites = app.stage.Shared<Sprites>();
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "kelmo-broken";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "torn.svg") << "<svg width='10' height='10'><rect";
    sprites.folders = {folder};
    for (const char* name : {"torn", "missing"}) {
        EXPECT_GT(sprites.Get(name)->size.x, 0);
        EXPECT_NE(app.TakeErrors().find(name), std::string::npos);
    }
    app.templates.Add("test", "test:\n    Picture sprite=missing");
    const Ref<Node> node = app.templates.Instantiate("test", app.stage.Root());
    EXPECT_EQ(app.TakeErrors(), "test.ui:2: the picture missing cannot be read: there is no such file\n");
    EXPECT_TRUE(node->Get<Picture>()->sprite) << "a blank card in its place";
}

TEST(Sprites, ReadEveryKindOfFileFromElsewhere) {
    TestApp app;
    const auto load = [&](const std::string& file) {
        std::optional<Vec2> size;
        const auto keep = [&](const Ref<Sprite>& sprite) { size = sprite ? sprite->size : Vec2(); };
        app.stage.Shared<Sprites>().Load("cover", file, keep);
        EXPECT_FALSE(size) << "the answer comes in a later frame";
        app.Step();
        return size.value();
    };
    const std::string webp =
        "UklGRjwAAABXRUJQVlA4IDAAAADQAQCdASoEAAQAAgA0JaACdLoB+AADsAD+8MQL/yC5YXXI1/8gP+QH/ID/+PIAAAA=";
    EXPECT_EQ(load(FromBase64(webp).value()), (Vec2{4, 4}));
    EXPECT_EQ(load(EncodePng(Bitmap(3, 2))), (Vec2{3, 2}));
    EXPECT_EQ(load("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 6 5'/>"), (Vec2{6, 5}));
    std::string damaged = EncodePng(Bitmap(30, 20));
    damaged.replace(damaged.find("IDAT") + 4, 9, 9, 'x');  // its pixels, while its head and its end are whole
    for (const std::string& wrong : {damaged, std::string("404 Not Found")}) EXPECT_EQ(load(wrong), Vec2());
    EXPECT_NE(app.TakeErrors().find("cover"), std::string::npos);
}

TEST(Sprites, AreDrawnAgainWhenTheyGrowAndForgottenWhenTheyWereNotNeeded) {
    TestApp app;
    Sprites& sprites = app.stage.Shared<Sprites>();
    const auto widthOf = [&](const char* name, float scale) {
        const auto pixels = [&] { return sprites.PixelsOf(*sprites.Find(name), scale, false); };
        pixels();
        app.Step(2);
        const auto [texture, area, place] = pixels();
        return texture ? std::lround(area.Size().x * static_cast<float>(texture->width)) : 0;
    };
    EXPECT_EQ(widthOf("things/apple", 0.5f), 120);
    EXPECT_EQ(widthOf("things/apple", 2), 480);
    EXPECT_EQ(widthOf("things/apple", 0.5f), 120) << "both sizes are kept";

    sprites.limit = 300 * 300 * 4;
    EXPECT_EQ(widthOf("things/bike", 1), 240);
    const Sprites::Pixels left = sprites.PixelsOf(*sprites.Find("things/apple"), 2, false);
    EXPECT_EQ(std::lround(left.area.Size().x * static_cast<float>(left.texture->width)), 120);

    sprites.limit = 1;
    for (const char* name : {"things/apple", "things/bike", "things/apple", "things/bike", "things/apple"}) {
        app.Step(3);
        EXPECT_EQ(widthOf(name, 1), 240) << "taking turns, each loses all its pixels again and again";
    }
}

TEST(Sprites, KeepOnlyASmallPictureOfALargeOneThatNobodyShowsAnyMore) {
    TestApp app;
    Sprites& sprites = app.stage.Shared<Sprites>();
    const auto widthOf = [&](const char* name, float scale) {
        const auto [texture, area, place] = sprites.PixelsOf(*sprites.Find(name), scale, false);
        return texture ? std::lround(area.Size().x * static_cast<float>(texture->width)) : 0;
    };
    const auto loadOthers = [&](std::vector<const char*> names) {
        for (const char* name : names) {
            app.Step(3);
            widthOf(name, 1);
            app.Step(3);
        }
    };
    widthOf("backgrounds/meadow", 0.5f);
    Ref<Sprite> shown = sprites.Find("backgrounds/meadow");
    loadOthers({"things/apple", "things/bike", "things/cat"});
    EXPECT_EQ(widthOf("backgrounds/meadow", 0.5f), 960) << "somebody may show it again soon";
    shown = nullptr;
    loadOthers({"things/dog", "things/fish", "things/car"});
    EXPECT_EQ(widthOf("backgrounds/meadow", 0.5f), 120);
    app.Step(2);
    EXPECT_EQ(widthOf("backgrounds/meadow", 0.5f), 960) << "it gets sharp again";
}

TEST(Renderer, DrawsOnlyWhatIsNew) {
    Renderer& renderer = TestScreen();
    Painter painter;
    Texture texture(Bitmap(1, 1));
    const auto draws = [&](Rgba color) {
        painter.Begin({.pixels = {16, 16}, .reference = {16, 16}});
        Mesh mesh;
        AddRectangle(mesh, {{0, 0}, {1, 1}}, {{0, 0}, {1, 1}}, color);
        painter.Triangles({}, mesh, {.texture = &texture});
        return renderer.Draw(painter, {16, 16});
    };
    EXPECT_TRUE(draws(red));
    EXPECT_FALSE(draws(red));
    EXPECT_TRUE(draws(blue));
    texture.Write(0, 0, Bitmap(1, 1));
    EXPECT_TRUE(draws(blue));
    EXPECT_FALSE(draws(blue));
    renderer.Forget();
    EXPECT_TRUE(draws(blue));
}

// A red face on a blue base: two shapes that touch.
class Halves : public MeshEffect {
    DESCRIBED
public:
    int calls = 0;
    void Reshape(Mesh& mesh) override {
        ++calls;
        const Rect all{mesh[0].position, mesh[2].position};
        const float middle = all.Centre().y;
        mesh.clear();
        AddRectangle(mesh, {all.min, {all.max.x, middle}}, {}, blue);
        AddRectangle(mesh, {{all.min.x, middle}, all.max}, {}, red);
    }
};
DESCRIBE(Halves, extends<MeshEffect>())

TEST(MeshEffect, RewritesTrianglesThatAreNew) {
    TestApp app;
    Node& node = app.stage.Root().AddChild("node");
    node.size = {20, 20};
    Picture& picture = node.Add<Picture>();
    Halves& halves = node.Add<Halves>();
    const auto callsOf = [&](auto change) {
        change();
        Painter painter;
        for (int i = 0; i < 2; ++i) {
            app.Step();
            painter.Begin(app.stage.screen);
            app.stage.Draw(painter);
        }
        return std::exchange(halves.calls, 0);
    };
    EXPECT_EQ(callsOf([] {}), 1);
    EXPECT_EQ(callsOf([] {}), 0);
    EXPECT_EQ(callsOf([&] { picture.color.a = 0.5f; }), 1);
    EXPECT_EQ(callsOf([&] { node.size.x = 30; }), 1);
    EXPECT_EQ(callsOf([&] { node.position.x = 30; }), 0);
    EXPECT_EQ(callsOf([&] { halves.MarkDirty(); }), 1);
    EXPECT_EQ(callsOf([&] { halves.SetEnabled(false); }), 0);
    EXPECT_EQ(callsOf([&] { halves.SetEnabled(true); }), 1);
}

TEST(MeshEffect, LeavesSmoothEdgesWithoutGaps) {
    TestApp app;
    app.stage.screen = {.pixels = {100, 100}, .reference = {100, 100}};
    app.stage.Root().Add<Picture>().color = {0, 1, 0, 1};
    Node& node = app.stage.Root().AddChild("node");
    node.size = {50, 50};
    node.rotation.z = 20;
    node.Add<Picture>();
    node.Add<Halves>();
    const Bitmap picture = app.Picture();
    int covered = 0, partly = 0;
    for (int y = 0; y < 100; ++y)
        for (int x = 0; x < 100; ++x) {
            const int ground = picture.At(x, y)[1];
            covered += 255 - ground;
            partly += ground > 10 && ground < 245;
            if (std::hypot(x - 50, y - 50) < 20) EXPECT_EQ(ground, 0) << "between the halves at " << x << ' ' << y;
        }
    EXPECT_NEAR(covered / 255.0, 50 * 50, 10);
    EXPECT_GT(partly, 150) << "pixels along the outline";
}

}  // namespace
}  // namespace Kelmo
