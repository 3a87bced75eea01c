// A row whose content stands as high as the face of the tile on the same node.
#pragma once

#include "core/engine.h"
#include "engine/canvas/layout.h"

#include <optional>

namespace Kelmo {

class LayoutGroupButtonBevel : public Row {
    DESCRIBED
public:
    float BevelDistance() const { return static_cast<float>(bevelDistance); }
    void SetBevelDistance(float);  // in whole units

    // What templates give: that around content on a flat face.
    Edges OriginalPadding() const { return originalPadding; }
    void SetPadding(Edges original);

private:
    float MinimumLength(Axis axis) const override { return AtRest(axis, Row::MinimumLength(axis)); }
    float PreferredLength(Axis axis) const override { return AtRest(axis, Row::PreferredLength(axis)); }
    float AtRest(Axis, float length) const;

    Edges originalPadding;
    int bevelDistance = 0;
    std::optional<int> firstDistance;  // where it rests; a face that springs back rises higher for a moment
};

}  // namespace Kelmo
