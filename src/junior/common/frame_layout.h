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

enum class LayoutAxis { X, Y, Z };

struct LayoutBox {
    static LayoutBox Flat(Rect);
    Vec3 Min() const { return center - extents; }
    Vec3 Max() const { return center + extents; }

    Vec3 center, extents;  // half of its size
};

struct IFrameLayoutElement {
    virtual Node& Placement() const = 0;
    virtual LayoutBox GetBounds() const = 0;  // in the group's coordinates
};

class FrameLayoutElement : public Component, public IFrameLayoutElement {
    DESCRIBED
public:
    Node& Placement() const override { return *node; }
    LayoutBox GetBounds() const override { return LayoutBox::Flat(bounds); }

    Rect bounds{{-1, -2}, {1, 2}};
};

enum class LayoutAlignment { Start, Center, End };

class FrameLayoutGroup : public Component {
    DESCRIBED
public:
    void LayoutChildren();  // those that find no room stay where their own bounds are

    // Rows run up `axis`, and follow each other down `secondaryAxis`.
    static Vec3 GetFrameOrigin(const LayoutBox& frame, LayoutAxis axis, LayoutAxis secondaryAxis);
    static Vec3 GetFrameOriginCursor(Vec3 origin, const LayoutBox& startBounds, LayoutAxis axis,
                                     LayoutAxis secondaryAxis);  // the centre of a box in that corner
    static void ApplyRowAlignment(LayoutAlignment, std::span<LayoutBox> row, LayoutAxis, const LayoutBox& frame);
    void PositionLayoutElementsToBounds(std::span<const Ref<IFrameLayoutElement>>, std::span<const LayoutBox>) const;

    Vec2 spacing{1, 1};
    LayoutAlignment lineAlignment = LayoutAlignment::Center;
    bool layoutOnEnable = false;
    std::vector<LayoutBox> frames;

private:
    void OnEnabled() override;
    void OnCreated() override;

    std::size_t FillFrame(const LayoutBox& frame, std::span<LayoutBox>) const;  // returns how many it has taken

    std::vector<float> frameEdges;  // as the template has them
};

}  // namespace Kelmo::Junior
