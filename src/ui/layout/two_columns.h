// The layouts of pages on a WideScreen.
#pragma once

#include "core/wide_screen.h"
#include "engine/canvas/layout.h"

#include <limits>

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
    Edges paddingWhenWide{-1, -1, -1, -1};
    float spacing = 0;           // where one stands below the other
    bool rightOneFirst = false;  // there, too
    float partWidth = 0;         // what the parts are made for: they grow or shrink as wholes until they fill a column
    Ref<Node> still;             // this part fills the view and stays there, while the other one scrolls

protected:
    float MinimumLength(Axis axis) const override { return axis == &Vec2::y ? PreferredLength(axis) : 0; }
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    std::vector<Ref<Node>> Parts() const;
    const Edges& Margins() const;
    float Room(Axis) const;
    float ColumnWidth() const;
    float Scale() const;
    void PlaceBelowEachOther(Axis) const;
    void PlaceAcross(const std::vector<Ref<Node>>&) const;
    void PlaceDown(Node&) const;
};

// Gives its node another place on wide screens. What is not named stays as it is.
//
//     heading: anchors=TopLeft size=590,120 position=48,-268
//         OnWideScreen position=440,-120
//
// What is made for a phone may stand in the middle of a column, as wide as that:
//
//     panel: panel size=984,980 position=0,-336
//         OnWideScreen column=Right position=0,0
class OnWideScreen : public Component {
    DESCRIBED
    void FitNode(Axis) override;
    void FillFrame() const;
    void FillColumn() const;

    enum class Side { None, Left, Right };
    static constexpr Vec2 asEver{NAN, NAN};
    struct Place {
        Anchors anchors{asEver, asEver};
        Vec2 pivot = asEver, position = asEver, size = asEver, minimum = asEver, preferred = asEver, flexible = asEver;
        float height = NAN, scale = NAN;  // the one of `size`
        Vec2 spacing = asEver, cell = asEver;  // of the row, column or grid on the node
        Edges padding{NAN, NAN, NAN, NAN};

        static Place Of(const Node&);
        void GiveTo(Node&, const Place& named) const;  // as much as the other one names
    };
    Place Changed() const;
    Place wide, otherwise;
    float fromHeight = 0;  // only on screens that have it: those of phones are lower
    float belowHeight = std::numeric_limits<float>::infinity();  // only on those phones
    bool isWide = false;
    bool fillsFrame = false;  // from edge to edge, with a margin for what stands out
    Side column = Side::None;
};

}  // namespace Kelmo
