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

}  // namespace Engine
