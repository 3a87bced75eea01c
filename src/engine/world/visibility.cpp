#include "engine/world/visibility.h"
#include "engine/world/world.h"

namespace Engine {

DESCRIBE(Visibility, extends<Component>())

static Bounds3 BoundsOfRectangle(const Node& node) {
    const Vec2 size = node.RealSize(), min = size * node.pivot * -1, max = min + size;
    return Bounds3{{min.x, min.y, 0}, {max.x, max.y, 0}}.Through(node.ToStage());
}

Bounds3 BoundsInWorld(const Node& node) {
    Bounds3 bounds;
    for (const Ref<Component>& component : node.Components()) {
        if (!component->IsRunning()) continue;
        if (const Ref<WorldRenderer> renderer = component.As<WorldRenderer>()) bounds.Include(renderer->Bounds());
        if (component.As<Graphic>()) bounds.Include(BoundsOfRectangle(node));
    }
    for (const Ref<Node>& child : node.Children())
        if (child->IsShown()) bounds.Include(BoundsInWorld(*child));
    return bounds;
}

bool IsVisible(const Node& node) {
    const Ref<World> world = World::Of(node);
    return world && world->Sees(BoundsInWorld(node), node.LayerInEffect());
}

void Visibility::Set(bool visible) {
    if (std::exchange(isVisible, visible) != visible) changed(visible);
}

}  // namespace Engine
