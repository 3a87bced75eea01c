// A column that has two places in each row where it is wide enough. Who is flexible in width gets a whole row. Where it
// stacks, the second place holds as many below each other as the first one is high.
#pragma once

#include "engine/canvas/layout.h"
#include "engine/canvas/wishes.h"

namespace Kelmo {

class PairedColumn : public LayoutGroup {
    DESCRIBED
public:
    Vec2 spacing;
    float pairsFrom = 1800;  // units of width; less is enough where it has to give way
    bool fillsRows = true;   // else the last one keeps its place though there is nobody beside it
    bool stacks = false;

protected:
    float MinimumLength(Axis) const override;
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;

private:
    using Neighbours = std::vector<Ref<Node>>;  // all but the first share the second place

    bool HasPairs() const;
    std::vector<Neighbours> Rows() const;
    bool HasPlaceFor(const Node&, const Neighbours&) const;
    void Add(Wishes& all, const Wishes& next) const;  // with the gap between them
    Wishes SecondPlace(const Neighbours&) const;      // what it asks for in height
    Wishes Height(const Neighbours&) const;
    Wishes Height() const;  // of all rows
    void PlaceDown(const Neighbours&, float top, float height) const;
    void PlaceAcross(const Neighbours&) const;
};

}  // namespace Kelmo
