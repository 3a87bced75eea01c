// Lets two fingers make something larger or smaller. Whoever owns one calls it in each frame in which both are down:
//
//     if (bothAreDown) zoom.ZoomUnzoomMove();
//     else zoom.isCenterPivotInitialized = false;
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class ZoomHelper {
public:
    ZoomHelper(Node& zoomableObject, float minZoom, float maxZoom, float multiplier = 0.001f);
    void ZoomUnzoomMove();

    float PINCHTOZOOMMULTIPLIER;  // scale for each unit that the fingers part
    Rect STARTINGRECT;            // where the object was, in its parent
    bool isCenterPivotInitialized = false;

private:
    void UpdateStartingRect();
    void MovePivotTo(Vec2 onStage);
    void Zoom(float amount);

    Weak<Node> zoomableObject;
    float minZoom, maxZoom;
    float fingerDistance = 0;
};

}  // namespace Kelmo
