// Whether a camera sees something of a branch. What hides behind other things counts as seen.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/node.h"

namespace Engine {

Bounds3 BoundsInWorld(const Node&);  // round its meshes, lines and the rectangles of its graphics, here and below
bool IsVisible(const Node&);

// Tells when that changes, at the end of the frame's updates.
class Visibility : public Component {
    DESCRIBED
public:
    bool IsVisible() const { return isVisible; }
    Event<bool> changed;

private:
    void OnLateUpdate(float) override { Set(Engine::IsVisible(*node)); }
    void OnDisabled() override { Set(false); }
    void Set(bool);

    bool isVisible = false;
};

}  // namespace Engine
