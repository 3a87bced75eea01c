// A little rope: a chain of particles that keep their distance, pinned at both ends until it is let go.
// Its places are in metres, from the pivot of its node.
#pragma once

#include "engine/time/sequence.h"
#include "ui/effects/line_renderer_ui.h"

namespace Kelmo::App::Mission {

struct WireSegment {
    Vec2 positionCurrent, positionPrevious;
};

class ConstrainedWire : public Component {
    DESCRIBED
public:
    void CreateNewWire(const Ref<Node>& startPin);
    void PinEnd(const Ref<Node>& pin) { endPin = pin; }  // until then it follows the finger
    void StartFalling();                                  // and is gone a little later

    void SetColors(Color string, Color outline);
    Sequence& MoveThroughLineSequence(Node& target);  // along the wire as it hangs now
    const std::vector<WireSegment>& Segments() const { return wireSegments; }

private:
    void OnPhysicsStep(float seconds) override { Simulate(seconds); }
    void OnLateUpdate(float) override { DrawWire(); }
    void Simulate(float seconds);
    void ApplyConstraints(Vec2 start, Vec2 end);
    void DrawWire();

    Vec2 FromStage(Vec2) const;
    Vec2 ToStage(Vec2 place) const { return node->toStage * (place * worldUnit); }

    Ref<LineRendererUI> lineRenderer, outlineRenderer;
    float wireSegmentLength = 0.2f;
    Vec2 gravity{0, -0.6f};

    std::vector<WireSegment> wireSegments;
    Ref<Node> startPin, endPin;  // nodes rather than places, so that it stays on them when the window changes
    bool isFalling = false;
};

}  // namespace Kelmo::App::Mission
