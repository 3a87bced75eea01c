/*
 * Sends coins from a pool along an arc, one sequence for each coin. Animate starts them all at
 * once with growing waits and keeps them in a list, so that StopAllAnimations can finish those
 * still under way. The callbacks of a flight tell when a coin leaves, when it lands and when the
 * last one is done.
 */
#include "cardmission/board/flying_reward_manager.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(FlyingRewardManager, property<&T::rewardTemplate, &T::target>())

void FlyingRewardManager::AfterAwake() {
    rewardPool.emplace(rewardTemplate, *target, [](Picture& icon) { icon.node->rotation = {}; });
}

// On a Catmull-Rom spline through both ends and a point that hangs below their middle.
static Vec3 PointOfArc(Vec3 start, Vec3 end, float share) {
    const Vec3 middle = (start + end) * 0.5f - Vec3{0, worldUnit, 0};
    const Vec3 points[] = {start, start, middle, end, end};
    // Picks the half of the way: at a share of 0.5, t is 0 and the result is exactly the middle
    // point, at 1 it is the end.
    const int half = share >= 0.5f;
    const Vec3 a = points[half], b = points[half + 1], c = points[half + 2], d = points[half + 3];
    const float t = 2 * share - half;
    return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + ((b - c) * 3 + d - a) * t) * t) * (t / 2);
}

void FlyingRewardManager::Animate(const RewardFlight& flight) {
    if (flight.count <= 0) return flight.onComplete ? flight.onComplete() : void();
    std::erase(flights, nullptr);
    for (int i = 0; i < flight.count; ++i) flights.push_back(Fly(flight, i * flight.offsetTime));
    // The last coin waits longest and so lands last: three coins, 0.15 seconds apart and 0.5 in
    // the air, are complete after 0.8.
    flights.back()->WhenDone(flight.onComplete);
}

// A coin is taken from the pool only when its turn comes, so that a few serve for hundreds.
Sequence& FlyingRewardManager::Fly(const RewardFlight& flight, float wait) {
    // The steps are built before there is an icon, so they share a slot that the first of them
    // fills.
    const auto icon = std::make_shared<Ref<Picture>>();
    const auto move = [icon, start = flight.start, end = flight.end](float share) {
        (*icon)->node->SetStagePosition(PointOfArc(start, end, share));
    };
    const auto turn = [icon](float degrees) { (*icon)->node->rotation.z = degrees; };
    return Component::Animate()
        .Wait(wait)
        .Call([this, icon, move, tell = flight.coinStart] {
            *icon = rewardPool->Get();
            move(0);
            if (tell) tell();
        })
        .Append(Tween(flight.flyTime, move, ease::InQuad))
        .Join(FromTo(0.0f, -360 * flight.flyTime, flight.flyTime, turn, ease::InBack))
        .Call([this, icon, tell = flight.coinEnd] {
            rewardPool->Release(*icon);
            if (tell) tell();
        });
}

void FlyingRewardManager::StopAllAnimations() {
    // The list is emptied first, so a callback that starts new flights does not change the one
    // being walked through.
    for (const Ref<Sequence>& flight : std::exchange(flights, {})) SafeKill(flight, true);
}

}  // namespace Kelmo::App::CardMission
