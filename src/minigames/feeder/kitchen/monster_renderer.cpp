/*
 * Moves the head towards its target each frame, then bends a curve through the four control points
 * and hands its points to the line renderer. SetExcitement turns the streak into a mood, from
 * which the movement and the drawing both read. The head's target comes from one of three sources:
 * its resting place, a followed cake, or a spot away from a refused one. GetPositionInBody serves
 * the drawing as well as callers that lay something on the body.
 */
#include "minigames/feeder/kitchen/monster_renderer.h"

#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(MonsterRenderer,
    property<&T::scoreChannel, &T::lineRenderer, &T::controlPoints, &T::renderLineVerticeCount, &T::faceDistance>(),
    property<&T::wiggleFrequency, &T::oppositeBodyDanceMultiplier, &T::avoidDistance, &T::SadHeadOffset>(),
    action<&T::InitializeMonster>())

static float DirectionOf(Vec2 way) { return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>; }

void MonsterRenderer::OnCreated() {
    // The rest of the code reads four control points without checking, so with any other number
    // both the line and this component are switched off.
    if (controlPoints.size() != curve.size()) {
        SmartLogger::GetLogger<MonsterRenderer>().Error("Must have exactly 4 control points to create a curve.");
        lineRenderer->SetEnabled(false);
        return SetEnabled(false);
    }
    HeadPositionTarget = DefaultHeadPosition = Head().position;
    DefaultBodyPosition = controlPoints[1]->position;
    BuildMonsterBody();
}

void MonsterRenderer::BuildMonsterBody() {
    // At least two points, because UpdatePositions divides by their number less one.
    points.resize(std::max(renderLineVerticeCount, 2));
    UpdatePositions();
}

void MonsterRenderer::OnLateUpdate(float seconds) {
    // The head goes first, as the curve is then read from the control points it has moved.
    MoveHead(seconds);
    UpdatePositions();
}

// ---- its mood ----

void MonsterRenderer::SetExcitement(int streak) {
    // With a limit of -4, a streak of -2 gives 0.5, while a streak of 2 gives -0.5 and is clamped
    // to 0. So with limits of opposite sign, wild and sad are not both above 0.
    const auto shareOf = [streak](int limit) {
        return limit == 0 ? 0 : std::clamp(static_cast<float>(streak) / static_cast<float>(limit), 0.0f, 1.0f);
    };
    const float wild = shareOf(scoreChannel->streakPositiveLimit), sad = shareOf(scoreChannel->streakNegativeLimit);
    mood = {.lineThickness = 5 - 2 * sad,
            .facePositionPercentage = 0.15f + 0.105f * wild + 0.15f * sad,
            .wiggleAmplitude = 0.05f + 0.45f * wild - 0.04f * sad,
            .wiggleTimeScale = 1 + 3 * wild,
            .danceAmplitude = 1 + 2 * wild - 0.5f * sad,
            .danceSpeed = 1 + 4 * wild,
            .lerpSpeedHead = 4 + 3 * wild,
            .DefaultHeadPositionOffset = SadHeadOffset * sad};
}

void MonsterRenderer::DisableSwayingMovement() {
    // Holds for the mood only until the next SetExcitement, which fills it anew.
    mood.wiggleAmplitude = mood.wiggleTimeScale = mood.danceAmplitude = wiggleFrequency = 0;
}

// ---- its head ----

void MonsterRenderer::MoveHead(float seconds) {
    Node& head = Head();
    Vec2 target = HeadPositionTarget + mood.DefaultHeadPositionOffset;
    if (const Node* const food = followTransform.Get()) {
        // The target lies faceDistance above the food, so that the mouth and not the top of the
        // head comes to it. It is stored too, for ForceToTargetPosition, and replaces the sad
        // offset.
        const Vec2 up = (head.LocalRotation() * way::up).Flat();
        target = HeadPositionTarget = FromStage(food->StagePosition()) + up * faceDistance;
    }
    // At speed 4 a frame of 0.02 seconds covers 8% of the way. The clamp keeps a long frame from
    // overshooting.
    head.position = Between(head.position, target, std::clamp(seconds * mood.lerpSpeedHead, 0.0f, 1.0f));
    const Vec2 moved = head.position - DefaultHeadPosition;
    // The upper body answers the head's distance from rest, in a direction and strength set by the
    // multiplier.
    controlPoints[1]->position = DefaultBodyPosition + moved * oppositeBodyDanceMultiplier;
}

