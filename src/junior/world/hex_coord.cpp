/*
 * Converts between fields of the hexagon board and points in the world, storing q and r and
 * deriving the third number. At undoes the flat-topped form of ToWorldPosition, so their factors
 * have to change together.
 */
#include "junior/world/hex_coord.h"
#include "engine/objects/format.h"

#include <numbers>
#include <stdexcept>

namespace Kelmo::Junior {

using std::numbers::sqrt3_v;

const std::array<HexCoord, 6> HexCoord::Directions{{{1, -1}, {1, 0}, {0, 1}, {-1, 1}, {-1, 0}, {0, -1}}};

HexCoord::HexCoord(int q, int r, int s) : HexCoord(q, r) {
    if (s != S()) throw std::invalid_argument("Invalid cube coordinates: q + r + s must equal 0");
}

// Rounds all three numbers, and lets the one that is farthest off follow from the others.
HexCoord HexCoord::At(Vec3 point, float hexSize) {
    const float q = point.x / (1.5f * hexSize), r = point.z / (sqrt3_v<float> * hexSize) - q / 2, s = -q - r;
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    const auto error = [](float value) { return std::abs(std::round(value) - value); };
    // For example 0.4, 0.4, -0.8 round to 0, 0, -1, which don't add up to 0. Here r is farther off
    // than s, so it becomes 0 + 1 and the field is (0, 1).
    if (error(q) > error(r) && error(q) > error(s)) return {-whole(r) - whole(s), whole(r)};
    if (error(r) > error(s)) return {whole(q), -whole(q) - whole(s)};
    return {whole(q), whole(r)};
}

HexCoord HexCoord::Neighbor(int direction) const {
    // A direction outside 0 to 5 throws std::out_of_range.
    const HexCoord step = Directions.at(direction);
    return {q + step.q, r + step.r};
}

Vec3 HexCoord::ToWorldPosition(float hexSize, bool pointyTop) const {
    if (pointyTop) return Vec3{sqrt3_v<float> * (q + r / 2.0f), 0, 1.5f * r} * hexSize;
    return Vec3{1.5f * q, 0, sqrt3_v<float> * (r + q / 2.0f)} * hexSize;
}

std::string HexCoord::ToString() const { return FormatText("({0}, {1}, {2})", q, r, S()); }

}  // namespace Kelmo::Junior
