#include "ui/effects/chromatic_effect.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

#include <numbers>

namespace Kelmo {

DESCRIBE(ChromaticEffect, extends<MeshEffect>(), property<&T::useGraphicAlpha>())
DESCRIBE(ChromaticAnimator,
    property<&T::effect, &T::colors, &T::on, &T::onAnimationTime, &T::radiusScaler, &T::movementScale>(),
    property<&T::angleOffset, &T::onToOff, &T::offToOn>())

void Read(const Setting& setting, ChromaticAbberation& target) { Read(setting, target.color); }

// ---- the copies ----

void ChromaticEffect::SetAbberations(std::vector<ChromaticAbberation> copies) {
    abberations = std::move(copies);
    MarkDirty();
}

void ChromaticEffect::SetDistance(std::size_t index, Vec2 distance) {
    abberations[index].distance = distance;
    MarkDirty();
}

void ChromaticEffect::SetUseGraphicAlpha(bool on) {
    useGraphicAlpha = on;
    MarkDirty();
}

void ChromaticEffect::Reshape(Mesh& mesh) {
    const std::size_t size = mesh.size();
    for (const ChromaticAbberation& copy : abberations) {  // each takes the picture's place, which moves up
        mesh.resize(mesh.size() + size);
        std::copy_n(mesh.end() - 2 * size, size, mesh.end() - size);
        const Rgba color = copy.color;
        for (auto vertex = mesh.end() - 2 * size; vertex != mesh.end() - size; ++vertex) {
            vertex->position = vertex->position + copy.distance;
            vertex->color = useGraphicAlpha ? color.WithAlpha(color.a * vertex->color.a / 255) : color;
        }
    }
}

// ---- their movement ----

void ChromaticAnimator::OnStarted() { effect->SetAbberations(colors); }

void ChromaticAnimator::SetOn(bool value) {
    if (value == on) return;
    SafeKill(onTween, true);
    if (value) {
        on = true;
        effect->SetEnabled(true);
    }
    const auto finish = [this, value] {
        on = value;
        effect->SetEnabled(value);
    };
    const float radius = value ? radiusScaler : 0;
    const Ease& ease = value ? offToOn : onToOff;
    onTween = Animate()
        .Append(To<&ChromaticAnimator::localRadius>(*this, radius, onAnimationTime, ease))
        .Call(finish);
}

void ChromaticAnimator::OnUpdate(float seconds) {
    time += seconds;
    if (!on) return;
    constexpr float pi = std::numbers::pi_v<float>;
    const auto count = static_cast<float>(colors.size());
    const float turn = static_cast<float>(time) * movementScale + pi / count;
    for (std::size_t i = 0; i < colors.size(); ++i) {
        const auto place = static_cast<float>(i);
        const float radius = std::abs(localRadius * std::cos(2 * (turn + angleOffset * place)));
        const float angle = turn + place * 2 * pi / count;
        effect->SetDistance(i, {radius * std::cos(angle), radius * std::sin(angle)});
    }
}

void ChromaticAnimator::OnDisabled() { SafeKill(onTween, true); }

}  // namespace Kelmo
