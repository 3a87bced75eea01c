#include "engine/world/sorting_group.h"
#include "engine/world/world_painter.h"

namespace Engine {

DESCRIBE(SortingGroup, extends<Component>())

void SortingGroup::BeginDrawing(Painter& painter) {
    if (auto* const inWorld = dynamic_cast<WorldPainter*>(&painter)) inWorld->BeginGroup(node->toStage.origin);
}

void SortingGroup::EndDrawing(Painter& painter) {
    if (auto* const inWorld = dynamic_cast<WorldPainter*>(&painter)) inWorld->EndGroup();
}

}  // namespace Engine
