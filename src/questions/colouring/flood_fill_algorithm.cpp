#include "questions/colouring/flood_fill_algorithm.h"
#include "core/object_graph.h"
#include "core/smart_logger.h"

namespace Kelmo::App::Mission {

DESCRIBE(FloodFillAlgorithm, singleton())

static SmartLogger& FillLog() { return SmartLogger::GetLogger<FloodFillAlgorithm>(); }

static std::string ChannelsOf(Rgba color) {
    return FormatText("RGBA({0}, {1}, {2}, {3})", int{color.r}, int{color.g}, int{color.b}, int{color.a});
}

static Rgba RoundedToEven(Color color) {
    const auto byte = [](float share) {
        return static_cast<std::uint8_t>(std::nearbyint(std::clamp(share, 0.0f, 1.0f) * 255));
    };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

void FloodFillAlgorithm::FloodFillAtPoint(int x, int y, const PaintSurface& texture, Color color,
                                          std::function<void()> onCompleted) {
    tex = texture;
    OnCompleted = std::move(onCompleted);
    nodeCount = 0;
    if (x >= 0 && x < tex->width && y >= 0 && y < tex->height) {
        flattenedPixelArray.assign(tex->Pixels().begin(), tex->Pixels().end());
        FloodFill(tex->width, tex->height, x, y, RoundedToEven(color), Row(y)[x]);
    }
    FloodfillComplete();
}

void FloodFillAlgorithm::FloodFill(int width, int height, int x, int y, Rgba target, Rgba start) {
    FillLog().Debug("Begin FloodFill: Img (w x h): ({0} x {1}), Click Pos (x, y): ({2},{3}), targetCol: {4}, "
                    "pixelCol: {5}, arraySize: {6}",
                    width, height, x, y, ChannelsOf(target), ChannelsOf(start), flattenedPixelArray.size());
    stack.clear();
    Push({x, y});
    if (ColorMatch(start, TextureUtilities::outline) || ColorMatch(start, target)) return;
    while (!stack.empty()) {
        const Point next = stack.back();
        stack.pop_back();
        FillRun(next, target, start);
    }
    tex->SetPixels(flattenedPixelArray);
    FillLog().Debug("End FloodFill: Total stack size: {0}", nodeCount);
}

void FloodFillAlgorithm::FillRun(Point at, Rgba target, Rgba start) {
    Rgba* const row = Row(at.y);
    if (!ColorMatch(row[at.x], start)) return;  // reached from another side meanwhile
    int left = at.x, right = at.x;
    while (left > 0 && ColorMatch(row[left - 1], start)) --left;
    while (right < tex->width && ColorMatch(row[right], start)) ++right;
    std::fill(row + left, row + right, target);
    if (at.y > 0) PushRuns(left, right, at.y - 1, start);
    if (at.y < tex->height - 1) PushRuns(left, right, at.y + 1, start);
}

void FloodFillAlgorithm::PushRuns(int left, int right, int y, Rgba start) {
    const Rgba* const row = Row(y);
    bool isInRun = false;
    for (int x = left; x < right; ++x) {
        const bool matches = ColorMatch(row[x], start);
        if (matches && !isInRun) Push({x, y});
        isInRun = matches;
    }
}

void FloodFillAlgorithm::Push(Point point) {
    stack.push_back(point);
    ++nodeCount;
}

// Surfaces have their upper row first.
Rgba* FloodFillAlgorithm::Row(int y) { return &flattenedPixelArray[std::size_t(tex->height - 1 - y) * tex->width]; }

void FloodFillAlgorithm::FloodfillComplete() {
    FillLog().Debug("Flood fill complete");
    tex = nullptr;
    if (const auto call = std::exchange(OnCompleted, nullptr)) call();
}

}  // namespace Kelmo::App::Mission
