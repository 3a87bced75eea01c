#include "questions/dots/constrained_wire.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(ConstrainedWire, property<&T::lineRenderer, &T::outlineRenderer, &T::wireSegmentLength, &T::gravity>())

static constexpr int segmentCount = 15, simulationPrecision = 6;
static constexpr float lineWidth = 0.1f;

Vec2 ConstrainedWire::FromStage(Vec2 onStage) const { return node->ToStage().Inverse() * onStage * (1 / worldUnit); }

void ConstrainedWire::CreateNewWire(const Ref<Node>& pin) {
    startPin = pin;
    Vec2 place = FromStage(pin->StagePosition().Flat());
    for (int i = 0; i < segmentCount; ++i, place.x += wireSegmentLength) wireSegments.push_back({place, place});
}

void ConstrainedWire::StartFalling() {
    if (!std::exchange(isFalling, true)) Animate().Wait(2).Call([this] { node->Destroy(); });
}

void ConstrainedWire::SetColors(Color string, Color outline) {
    lineRenderer->color = string;
    outlineRenderer->color = outline;
}

// Verlet steps: how far a particle has come since the last one is its speed.
void ConstrainedWire::Simulate(float seconds) {
    constexpr float stepsPerSecond = 50;
    if (!startPin) return;
    for (auto& [current, previous] : std::span(wireSegments).subspan(isFalling ? 0 : 1)) {
        const Vec2 velocity = (current - previous) * (seconds * stepsPerSecond);
        previous = current;
        current = current + velocity + gravity * seconds;
    }
    const Vec2 start = FromStage(startPin->StagePosition().Flat());
    const Vec2 end = FromStage(endPin ? endPin->StagePosition().Flat() : node->stage.pointers.First().position);
    for (int pass = 0; pass < simulationPrecision; ++pass) ApplyConstraints(start, end);
}

void ConstrainedWire::ApplyConstraints(Vec2 start, Vec2 end) {
    for (std::size_t i = 0; i + 1 < wireSegments.size(); ++i) {
        Vec2 &first = wireSegments[i].positionCurrent, &second = wireSegments[i + 1].positionCurrent;
        const float distance = (first - second).Length();
        if (distance == 0) continue;
        const Vec2 change = (first - second) * (1 - wireSegmentLength / distance);
        const float firstShare = i == 0 && !isFalling ? 0 : 0.5f;
        first = first - change * firstShare;
        second = second + change * (1 - firstShare);
    }
    if (isFalling) return;
    wireSegments.front().positionCurrent = start;
    wireSegments.back().positionCurrent = end;
}

// It then begins at the rim of the peg, and leaves the mark on it in sight.
static void CutAtPeg(std::vector<Vec2>& points) {
    constexpr float pegRadius = 0.3f;
    const Vec2 peg = points.back();
    while (points.size() > 1 && (points.back() - peg).Length() <= pegRadius) points.pop_back();
    const Vec2 way = points.back() - peg;
    if (way.Length() > pegRadius) points.push_back(peg + way * (pegRadius / way.Length()));
}

void ConstrainedWire::DrawWire() {
    std::vector<Vec2> points;
    for (const WireSegment& segment : wireSegments) points.push_back(segment.positionCurrent);
    if (endPin && !isFalling) {
        CutAtPeg(points);
        std::ranges::reverse(points);
        CutAtPeg(points);
    }
    for (Vec2& point : points) point = ToStage(point) * (1 / worldUnit);
    lineRenderer->LineThickness = lineWidth * node->toStage.Scale().x;
    outlineRenderer->LineThickness = 2 * lineRenderer->LineThickness;
    lineRenderer->SetPoints(points);
    outlineRenderer->SetPoints(std::move(points));
}

Sequence& ConstrainedWire::MoveThroughLineSequence(Node& target) {
    Sequence& way = Animate();
    for (const WireSegment& segment : wireSegments) {
        const Vec2 place = ToStage(segment.positionCurrent);
        if (&segment == &wireSegments.front())
            target.SetStagePosition({place.x, place.y, 0});
        else
            way.Append(To<&Node::StagePosition, &Node::SetStagePosition>(target, {place.x, place.y, 0}, 0.01f));
    }
    return way;
}

}  // namespace Kelmo::App::Mission
