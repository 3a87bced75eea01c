#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"

#include <charconv>

namespace Engine {

DESCRIBE(Graphic, extends<Component>(),
    property<&T::color, &T::mixed, &T::catchesTouches, &T::isMaskable>())
DESCRIBE(MeshEffect, extends<Component>())

void Graphic::Draw(Painter& painter) {
    const float scale = painter.PixelsPerUnit(node->toStage);
    next.clear();
    Paint paint = Build(next, scale);
    if (next.empty() || scale <= 0) return;
    paint.mixed = mixed;
    paint.clipped = isMaskable;

    bool isNew = next != built;
    std::swap(next, built);
    if (FindEffects()) isNew = true;
    const bool isTurned = node->toStage.right.y != 0;
    if (effects.empty() && !isTurned) return painter.Triangles(node->toStage, built, paint);
    if (isNew) {
        reshaped = built;
        for (MeshEffect* effect : effects) effect->Reshape(reshaped);
    }
    if (isNew || scale != smoothScale) {
        smooth = reshaped;
        SmoothEdges(smooth, 1 / scale);
        smoothScale = scale;
    }
    painter.Triangles(node->toStage, smooth, paint);
}

// Returns whether they are others than before, or have changed.
bool Graphic::FindEffects() {
    bool isNew = false;
    std::size_t count = 0;
    for (const Ref<Component>& component : node->Components()) {
        auto* const effect = dynamic_cast<MeshEffect*>(component.Get());
        if (!effect || !effect->IsRunning()) continue;
        if (count == effects.size()) effects.push_back(nullptr);
        isNew |= std::exchange(effects[count++], effect) != effect;
        isNew |= std::exchange(effect->isDirty, false);
    }
    isNew |= count != effects.size();
    effects.resize(count);
    return isNew;
}

void Read(const Setting& setting, Color& target) {
    const std::string_view text = setting.text;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), value, 16);
    if (error != std::errc() || end != text.end() || (text.size() != 6 && text.size() != 8))
        throw std::invalid_argument("\"" + std::string(text) + "\" is not a colour like 0B2545");
    if (text.size() == 6) value = value << 8 | 0xFF;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    target = {part(24), part(16), part(8), part(0)};
}

}  // namespace Engine
