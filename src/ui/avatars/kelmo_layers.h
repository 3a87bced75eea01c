// The layers that an avatar stands on and slides along.
#pragma once

#include "core/engine.h"
#include "engine/physics/colliders.h"
#include "engine/scene/node.h"

namespace Kelmo::KelmoLayers {

inline LayerMask GroundLayer() { return LayerMask::Of({"Ground"}); }
inline LayerMask WallLayer() { return LayerMask::Of({"Wall"}); }
inline bool IsLayerInLayerMask(Layer layer, LayerMask mask) { return mask.Has(layer); }

inline bool CollisionHappened(const Engine::Collider& collider, LayerMask mask) {
    return collider.node && IsLayerInLayerMask(collider.node->LayerInEffect(), mask);
}

// Of a contact, the other collider counts.
inline bool CollisionHappened(const Engine::Contact& contact, LayerMask mask) {
    return contact.other && CollisionHappened(*contact.other, mask);
}

}  // namespace Kelmo::KelmoLayers
