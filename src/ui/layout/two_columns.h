// The layouts of pages on a WideScreen.
#pragma once

#include "core/wide_screen.h"
#include "engine/canvas/layout.h"

#include <optional>

namespace Kelmo {

using namespace Engine;

// The two parts of a page: beside each other on wide screens, else one below the other. A part that is flexible in
// height reaches as far down as there is room; one that is alone stands in the middle.
//
//     items: anchors=top pivot=0.5,1
//         TwoColumns padding=36,60 spacing=40
//         SizeFitter height=Preferred fillsParent=true
//         left:
//             Column spacing=40
//         right:
//             Column spacing=40
class TwoColumns : public LayoutGroup {
    DESCRIBED
public:
    float spacing = 0;           // where one stands below the other
    bool rightOneFirst = false;  // there, too
    float partWidth = 0;         // what the parts are made for: they grow or shrink as wholes until they fill a column
    Ref<Node> still;  // as long as it fits, this part fills the view and stays there, while the other one scrolls

protected:
    float MinimumLength(Axis axis) const override { return axis == &Vec2::y ? PreferredLength(axis) : 0; }
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    void OnDisabled() override;
    std::vector<Ref<Node>> Parts() const;
    float View() const;
    bool Stays(const Node& part) const;
    float ColumnWidth() const;
    float Scale() const;
    void PlaceBelowEachOther(Axis) const;
    void PlaceAcross(const std::vector<Ref<Node>>&) const;
    void PlaceDown(Node&) const;
};

// On wide screens, its node reaches from edge to edge of the frame, with a margin for what stands out.
class FillFrame : public Component {
    DESCRIBED
    void FitNode(Axis) override;

    std::optional<float> usual;  // its width, while it has that of the frame
};

// What is made for a phone stands in the middle of a column there, as wide as that.
//
//     panel: panel size=984,980 position=0,-336
//         FillColumn side=Right
class FillColumn : public Component {
    DESCRIBED
    void FitNode(Axis) override;

    enum class Side { Left, Right };
    Side side = Side::Left;
    Vec2 position;                                // from the middle, in the units of its node
    std::optional<std::tuple<Vec2, Vec3>> usual;  // its place and scale, while it stands in the column
};

}  // namespace Kelmo
