#include "engine/canvas/groups.h"
#include "engine/drawing/painter.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(CanvasGroup, extends<Component>(), property<&T::alpha, &T::interactable, &T::blocksTouches>())
DESCRIBE(RectMask, extends<Component>(), property<&T::padding>())

void CanvasGroup::BeginDrawing(Painter& painter) { painter.PushAlpha(alpha); }
void CanvasGroup::EndDrawing(Painter& painter) { painter.PopAlpha(); }

bool IsInteractable(const Node& node) {
    for (const Node* at = &node; at; at = at->Parent())
        if (const Ref<CanvasGroup> group = at->Get<CanvasGroup>())
            if (group->IsRunning() && !group->interactable) return false;
    return true;
}

Rect RectMask::Opening() const { return node->rect.Without(padding); }
void RectMask::NarrowView(Rect& visible) const { visible = visible.Overlap(node->toStage.BoundsOf(Opening())); }
void RectMask::BeginDrawing(Painter& painter) { painter.PushClip(node->toStage, Opening()); }
void RectMask::EndDrawing(Painter& painter) { painter.PopClip(); }

}  // namespace Engine
