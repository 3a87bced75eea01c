// How much moves: stage.Shared<Movement>() says which share of the window the last frame has changed. Where only whole
// frames are drawn, that is all of it or nothing.
#pragma once

namespace Engine {

struct Movement {
    float share = 1;
};

}  // namespace Engine
