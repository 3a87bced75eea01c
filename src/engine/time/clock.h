#pragma once

namespace Engine {

struct Clock {
    long frame = 0;
    double real = 0;  // seconds
    double game = 0;  // runs at `scale`, and so do updates, routines and tweens
    float scale = 1;

    // Returns the seconds of game time.
    float Advance(float realSeconds) {
        ++frame;
        real += realSeconds;
        game += realSeconds * scale;
        return realSeconds * scale;
    }
};

}  // namespace Engine
