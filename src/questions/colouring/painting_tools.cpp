#include "questions/colouring/painting_tools.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(BrushTool, property<&T::brushStamp>())
DESCRIBE(EraserTool, extends<BrushTool>())
DESCRIBE(BucketTool, inject<&T::algorithm>())

Vec2 Tool::PixelAt(Vec2 onStage) const {
    return DrawingUtilities::ConvertScreenToPixelCoordinates(onStage, *node, drawingCanvas->width,
                                                             drawingCanvas->height);
}

// The dab has no soft edge, so that the bucket can give a whole stroke another colour.
void BrushTool::AfterAwake() {
    stamp = std::make_shared<PixelSurface>(brushStamp->artwork.DrawWhole(1));
    std::vector<Rgba> hard;
    for (const Rgba pixel : stamp->Pixels())
        hard.push_back(pixel.a < 128 ? TextureUtilities::transparent : TextureUtilities::white);
    stamp->SetPixels(hard);
    brushRadius = static_cast<float>(stamp->width) / 2;
    logger->Debug("Brush Radius: {0}", brushRadius);
}

// A drag is noticed only some way from where the finger came down.
void BrushTool::OnBeginDrag(Pointer& pointer) {
    used();
    AddStroke(pointer.position - pointer.moved, pointer.pressedAt);
}

void BrushTool::OnDrag(Pointer& pointer) { AddStroke(pointer.position - pointer.moved, pointer.position); }

void BrushTool::OnClick(Pointer& pointer) {
    used();
    points.push_back(pointer.position);
}

void BrushTool::AddStroke(Vec2 from, Vec2 to) {
    points.insert(points.end(), {from, to});
    DrawingUtilities::InterpolateBetweenPoints(from, to, brushRadius, points);
}

void BrushTool::StampPoints() {
    const std::vector<Vec2> waiting = std::exchange(points, {});
    if (!drawingCanvas) return;
    for (const Vec2 point : waiting) {
        const Vec2 pixel = PixelAt(point);
        drawingCanvas->Stamp(static_cast<int>(std::lround(pixel.x - brushRadius)),
                             drawingCanvas->height - static_cast<int>(std::lround(pixel.y + brushRadius)), *stamp,
                             curColor);
    }
}

void BucketTool::OnClick(Pointer& pointer) {
    if (isFloodFilling || !drawingCanvas) return;
    isFloodFilling = true;
    used();
    const Vec2 pixel = PixelAt(pointer.position);
    algorithm->FloodFillAtPoint(static_cast<int>(pixel.x), static_cast<int>(pixel.y), drawingCanvas, curColor,
                                [this] { isFloodFilling = false; });
}

}  // namespace Kelmo::App::Mission
