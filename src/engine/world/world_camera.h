// An eye in a world, which looks along its node's z. The running cameras of a world are its stack: they draw one over
// the other, by their order.
#pragma once

#include "engine/drawing/render_target.h"
#include "engine/scene/node.h"

namespace Engine {

class WorldCamera : public Component {
    DESCRIBED
public:
    float fieldOfView = 60;      // from bottom to top
    float orthographicSize = 0;  // half the height that is seen; above 0 there is no perspective
    float near = 0.3f, far = 1000;
    std::optional<Projection> customProjection;  // in place of all these

    int order = 0;
    Rect viewport{{0, 0}, {1, 1}};  // of the world's rectangle or of the target, from the lower left corner
    Clear clear = Clear::ColorAndDepth;
    Color background{0, 0, 0, 0};
    LayerMask cullingMask = allLayers;
    std::shared_ptr<RenderTarget> target;  // in place of the world's rectangle

    float Aspect() const;  // width by height
    Projection Lens() const;
    Transform View() const;  // from the world to the camera
    bool Sees(const Bounds3&, Layer) const;

    // In the viewport, x and y run from 0 to 1 from the lower left corner, and z is the distance before the camera.
    Vec3 WorldToViewport(Vec3) const;
    Vec3 ViewportToWorld(Vec3) const;
    Ray ViewportRay(Vec2) const;  // from the near plane

    // On the stage, where pointers and the canvas have their places.
    Vec2 ViewportToStage(Vec2) const;
    Vec2 StageToViewport(Vec2) const;
    Vec2 WorldToStage(Vec3 point) const { return ViewportToStage(WorldToViewport(point).Flat()); }
    Ray RayAt(Vec2 onStage) const { return ViewportRay(StageToViewport(onStage)); }

    // On the screen, x and y are pixels from the lower left corner of the window, or of the target.
    Rect PixelRect() const;
    Vec3 WorldToScreen(Vec3) const;
    Vec3 ScreenToWorld(Vec3) const;
    Ray ScreenRay(Vec2 pixel) const { return ViewportRay(PixelRect().ShareAt(pixel)); }

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Projection PerspectiveLens() const;
    const Node& Holder() const;  // of its world
    Rect Opening() const;        // in the holder's coordinates
};

}  // namespace Engine
