// Places things in a scene where no row or column does: along an edge of the screen, or along a curve.
#pragma once

#include "core/engine.h"
#include "engine/world/world_camera.h"

namespace Kelmo {

// PinTransformsToCameraEdges items=sun:Top:40,tree:Left:0
class PinTransformsToCameraEdges : public Component {
    DESCRIBED
public:
    enum class Edge { Left, Right, Top, Bottom };
    struct Item {
        Ref<Node> target;
        Edge edge = Edge::Left;
        float paddingPixels = 0;
        Vec3 worldOffset;            // on top of that
        bool clampFreeAxis = false;  // not beyond the other two edges, either
    };

    void UpdateAll();
    void SetPosition(const Item&) const;

    Ref<WorldCamera> selectedCamera;  // without one, the main camera of each target's world, or else the canvas's
    std::vector<Item> items;

private:
    void OnStarted() override { UpdateAll(); }
};

void Read(const Setting&, PinTransformsToCameraEdges::Item&);

class Spline3DLayout : public Component {
    DESCRIBED
public:
    void UpdateLayout();  // spreads them from p0 to p2, bent towards p1
    void EnableElementAt(int index);
    void ClearElements();

    std::vector<Ref<Node>> layoutElements;

private:
    Ref<Node> elementContainer;
    Vec3 offset;
    Ref<Node> p0, p1, p2;
};

}  // namespace Kelmo
