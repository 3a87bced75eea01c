#include "questions/colouring/coloring_game.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;
using TextureUtilities::outline;
using TextureUtilities::transparent;
using TextureUtilities::white;

constexpr Rgba firstRed{0xff, 0x4d, 0x4d, 255}, lilac{0xac, 0x94, 0xfc, 255};

// Rows from above: # is an outline, o red, ? nearly transparent.
PaintSurface SurfaceOf(const std::vector<std::string>& rows) {
    const std::map<char, Rgba> colors{{'.', transparent}, {'#', outline}, {'o', firstRed}, {'?', {0, 0, 0, 1}}};
    std::vector<Rgba> pixels;
    for (const std::string& row : rows)
        for (const char sign : row) pixels.push_back(colors.at(sign));
    const PaintSurface surface = TextureUtilities::GetWhiteTexture(rows[0].size(), rows.size());
    surface->SetPixels(pixels);
    return surface;
}

TEST(FloodFillTest, FillsWhatIsConnectedAndOfExactlyOneColour) {
    const std::vector<std::string> page{".#...#.", ".#.#.#.", ".#.#?#.", "..#.#.."};
    const struct {
        int x, y;
        std::vector<std::string> filled;
        int pushes;
    } cases[] = {
        {2, 1, {".#ooo#.", ".#o#o#.", ".#o#?#.", "..#.#.."}, 4},
        {0, 3, {"o#...#.", "o#.#.#.", "o#.#?#.", "oo#.#.."}, 4},
        {6, 0, {".#...#o", ".#.#.#o", ".#.#?#o", "..#.#oo"}, 4},
        {1, 3, page, 1},
        {7, 0, page, 0},
        {0, -1, page, 0},
    };
    const auto algorithm = Make<FloodFillAlgorithm>();
    for (const auto& [x, y, filled, pushes] : cases) {
        const PaintSurface surface = SurfaceOf(page);
        int completions = 0;
        const auto tap = [&] {
            algorithm->FloodFillAtPoint(x, y, surface, *ColorFromHex("ff4d4d"), [&] { ++completions; });
        };
        tap();
        EXPECT_EQ(algorithm->nodeCount, pushes) << x << " " << y;
        tap();
        EXPECT_TRUE(std::ranges::equal(surface->Pixels(), SurfaceOf(filled)->Pixels())) << x << " " << y;
        EXPECT_EQ(completions, 2);
    }
}

TEST(ColouringTest, APictureLiesInTheMiddleWithTheOddPixelToTheRightAndAbove) {
    const PaintSurface page = SurfaceOf({"....", "....", "....", "...."});
    TextureUtilities::StampImageOntoTexture(*SurfaceOf({"#"}), *page);
    EXPECT_TRUE(std::ranges::equal(page->Pixels(), SurfaceOf({"....", "....", ".#..", "...."})->Pixels()));
}

class Easel : public QuestionApp {
public:
    using QuestionApp::QuestionApp;

    void Ask(const char* display, const char* picture) {
        Show({{"question_type", "coloringpicture"}, {"display_type", display}, {"question", "Kleur de walvis."},
              {"image_url", picture}});
    }
    void Push(const std::string& button) {
        Tap(button);
        Step(30);
    }
    void Take(const std::string& tool) {
        Push("ActiveToolButtonContainer");
        Push(tool + "ToolButton");
    }

    // Places are shares of the sheet. The finger gets there within one frame.
    void Stroke(Vec2 from, Vec2 to) {
        const Rect sheet = Find("sheet")->Bounds();
        stage.pointers.Press(0, sheet.PointAt(from));
        stage.pointers.Move(0, sheet.PointAt(to));
        stage.pointers.Release(0, sheet.PointAt(to));
        Step();
    }
    Rgba Seen(Vec2 place) {
        const ColoringGame& game = *Find("ColoringGame")->Get<ColoringGame>();
        const int x = place.x * game.paint->width, y = (1 - place.y) * game.paint->height;
        return game.paint->At(x, y).a > 0 || !game.fill ? game.paint->At(x, y) : game.fill->At(x, y);
    }
};

