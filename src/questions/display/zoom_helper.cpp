#include "questions/display/zoom_helper.h"
#include "engine/scene/stage.h"

namespace Kelmo {

ZoomHelper::ZoomHelper(Node& zoomableObject, float minZoom, float maxZoom, float multiplier)
    : PINCHTOZOOMMULTIPLIER(multiplier), zoomableObject(zoomableObject), minZoom(minZoom), maxZoom(maxZoom) {
    UpdateStartingRect();
}

void ZoomHelper::UpdateStartingRect() {
    const Node& object = *zoomableObject.Get();
    const Vec2 half = object.RealSize() * (object.scale.x / 2);
    STARTINGRECT = {object.position - half, object.position + half};
}

void ZoomHelper::ZoomUnzoomMove() {
    if (!zoomableObject.Get()) return;
    std::vector<Vec2> fingers;
    for (const Pointer& pointer : zoomableObject.Get()->stage.pointers.All())
        if (pointer.isDown) fingers.push_back(pointer.position);
    if (fingers.size() < 2) return;
    const float distance = (fingers[1] - fingers[0]).Length();
    if (!isCenterPivotInitialized) {
        MovePivotTo((fingers[0] + fingers[1]) * 0.5f);
        fingerDistance = distance;
    }
    Zoom(distance - std::exchange(fingerDistance, distance));
}

// What lies between the fingers stays there while the rest grows away from it.
void ZoomHelper::MovePivotTo(Vec2 onStage) {
    isCenterPivotInitialized = true;
    Node& object = *zoomableObject.Get();
    const Vec2 onObject = object.ToStage().Inverse() * onStage;
    object.pivot = object.pivot + onObject / object.RealSize();
    object.position = object.position + onObject * object.scale.Flat();
}

void ZoomHelper::Zoom(float amount) {
    if (STARTINGRECT.Size().x == 0) UpdateStartingRect();
    Node& object = *zoomableObject.Get();
    const float step = PINCHTOZOOMMULTIPLIER * amount;
    const bool mayChange = step > 0 ? object.scale.x < maxZoom : object.scale.x > minZoom;
    if (!mayChange) return;
    object.scale.x += step;
    object.scale.y += step;
}

}  // namespace Kelmo
