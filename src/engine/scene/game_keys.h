// The keys that steer games, as stage.Shared<GameKeys>(). Unlike those for typing, they are held and do not repeat.
#pragma once

#include "engine/scene/stage.h"

namespace Engine {

enum class GameKey { Left, Right, Up, Down, Space };  // the arrows, or A, D, W and S

class GameKeys {
public:
    explicit GameKeys(Stage& stage) : clock(stage.clock) {}

    bool IsDown(GameKey key) const { return Of(key).isDown; }
    bool WentDown(GameKey key) const { return Of(key).downIn == clock.frame; }
    bool WentUp(GameKey key) const { return Of(key).upIn == clock.frame; }

    // What the window or a test reports, for the next frame.
    void Set(GameKey key, bool isDown) {
        State& state = states[static_cast<std::size_t>(key)];
        if (std::exchange(state.isDown, isDown) != isDown) (isDown ? state.downIn : state.upIn) = clock.frame + 1;
    }

private:
    struct State {
        bool isDown = false;
        long downIn = -1, upIn = -1;  // frames
    };

    const State& Of(GameKey key) const { return states[static_cast<std::size_t>(key)]; }

    const Clock& clock;
    std::array<State, 5> states;
};

}  // namespace Engine
