// Translates what the platform reports into pointers and keys of the stage.
#pragma once

#include "engine/scene/stage.h"

union SDL_Event;
struct SDL_KeyboardEvent;

namespace Engine {

class Input {
public:
    explicit Input(Stage&);

    void Handle(const SDL_Event&, float pixelsPerPoint);
    void ShowKeyboard() const;  // or hide it, where it is on the screen

private:
    void HandleMouse(const SDL_Event&, float pixelsPerPoint);
    void HandleFinger(const SDL_Event&);
    void HandleKey(const SDL_KeyboardEvent&);
    void HandleGameKey(const SDL_KeyboardEvent&);
    void HandleText(const char*);
    int NumberOf(std::int64_t finger);

    Stage& stage;
    bool isKeyRepeating = false;  // the last one that went down, whose text follows as an event of its own
    std::vector<std::pair<std::int64_t, int>> fingers;  // on the screen; the first one is number 0
};

}  // namespace Engine
