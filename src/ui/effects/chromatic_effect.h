// Coloured copies of a picture behind it, which may circle round it.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

struct ChromaticAbberation {
    Color color;
    Vec2 distance;
};

class ChromaticEffect : public MeshEffect {
    DESCRIBED
public:
    void SetAbberations(std::vector<ChromaticAbberation>);  // the first one lies lowest
    void SetDistance(std::size_t index, Vec2);
    bool UseGraphicAlpha() const { return useGraphicAlpha; }
    void SetUseGraphicAlpha(bool);

private:
    void Reshape(Mesh&) override;

    std::vector<ChromaticAbberation> abberations;
    bool useGraphicAlpha = true;
};

class ChromaticAnimator : public Component {
    DESCRIBED
public:
    void SetOn(bool);

private:
    void OnStarted() override;
    void OnUpdate(float) override;
    void OnDisabled() override;

    Ref<ChromaticEffect> effect;
    std::vector<ChromaticAbberation> colors;
    bool on = false;
    float onAnimationTime = 0;
    float radiusScaler = 0;   // of the circle
    float movementScale = 0;  // how fast they go
    float angleOffset = 0;    // by which each copy breathes later than the one before
    Ease onToOff = ease::OutQuad, offToOn = ease::OutQuad;

    float localRadius = 0;
    double time = 0;  // since the start
    Ref<Sequence> onTween;
};

void Read(const Setting&, ChromaticAbberation&);  // a colour

}  // namespace Kelmo
