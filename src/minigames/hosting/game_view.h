// How a game gets on the screen. Its scene draws nothing where it lies. Its cameras join the stage's CameraStack, and
// the screen that belongs to the game shows their world in a `game_view`, under its own widgets.
#pragma once

#include "core/behaviour_v2.h"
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

// Hands presses on to the colliders of that world which have a PressHandler beside or above them. When a card comes up
// from below that explains the answer, the world steps back until all of it is seen above that card.
class GameView : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    static bool IsUnder(const Pointer&);   // and no widget lies in between
    static bool IsHeldBy(const Pointer&);  // since it came down, and no dialog has opened there

private:
    void OnDisabled() override;
    void OnLateUpdate(float) override;
    void Draw(Painter&) override;
    bool CatchesTouches(Vec2) const override { return true; }
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;
    void StandAbove(Vec2 taken);  // by the card, on the stage; 0 when it has gone

    float coveredBelow = 0;  // share of the view
    Ref<Sequence> steppingBack;
    Ref<PressHandler> pressed;
};

}  // namespace Kelmo
