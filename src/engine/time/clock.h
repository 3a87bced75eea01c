#pragma once

namespace Engine {

struct Clock {
    long frame = 0;
    double real = 0;  // seconds
    double game = 0;  // runs at `scale`, and so do updates, routines and tweens
    float scale = 1;

    // What the current frame has added.
    float realSeconds = 0;
    float seconds = 0;

    // Returns the seconds of game time.
    float Advance(float passed) {
        ++frame;
        realSeconds = passed;
        seconds = passed * scale;
        real += realSeconds;
        game += seconds;
        return seconds;
    }
};

// Frames add up inexactly: what is due within this time is due now.
constexpr float aHair = 1e-5f;

}  // namespace Engine
