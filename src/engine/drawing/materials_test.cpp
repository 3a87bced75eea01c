#include "engine/drawing/picture.h"
#include "engine/drawing/pixel_surface.h"
#include "testing/test_app.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Rgba PixelOf(const Bitmap& picture, int x, int y) {
    const std::uint8_t* const at = picture.At(x, y);
    return {at[0], at[1], at[2], at[3]};
}

// Takes its second picture from right to left.
struct MirroredSecondUv : MeshEffect {
    void Reshape(Mesh& mesh) override {
        for (Vertex& vertex : mesh) vertex.uv2 = {1 - vertex.uv.x, 0.5f};
    }
};

TEST(Material, ShadesAGraphicWithItsSecondPictureAndParametersAndCountsAsAChange) {
    static constexpr Shader cutOut{R"(
        uniform vec3 inks[2];
        vec4 Shade() { return Base() * vec4(inks[1], 1.0) * texture(secondPicture, uv2).a; })"};
    TestApp app({32, 32});
    PixelSurface mask(8, 1);
    mask.Write(0, 0, PixelSurface(4, 1, {}));
    Picture& picture = app.stage.Root().Add<Picture>();
    app.stage.Root().Add<MirroredSecondUv>();
    picture.material = Material{.shader = &cutOut, .secondPicture = mask.texture};
    picture.material->Set("inks", {1, 0, 0, 0, 1, 0});
    const Bitmap shown = app.Picture();
    EXPECT_EQ(PixelOf(shown, 4, 16), Rgba(0, 0, 0, 255));
    EXPECT_EQ(PixelOf(shown, 28, 16), Rgba(0, 255, 0, 255));

    const auto isDrawn = [&] {
        Painter painter;
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return TestScreen().Draw(painter, app.stage.screen.pixels);
    };
    isDrawn();
    EXPECT_FALSE(isDrawn());
    picture.material->Set("inks", {1, 0, 0, 0, 0, 1});
    EXPECT_TRUE(isDrawn());
    mask.Fill({});
    EXPECT_TRUE(isDrawn());
    EXPECT_FALSE(isDrawn());
}

TEST(PixelSurface, KeepsPixelsExactlyAndShowsThem) {
    TestApp app({32, 32});
    constexpr Rgba faint{201, 7, 90, 3}, blue{0, 0, 255, 255};
    PixelSurface surface(32, 32, faint);
    app.stage.Root().Add<Picture>().sprite = surface.sprite;
    surface.Write(-4, -4, PixelSurface(20, 20, blue));
    surface.Stamp(8, 8, PixelSurface(40, 4, {255, 255, 255, 255}), {1, 0, 0, 1});
    surface.Stamp(0, 0, PixelSurface(2, 2, {255, 255, 255, 102}));
    surface.Stamp(0, 0, PixelSurface(32, 32));
    surface.Stamp(32, -9, PixelSurface(9, 9, blue));
    EXPECT_EQ(surface.At(16, 16), faint);
    EXPECT_EQ(surface.At(15, 15), blue);
    EXPECT_EQ(surface.At(31, 8), Rgba(255, 0, 0, 255));
    EXPECT_EQ(surface.At(1, 1), Rgba(102, 102, 255, 255));
    const Bitmap shown = app.Picture();
    EXPECT_EQ(PixelOf(shown, 4, 14), blue);
    EXPECT_EQ(PixelOf(shown, 20, 10), Rgba(255, 0, 0, 255));
    EXPECT_EQ(PixelSurface(shown).At(4, 14), blue);
}

}  // namespace
}  // namespace Kelmo
