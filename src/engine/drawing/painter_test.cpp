#include "engine/drawing/atlas.h"
#include "engine/drawing/painter.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

std::vector<Vertex> Square(float size, Rgba color = {}) {
    const float half = size / 2;
    const Vertex bl{{-half, -half}, {0, 0}, color}, tl{{-half, half}, {0, 1}, color}, tr{{half, half}, {1, 1}, color},
        br{{half, -half}, {1, 0}, color};
    return {bl, tl, tr, tr, br, bl};
}

class Painting : public testing::Test {
protected:
    Painting() { painter.Begin({.pixels = {200, 100}, .reference = {400, 200}}); }

    // Twice the area that the frame covers, in pixels.
    float Area() const {
        float area = 0;
        const auto& points = painter.frame.points;
        for (std::size_t i = 0; i < points.size(); i += 3) {
            const Vec2 a = points[i + 1].pixel - points[i].pixel, b = points[i + 2].pixel - points[i].pixel;
            area += std::abs(a.x * b.y - a.y * b.x) / 2;
        }
        return area;
    }

    Painter painter;
};

TEST_F(Painting, CountsPixelsFromTheLowerLeft) {
    painter.Triangles({}, Square(100));
    EXPECT_EQ(painter.frame.points[0].pixel, (Vec2{75, 25}));
    EXPECT_EQ(painter.frame.points[2].pixel, (Vec2{125, 75}));
}

TEST_F(Painting, NestsAlphaAndMultipliesColoursByIt) {
    painter.PushAlpha(0.5f);
    painter.PushAlpha(0.5f);
    painter.Triangles({}, Square(10, {200, 100, 0, 255}));
    painter.PopAlpha();
    painter.PopAlpha();
    painter.Triangles({}, Square(10, {200, 100, 0, 255}));
    EXPECT_EQ(painter.frame.points[0].color, (Rgba{50, 25, 0, 64}));
    EXPECT_EQ(painter.frame.points[6].color, (Rgba{200, 100, 0, 255}));
}

TEST_F(Painting, CutsAtTurnedAndNestedClips) {
    painter.PushClip({}, {{0, -1000}, {1000, 1000}});
    painter.Triangles({}, Square(100));
    EXPECT_FLOAT_EQ(Area(), 25 * 50);
    painter.Triangles({}, Square(100), {.clipped = false});
    EXPECT_FLOAT_EQ(Area(), 25 * 50 + 50 * 50);

    painter.Begin({.pixels = {200, 200}, .reference = {200, 200}});
    painter.PushClip(Transform::Of({}, {0, 0, 45}, {-1, 1, 1}), {{-50, -50}, {50, 50}});
    painter.Triangles({}, Square(1000));
    EXPECT_NEAR(Area(), 100 * 100, 0.1f);
    painter.PushClip({}, {{0, -1000}, {1000, 1000}});
    painter.Triangles({}, Square(1000));
    EXPECT_NEAR(Area(), 100 * 100 * 1.5f, 0.1f);
    painter.PushClip({}, {{-20, 0}, {-10, 10}});
    painter.PushClip({}, {{-1000, -1000}, {1000, 1000}});
    painter.Triangles({}, Square(1000));
    EXPECT_NEAR(Area(), 100 * 100 * 1.5f, 0.1f) << "two clips that share nothing leave nothing";
}

TEST_F(Painting, DrawsPlainAndSmallPicturesInOneBatch) {
    Atlas atlas;
    const Ref<Patch> first = atlas.Add(Bitmap(20, 10)), second = atlas.Add(Bitmap(10, 20));
    const Texture large(2000, 2000);
    painter.Triangles({}, Square(10));
    painter.Triangles({}, Square(10), {.texture = &first->texture, .area = first->area});
    painter.Triangles({}, Square(10));
    painter.Triangles({}, Square(10), {.texture = &second->texture, .area = second->area});
    EXPECT_EQ(painter.frame.batches.size(), 1u);
    painter.Triangles({}, Square(10), {.texture = &large});
    painter.Triangles({}, Square(10));
    painter.Triangles({}, Square(10), {.mixed = {255, 255, 255, 128}});
    EXPECT_EQ(painter.frame.batches.size(), 4u);
}

TEST(Atlas, KeepsPicturesApartAndUsesFreedPlacesAgain) {
    Atlas atlas;
    std::vector<Ref<Patch>> patches;
    const Texture* first = nullptr;
    for (int i = 0; i < 3000; ++i) {
        patches.push_back(atlas.Add(Bitmap(10 + i * 7 % 90, 10 + i * 13 % 60)));
        if (!first) first = &patches[0]->texture;
        EXPECT_EQ(&patches.back()->texture, first) << "picture " << i;
        if (patches.size() > 90) patches.erase(patches.begin() + i * 31 % 90);
    }
    for (const Ref<Patch>& a : patches)
        for (const Ref<Patch>& b : patches) {
            const bool apart = a == b || a->area.max.x < b->area.min.x || b->area.max.x < a->area.min.x ||
                               a->area.min.y < b->area.max.y || b->area.min.y < a->area.max.y;
            ASSERT_TRUE(apart);
        }
}

}  // namespace
}  // namespace Engine
