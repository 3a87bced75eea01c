#include "junior/common/utilities.h"
#include "engine/objects/format.h"
#include "engine/objects/random.h"
#include "engine/scene/stage.h"

#include <numeric>

namespace Kelmo::Junior {

Vec3 VectorUtils::GetCenterPoint(std::span<const Vec3> points) {
    if (points.empty()) return {};
    return std::accumulate(points.begin(), points.end(), Vec3()) * (1 / static_cast<float>(points.size()));
}

Vec3 VectorUtils::GenerateRandomXZ(int range) {
    const auto reach = static_cast<float>(range);
    const Vec3 corner{Random::Below(2) ? reach : 0, 0, Random::Below(2) ? reach : 0};
    if (corner != Vec3()) return corner;
    const float way = Random::Below(2) ? reach : -reach;
    return Random::Below(2) ? Vec3{way, 0, 0} : Vec3{0, 0, way};
}

int EnumHashUtility::GetStableHash(std::string_view input) {
    if (input.empty() || input.size() > 2) throw std::invalid_argument("Input must be 1 or 2 alphabetic characters.");
    int hash = 0;
    for (const char written : input) {
        const int letter = written >= 'A' && written <= 'Z' ? written - 'A' : written - 'a';
        if (letter < 0 || letter >= 26)
            throw std::invalid_argument(FormatText("Unsupported character: {0}", std::string(1, written)));
        hash = hash * 26 + letter;
    }
    return hash;
}

void LeaveToFirstFinger(Pointer& pointer, const Node& thing) {
    const auto hasIt = [&](const Pointer& other) {
        return other.id != pointer.id && (other.pressed.Get() == &thing || other.dragged.Get() == &thing);
    };
    if (std::ranges::any_of(thing.stage.pointers.All(), hasIt)) pointer.pressed = pointer.dragged = nullptr;
}

}  // namespace Kelmo::Junior
