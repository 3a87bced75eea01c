// Wrong digits, which sink away swaying.
#pragma once

#include "core/builders/entity_pool.h"

namespace Kelmo::BouncySums {

class FloatingTextManager : public Component {
    DESCRIBED
public:
    void GenerateFallingText(const std::string& text, Vec3 onStage);

private:
    static constexpr int poolSize = 5;

    void OnCreated() override { textPool = Make<Pool>(textTemplate, poolSize, *node); }
    void OnUpdate(float seconds) override;
    void OnDisabled() override;

    std::string textTemplate;
    float lifetime = 1;
    float fallSpeed = 0;  // units of the world a second
    float waveForce = 0;  // and in a 60th of a second
    float waveOscillation = 0, waveRotationScale = 0;

    Ref<Pool> textPool;
    std::vector<Ref<Node>> activeText;
};

}  // namespace Kelmo::BouncySums
