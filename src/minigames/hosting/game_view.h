// How a game gets on the screen. Its scene draws nothing where it lies. Its cameras join the stage's CameraStack, and
// the screen that belongs to the game shows their world in a `game_view`, under its own widgets.
#pragma once

#include "core/engine.h"
#include "engine/world/world.h"

namespace Kelmo {

class CameraStack {
public:
    void Insert(int index, WorldCamera&);  // higher ones draw later

    // The world stays in sight after its last camera has left, behind an end screen, until it is closed.
    void Remove(const Ref<WorldCamera>&);
    void Close(const Node& scene);

    std::vector<Ref<WorldCamera>> Cameras() const;
    Ref<Node> ShownWorld() const { return world.Lock(); }

private:
    std::vector<Weak<WorldCamera>> cameras;
    Weak<Node> world;
};

// Hands presses on to the colliders of that world which have a PressHandler beside or above them.
class GameView : public Component, public PressHandler {
    DESCRIBED
public:
    static bool IsUnder(const Pointer&);  // and no widget lies in between

private:
    void OnLateUpdate(float) override;
    void Draw(Painter&) override;
    bool CatchesTouches(Vec2) const override { return true; }
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;

    Ref<PressHandler> pressed;
};

}  // namespace Kelmo
