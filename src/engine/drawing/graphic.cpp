#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Graphic, extends<Component>(),
    property<&T::color, &T::mixed, &T::catchesTouches, &T::isMaskable>())
DESCRIBE(MeshEffect, extends<Component>())

void Graphic::Draw(Painter& painter) {
    next.clear();
    const Paint paint = Build(next, painter.PixelsPerUnit(node->toStage));
    DrawMesh(painter, next, paint, false);
}

void Graphic::DrawMesh(Painter& painter, const Mesh& mesh, Paint paint, bool isSoft) {
    const float scale = painter.PixelsPerUnit(node->toStage);
    if (mesh.empty() || scale <= 0) return;
    paint.mixed = mixed;
    paint.clipped = isMaskable;
    if (material) paint.material = &*material;

    bool isNew = FindEffects();
    const bool needsSmoothing = !isSoft && (!effects.empty() || node->toStage.right.y != 0);
    if (effects.empty() && !needsSmoothing) return painter.Triangles(node->toStage, mesh, paint);
    if (mesh != last) {
        last = mesh;
        isNew = true;
    }
    if (isNew) {
        reshaped = mesh;
        for (MeshEffect* effect : effects) effect->Reshape(reshaped);
    }
    if (!needsSmoothing) return painter.Triangles(node->toStage, reshaped, paint);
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