TEST(ColouringTest, WhatIsPaintedFilledAndErasedOutlastsEachChangeOfToolOnEveryScreen) {
    constexpr Vec2 whale{0.4f, 0.45f}, stroke{0.5f, 0.8f};
    for (const Vec2 canvas : {TestApp::phone, Vec2{1080, 2400}, TestApp::phoneOnItsSide, Vec2{3072, 1920}}) {
        Easel app(canvas);
        app.Ask("standard", "colouring/whale");
        EXPECT_TRUE(app.Sees("color_1.border"));
        EXPECT_FALSE(app.Sees("HintButton"));
        app.Stroke({0.1f, stroke.y}, {0.9f, stroke.y});
        for (float x = 0.1f; x < 0.9f; x += 0.005f) ASSERT_EQ(app.Seen({x, stroke.y}), firstRed) << x;

        app.Find("color_12")->Get<ColorButton>()->WhenClicked();
        EXPECT_FALSE(app.Sees("color_1.border"));
        app.Take("Bucket");
        app.Stroke(whale, whale);
        EXPECT_EQ(app.Seen(whale), lilac);
        EXPECT_EQ(app.Seen(stroke), firstRed);
        app.SavePicture(FormatText("colouring-{0}x{1}", canvas.x, canvas.y));

        app.Take("Eraser");
        app.Tap("color_2");
        app.Stroke(stroke, stroke + Vec2{0.1f, 0});
        EXPECT_EQ(app.Seen(stroke), white);
        EXPECT_EQ(app.Seen(whale), lilac);

        app.Take("Bucket");
        app.Push("ClearButton");
        EXPECT_EQ(app.Seen(whale), white);
        app.Take("Brush");
        app.Push("ClearButton");
        EXPECT_EQ(app.Seen(whale), lilac) << "small fingers slip";
        app.Push("ClearButton");
        EXPECT_EQ(app.Seen(whale), white);
        app.Take("Bucket");
        app.Tap("color_1");
        app.Stroke(whale, whale);
        EXPECT_EQ(app.Seen(whale), firstRed);
        app.Push("NextButton");
        EXPECT_EQ(app.Reports(), "right \"\"");

        app.Ask("standard", "colouring/owl");
        const auto isBare = [](Rgba pixel) { return pixel == white || pixel == outline || pixel == transparent; };
        EXPECT_TRUE(std::ranges::all_of(app.Find("ColoringGame")->Get<ColoringGame>()->paint->Pixels(), isBare));
        EXPECT_TRUE(app.Sees("sheet.brush"));
    }
}

TEST(ColouringTest, FreeDrawingHasAPictureToTraceAndNoBucket) {
    constexpr Vec2 middle{0.5f, 0.5f}, dot{0.2f, 0.8f};
    Easel app({1080, 2400});
    app.Ask("freedraw", "colouring/owl");
    EXPECT_TRUE(app.stage.pointers.multiTouch);
    EXPECT_FALSE(app.Sees("stencil"));
    app.Push("HintButton");
    EXPECT_TRUE(app.Sees("stencil"));
    app.Push("ActiveToolButtonContainer");
    EXPECT_TRUE(app.CanTap("EraserToolButton"));
    EXPECT_FALSE(app.Sees("BucketToolButton"));
    app.SavePicture("colouring-tools");
    app.Tap("overlay");
    app.Stroke(middle, {0.8f, 0.7f});
    app.Stroke(dot, dot);
    for (const Vec2 place : {middle, dot}) EXPECT_EQ(app.Seen(place), firstRed) << place.x;
    app.SavePicture("colouring-free");
    app.Push("ClearButton");
    EXPECT_EQ(app.Seen(middle), transparent);

    app.Ask("standard", "");
    EXPECT_NE(app.Dump().find("The picture got lost"), std::string::npos);
    app.Push("NextButton");
    EXPECT_EQ(app.Reports(), "right \"\"");
    app.Find("coloring_picture_question_screen")->SetActive(false);
    EXPECT_FALSE(app.stage.pointers.multiTouch);
}

}  // namespace
}  // namespace Kelmo
