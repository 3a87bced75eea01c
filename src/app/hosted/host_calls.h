// Stands in for the page that hosts a game by itself: its calls come as lines, "VolumeChange 50".
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

namespace Kelmo {

class HostCalls {
public:
    static std::vector<std::string> Games();

    HostCalls(Stage&, std::string game);  // loads its scene

    std::vector<std::string_view> Operations() const;
    void Take(std::string_view text);  // as it comes, in any pieces

    // Before each frame: makes the next call, once the game is there. Returns what is wrong with it, if anything.
    std::string Deliver();

private:
    Ref<Component> Entry() const;  // what takes the calls; null until it is there

    Stage& stage;
    const std::string game;
    std::string waiting;
};

}  // namespace Kelmo
