// Flows things of a world into rows, and the rows into one frame after another: the posters on a wall.
//
//     wall:
//         FrameLayoutGroup spacing=0.1 frames=-7.5,3,-5.1,6.9,5.1,1,7.5,6.9      # left, bottom, right, top of each
//         poster:
//             FrameLayoutElement bounds=-1.2,-0.8,1.2,0.8
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

#include <span>

namespace Kelmo::Junior {

struct IFrameLayoutElement {
    virtual Node& Placement() const = 0;
    virtual Rect GetBounds() const = 0;  // in the group's coordinates
};

class FrameLayoutElement : public Component, public IFrameLayoutElement {
    DESCRIBED
public:
    Node& Placement() const override { return *node; }
    Rect GetBounds() const override { return bounds; }

    Rect bounds{{-1, -2}, {1, 2}};
};

enum class LayoutAlignment { Start, Center, End };

class FrameLayoutGroup : public Component {
    DESCRIBED
public:
    void LayoutChildren();  // those that find no room stay where their own bounds are

    Vec2 spacing{1, 1};
    LayoutAlignment lineAlignment = LayoutAlignment::Center;
    bool layoutOnEnable = false;
    std::vector<Rect> frames;

private:
    void OnEnabled() override;
    void OnCreated() override;

    std::size_t FillFrame(Rect frame, std::span<Rect> boxes) const;  // returns how many it has taken
    void ApplyRowAlignment(std::span<Rect> row, Rect frame) const;

    std::vector<float> frameEdges;  // as the template has them
};

}  // namespace Kelmo::Junior
