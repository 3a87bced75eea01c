// A field of a board of hexagons, in cube coordinates: its three numbers add up to 0.
#pragma once

#include "core/engine.h"
#include "engine/scene/geometry.h"

#include <array>
#include <compare>
#include <string>

namespace Kelmo::Junior {

class HexCoord {
public:
    HexCoord() = default;
    HexCoord(int q, int r) : q(q), r(r) {}
    HexCoord(int q, int r, int s);  // throws std::invalid_argument at another sum

    static const std::array<HexCoord, 6> Directions;
    static HexCoord At(Vec3 point, float hexSize);  // the flat-topped field that the point lies over

    int Q() const { return q; }
    int R() const { return r; }
    int S() const { return -q - r; }

    HexCoord Neighbor(int direction) const;
    Vec3 ToWorldPosition(float hexSize, bool pointyTop = false) const;  // its middle; the size is that to a corner
    std::string ToString() const;

    friend auto operator<=>(HexCoord, HexCoord) = default;

private:
    int q = 0, r = 0;
};

}  // namespace Kelmo::Junior
