/*
 * Walks an element along a straight line, answers where there is ground, and lets an element stand
 * still for a while. A walk that cannot start calls back at once, and an earlier walk is cancelled
 * only when the new one has passed all checks. The ground questions rest on IsOn, a single ray
 * downwards; NextTurn, LastPointOnGround and ShoreNear combine many of them to get round water or
 * to find its edge.
 */
#include "junior/actions/move_action_controller.h"
#include "core/utilities/extensions.h"
#include "engine/objects/random.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

static constexpr int probes = 5;  // of the ground along a walk

static std::optional<Vec3> DestinationOf(const MoveEvent& move, float distanceBeforeTargetReached) {
    if (move.TargetInteractable) {
        const Vec3 target = move.TargetInteractable.As<Component>()->node->StagePosition();
        // Stops short of the target: from x = 0 to a target at x = 5, a distance of 1 gives x = 4.
        return OnTheGround(target - (target - move.Agent->Position()).Normalized() * distanceBeforeTargetReached);
    }
    // Remains tells a destroyed target from one that was not given. Only without any target does
    // the position count, so a lost target does not send the agent somewhere else.
    const bool hadInteractable = move.TargetInteractable.Remains() != nullptr;
    if (!hadInteractable && move.TargetPosition) return OnTheGround(*move.TargetPosition);
    Log().Error(hadInteractable ? "Move failed: TargetInteractable is destroyed" : "Move failed: no valid target");
    return std::nullopt;
}

void MoveActionController::Execute(const MoveEvent& move, OnComplete onComplete, float distanceBeforeTargetReached) {
    ElementBehaviourManager& agent = *move.Agent;
    SetAnimatorSpeed(agent, SpeedOf(move));
    const IMovableModel* const model = agent.Model().As<IMovableModel>();
    if (!model) {
        Log().Error("Move failed: model doesn't implement IMovableModel");
        return CallBack(onComplete);
    }
    const std::optional<Vec3> destination = DestinationOf(move, distanceBeforeTargetReached);
    if (!destination) return CallBack(onComplete);
    if (!IsPathGrounded(agent.Position(), *destination, move, probes)) {
        Log().Warning("Move blocked: no grounded path");
        return CallBack(onComplete);
    }
    // A length of 3 at a speed of 1.5 and a multiplier of 2 takes 1 second.
    const float duration = (*destination - agent.Position()).Length() / model->MovementSpeed / SpeedOf(move);
    // A speed of 0 makes the duration infinite, or not a number if the length is 0 too. The latter
    // would pass the first comparison, so isfinite is needed as well.
    if (duration <= 0 || !std::isfinite(duration)) {
        Log().Warning("Move skipped: duration <= 0");
        return CallBack(onComplete);
    }

    Cancel(agent);
    agent.FaceTowards(*destination);
    CrossFade(agent, model->MoveAnimationClip);
    activeTweens.Put(agent, agent.Animate(EndsWhen::SwitchedOff)
                                .Append(agent.MoveTo(*destination, duration, ease::Linear))
                                .WhenDone([&agent, onComplete] {
                                    CrossFade(agent, ElementAnimator::idle);
                                    CallBack(onComplete);
                                }));
}

void MoveActionController::Cancel(const ElementBehaviourManager& agent) { SafeKill(activeTweens.Take(agent)); }

// ---- the ground ----

bool MoveActionController::IsOn(LayerMask layers, Vec3 position) const {
    const Ref<Node>& world = Use<ElementMapperController>().WorldNode();
    // The ray starts 3 above the position and is 6 long, so ground counts from 3 above to 3 below.
    // Without a world there is no ground.
    return world && RaycastGround(*world, {position + way::up * 3, way::down}, 6, layers);
}

bool MoveActionController::IsPointOnGround(Vec3 position) const { return IsOn(GroundLayer(), position); }

bool MoveActionController::IsPathGrounded(Vec3 start, Vec3 end, const MoveEvent& move, int steps) const {
    const LayerMask layers = move.AllowedGroundLayers.value_or(GroundLayer());
    // Probes only between the ends: 5 steps test 1/6 to 5/6 of the way. The end itself may lie off
    // the ground, and with 0 steps the answer is true.
    for (int i = 1; i <= steps; ++i)
        if (!IsOn(layers, Between(start, end, static_cast<float>(i) / static_cast<float>(steps + 1)))) return false;
    return true;
}

