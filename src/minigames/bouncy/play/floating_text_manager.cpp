#include "minigames/bouncy/play/floating_text_manager.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/text/text.h"

namespace Kelmo::BouncySums {

DESCRIBE(FloatingTextManager,
    property<&T::textTemplate, &T::lifetime, &T::fallSpeed>(),
    property<&T::waveForce, &T::waveOscillation, &T::waveRotationScale>())

void FloatingTextManager::GenerateFallingText(const std::string& text, Vec3 onStage) {
    const Ref<Node> falling = activeText.emplace_back(textPool->Spawn(onStage));
    falling->Get<Text>()->text = text;
    Animate(EndsWhen::SwitchedOff).Wait(lifetime).Call([this, falling] {
        std::erase(activeText, falling);
        textPool->Despawn(falling);
    });
}

void FloatingTextManager::OnUpdate(float seconds) {
    const auto wave = static_cast<float>(std::sin(node->stage.clock.game * waveOscillation));
    const Vec3 way = Vec3{waveForce * wave * 60, fallSpeed, 0} * (seconds * worldUnit);
    for (const Ref<Node>& text : activeText) {
        text->position = text->position + (text->LocalRotation() * way).Flat();
        text->rotation.z = wave * waveRotationScale;
    }
}

void FloatingTextManager::OnDisabled() {
    for (const Ref<Node>& text : std::exchange(activeText, {})) textPool->Despawn(text);
}

}  // namespace Kelmo::BouncySums
