// Water whose upper edge drifts slowly to the side.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class ThemeWaveComponent : public BehaviourV2 {
    DESCRIBED
public:
    void InitializeThemeWave(Color);  // later colours are blended in

private:
    void OnEnabled() override { Restart(); }
    void OnDisabled() override;
    void Restart();
    void Shift(float u);

    Ref<Picture> crest, foam, water;
    bool isInitialized = false;
    Ref<Sequence> waveAnimation;
};

}  // namespace Kelmo
