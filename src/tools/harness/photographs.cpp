#include "tools/harness/photographs.h"

#include "core/smart_logger.h"
#include "engine/canvas/groups.h"
#include "engine/scene/stage.h"

#include <cstring>

namespace Kelmo::TDD {

static void SetAlphaOffCamera(Node& branch, float alpha) {
    static const Layer offCamera("OffCameraLayer");
    if (branch.layer == offCamera)
        (branch.Get<CanvasGroup>() ? *branch.Get<CanvasGroup>() : branch.Add<CanvasGroup>()).alpha = alpha;
    for (const Ref<Node>& child : branch.Children()) SetAlphaOffCamera(*child, alpha);
}

Routine TakePhotograph(Stage& stage, Bitmap& photograph) {
    constexpr int mostFrames = 10;  // a film is never done with decoding
    Painter painter;
    for (int frame = 1;; ++frame) {
        co_await EndOfFrame();
        SetAlphaOffCamera(stage.Root(), 0);
        painter.Begin(stage.screen);
        stage.Draw(painter);
        SetAlphaOffCamera(stage.Root(), 1);
        if (!stage.workers.AreBusy() || frame == mostFrames) break;
        co_await NextFrame();
    }
    photograph = stage.Shared<Darkroom>().develop(painter, stage.screen.pixels);
}

static constexpr int bytesPerPixel = 4;

static bool CompareColors(const std::uint8_t* a, const std::uint8_t* b) {
    constexpr float tolerance = 0.025f * 255;
    for (int channel = 0; channel < bytesPerPixel; ++channel)
        if (static_cast<float>(std::abs(a[channel] - b[channel])) >= tolerance) return false;
    return true;
}

// Forgives an edge that has moved by one pixel. At the sides, neighbours wrap to the next row.
static bool MatchSurroundingPixels(const Bitmap& reference, int index, const std::uint8_t* color) {
    const int width = reference.width, count = width * reference.height;
    for (const int step : {-1, -width, 1, width, -width - 1, -width + 1, width - 1, width + 1})
        if (const int other = index + step; other >= 0 && other < count)
            if (CompareColors(&reference.bytes[other * bytesPerPixel], color)) return true;
    return false;
}

Comparison CompareTextures(const Bitmap& photograph, const Bitmap& reference) {
    if (photograph.width != reference.width || photograph.height != reference.height) {
        SmartLogger::GetLogger<Comparison>().Error(
            "Texture comparison have different image sizes: \"{0} {1}/{2} vs {3} {4}/{5}\"", "photograph",
            photograph.width, photograph.height, "reference", reference.width, reference.height);
        return {};
    }

    static constexpr Rgba black{0, 0, 0, 255}, cyan{0, 255, 255, 255}, red{255, 0, 0, 255};
    const int count = photograph.width * photograph.height;
    Bitmap difference(photograph.width, photograph.height);
    const std::uint8_t *const taken = photograph.bytes.data(), *const wanted = reference.bytes.data();
    int matches = 0;
    for (int index = 0, at = 0; index < count; ++index, at += bytesPerPixel) {
        const Rgba* mark = &black;
        if (!CompareColors(taken + at, wanted + at))
            mark = MatchSurroundingPixels(reference, index, taken + at) ? &cyan : &red;
        matches += mark != &red;
        std::memcpy(difference.bytes.data() + at, mark, bytesPerPixel);
    }
    return {static_cast<float>(matches) / static_cast<float>(count), std::move(difference)};
}

}  // namespace Kelmo::TDD