void MonsterRenderer::StopFollowing() {
    // A head that shrinks back keeps its target when the pointer leaves; only
    // SetDefaultHeadPosition ends that.
    if (!isAvoiding) HeadPositionTarget = DefaultHeadPosition;
    followTransform = {};
}

void MonsterRenderer::AvoidPosition(Vec3 onStage) {
    followTransform = {};
    isAvoiding = true;
    const float away = Head().position.x - FromStage(onStage).x;
    // Moves sideways only: with the head at 10 and the food at 4 it goes avoidDistance further
    // right. With both at the same x there is no side to choose, and it stays.
    HeadPositionTarget = Head().position + Vec2{std::abs(away) > 1e-5f ? std::copysign(avoidDistance, away) : 0, 0};
}

void MonsterRenderer::SetDefaultHeadPosition() {
    isAvoiding = false;
    HeadPositionTarget = DefaultHeadPosition;
}

// ---- its body ----

void MonsterRenderer::UpdatePositions() {
    constexpr float swayOf[] = {0.2f, 1, -1, 0};  // the lower body dances against the rest
    const auto sway = static_cast<float>(mood.danceAmplitude * worldUnit * std::sin(Time() * mood.danceSpeed));
    for (std::size_t i = 0; i < curve.size(); ++i) curve[i] = controlPoints[i]->position + Vec2{sway * swayOf[i], 0};

    const Transform toStage = node->ToStage();
    const auto count = static_cast<float>(points.size());
    // With 20 points and a share of 0.15 this is point 3; towards it the head is turned.
    const auto faceIndex = static_cast<std::size_t>(mood.facePositionPercentage * count);
    Vec2 face = curve[1];
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec2 point = GetPositionInBody(static_cast<float>(i) / (count - 1)).position;
        if (i == faceIndex) face = point;
        // The line takes stage places divided by worldUnit, while the curve stays in the node's
        // own units.
        points[i] = toStage * point * (1 / worldUnit);
    }
    // A body straight below the head has a direction of -90 degrees, so adding 90 leaves the head
    // upright.
    Head().rotation.z = DirectionOf(face - curve[0]) + 90;
    lineRenderer->LineThickness = mood.lineThickness * toStage.Scale().x;
    lineRenderer->SetPoints(points);
}

MonsterRenderer::BodyPoint MonsterRenderer::GetPositionInBody(float t) const {
    const Vec2 tangent = CalculateBezierTangent(t, curve);
    // The tangent turned a quarter to the left, so the wiggle goes across the body and not along
    // it.
    const Vec2 normal = Vec3{-tangent.y, tangent.x, 0}.Normalized().Flat();
    // The share with t shifts the phase along the body, which makes the wave travel; at a
    // frequency of 0 the whole body would swing as one.
    const double wave = std::sin(Time() * 2 * std::numbers::pi * mood.wiggleTimeScale + wiggleFrequency * t);
    const auto wiggle = static_cast<float>(mood.wiggleAmplitude * worldUnit * wave);
    return {CalculateCubicBezierPoint(t, curve) + normal * wiggle, DirectionOf(normal)};
}

Vec2 MonsterRenderer::CalculateCubicBezierPoint(float t, const Curve& p) {
    const float u = 1 - t;
    // The four weights add up to 1: halfway they are 1/8, 3/8, 3/8 and 1/8.
    return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
}

Vec2 MonsterRenderer::CalculateBezierTangent(float t, const Curve& p) {
    const float u = 1 - t;
    // The derivative of the curve above; at t = 0 it points from the head to the upper body, at t
    // = 1 from the lower body to the base.
    return (p[1] - p[0]) * (3 * u * u) + (p[2] - p[1]) * (6 * u * t) + (p[3] - p[2]) * (3 * t * t);
}

}  // namespace Kelmo
