#include "engine/time/place.h"

#include <algorithm>
#include <numbers>

namespace Engine::detail {

constexpr float halfTurn = std::numbers::pi_v<float>;

float PunchAt(float progress, float swings, float elasticity) {
    if (progress >= 1) return 0;
    swings = std::max(1.0f, std::round(swings));
    const float swing = std::floor(progress * swings);
    const float wave = std::sin(progress * swings * halfTurn) * (1 - swing / swings);
    return wave < 0 ? wave * elasticity : wave;
}

// The swings of a punch, each at an angle of its own, up to an eighth of a turn off the axis.
Way ShakeAt(float progress, float swings) {
    const float strength = PunchAt(progress, swings, 1);
    const float spread = std::floor(progress * std::max(1.0f, std::round(swings))) * std::numbers::phi_v<float>;
    const float angle = (spread - std::floor(spread) - 0.5f) * halfTurn / 2;
    return {strength * std::cos(angle), strength * std::sin(angle)};
}

}  // namespace Engine::detail
