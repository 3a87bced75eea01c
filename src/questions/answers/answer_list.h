// Answers one below the other. Where there is the width for it, or they would be too high, two share a row.
#pragma once

#include "engine/canvas/layout.h"

namespace Kelmo::App::Mission {

class AnswerList : public Column {
    DESCRIBED
public:
    float pairsFrom = 1800;  // units of width
    bool isCrowded = false;  // they would be too high: less width is enough

private:
    static constexpr float gapInPair = 24, leastForPairs = 800;

    float MinimumLength(Axis axis) const override { return Length(axis, Column::MinimumLength(axis)); }
    float PreferredLength(Axis axis) const override { return Length(axis, Column::PreferredLength(axis)); }
    void PlaceChildren(Axis) override;

    bool HasPairs() const { return RoomInside(&Vec2::x) >= (isCrowded ? leastForPairs : pairsFrom); }
    std::vector<Ref<Node>> Answers() const;
    float Length(Axis, float inColumn) const;
};

}  // namespace Kelmo::App::Mission