std::optional<Vec3> MoveActionController::NextTurn(Vec3 start, Vec3 end) const {
    constexpr float pace = 0.4f;
    const auto isStraight = [&](Vec3 to) {  // and no walk over a corner of the water, which a few probes would miss
        // A way of 3 units gets 7 more probes, as 7.5 is cut off. Below 0.4 units there are none,
        // and the fixed five decide alone.
        const int paces = static_cast<int>((to - start).Length() / pace);
        return IsPathGrounded(start, to, {}, probes) && IsPathGrounded(start, to, {}, paces);
    };
    // Null means that no turn is needed, but also, at the end, that none was found.
    if (isStraight(end)) return std::nullopt;
    const auto fieldAt = [](Vec3 place) { return HexCoord::At(place, AreaController::HexSize); };
    const std::vector<HexCoord> way = Use<AreaController>().WayOverLand(fieldAt(start), fieldAt(end));
    std::optional<Vec3> turn;
    for (std::size_t i = 1; i < way.size(); ++i) {
        // Candidates are the midpoints between neighbouring fields. The last one that can be
        // reached in a straight line wins, and the search ends at the first that cannot.
        const Vec3 border = Between(way[i - 1].ToWorldPosition(AreaController::HexSize),
                                    way[i].ToWorldPosition(AreaController::HexSize), 0.5f);
        if (!isStraight(border)) break;
        // A border within one pace is passed over, or a walker standing on it would be sent to
        // where it already is.
        if ((border - start).Length() > pace) turn = border;
    }
    return turn;
}

Vec3 MoveActionController::LastPointOnGround(Vec3 start, Vec3 end) const {
    constexpr float step = 0.2f, offTheEdge = 0.4f;
    start = OnTheGround(start);
    end = OnTheGround(end);
    if (IsPointOnGround(end)) return end;
    const Vec3 direction = (end - start).Normalized();
    // Searches back from the end, and keeps 0.4 away from the edge. With the end at 2 and ground
    // up to 1.5, the lengths 2, 1.8 and 1.6 fail, 1.4 holds, and the point at 1 is returned.
    for (float length = (end - start).Length(); length > offTheEdge; length -= step) {
        const Vec3 inland = start + direction * (length - offTheEdge);
        if (IsPointOnGround(start + direction * length) && IsPointOnGround(inland)) return inland;
    }
    // The start is returned without a test, so a caller that needs ground must pass one that has
    // it.
    return start;
}

std::optional<Vec3> MoveActionController::ShoreNear(Vec3 place) const {
    constexpr float step = 1.2f;
    constexpr int directions = 12;
    for (int i = 0; i < directions; ++i) {
        // Tries points 1.2 away, 30 degrees apart. The first on the ground becomes the start of a
        // search back towards the place, which ends near the water's edge.
        const Vec3 inland = place + Quaternion::About(way::up, 360.0f * i / directions) * way::right * step;
        if (IsPointOnGround(inland)) return LastPointOnGround(inland, place);
    }
    return std::nullopt;
}

// ---- standing ----

void StandingStillActionController::Execute(const ActionEvent& stand, OnComplete onComplete) {
    ElementBehaviourManager& agent = *stand.Agent;
    SetAnimatorSpeed(agent, SpeedOf(stand));
    const IIdleStandingModel* const model = agent.Model().As<IIdleStandingModel>();
    if (!model) {
        Log().Error("{0} used StandingStillActionController, but model does not implement IIdleStandingModel.",
                    agent.node->name);
        return CallBack(onComplete);
    }
    // Ends the earlier wait before Put replaces its entry, after which it could no longer be
    // reached.
    Cancel(agent);
    const float seconds = Random::Between(model->IdleStandingDuration.x, model->IdleStandingDuration.y);
    activeDelays.Put(agent, agent.Animate(EndsWhen::SwitchedOff).Wait(seconds).InRealTime().WhenDone(onComplete));
    CrossFade(agent, model->IdleStandingAnimationClip);
}

void StandingStillActionController::Cancel(const ElementBehaviourManager& agent) {
    // Only the wait ends here; the standing clip is left as it is.
    SafeKill(activeDelays.Take(agent));
}

}  // namespace Kelmo::Junior
