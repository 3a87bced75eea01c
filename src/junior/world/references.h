// What is known by a number: a building block, the sign post of a pattern, an item of a game.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::Junior {

struct IReference {
    virtual int ReferenceID() const = 0;
};

// A component that shows one.
struct IReferenceBehaviour {
    virtual Ref<IReference> reference() const = 0;
    virtual Node& View() const = 0;
    virtual void ApplyReference(const Ref<IReference>&) = 0;
};

// One that has been picked up somewhere in the world.
struct IWorldPosition {
    virtual ~IWorldPosition() = default;

    Vec3 WorldPosition;
};

}  // namespace Kelmo::Junior
