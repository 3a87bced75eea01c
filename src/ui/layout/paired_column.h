// A column that has two places in each row where it is wide enough. Who is flexible in width gets a whole row.
#pragma once

#include "engine/canvas/layout.h"

namespace Kelmo {

class PairedColumn : public LayoutGroup {
    DESCRIBED
public:
    Vec2 spacing;
    float pairsFrom = 1800;  // units of width
    bool fillsRows = true;   // else the last one keeps its place though there is nobody beside it

protected:
    float MinimumLength(Axis) const override;
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    using Neighbours = std::vector<Ref<Node>>;

    bool HasPairs() const { return RoomInside(&Vec2::x) >= pairsFrom; }
    std::vector<Neighbours> Rows() const;
    void PlaceAcross(const Neighbours&) const;
};

}  // namespace Kelmo
