// What keys have done since the last frame. A text field that has the focus reads it in its OnUpdate;
// nobody else needs to know who that is.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

enum class Key {
    Text, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End,
    Back,  // Escape, or the back key of a phone
    SelectAll, Copy, Cut, Paste
};

struct KeyPress {
    Key key;
    std::string text = {};  // what was typed or is pasted
    bool shift = false;
    bool control = false;
};

class Keyboard {
public:
    std::vector<KeyPress> presses;  // of this frame, in order; a key that is held down repeats
    bool WentDown(Key key) const { return std::ranges::find(presses, key, &KeyPress::key) != presses.end(); }

    bool isWanted = false;  // by a text field: a device without keys then shows its own keyboard
    float height = 0;       // of that keyboard, in pixels of the window
    std::function<void(const std::string&)> copy = [](const std::string&) {};  // to other apps

    // What the window or a test reports; there for the whole of the next frame.
    void Press(KeyPress press) { waiting.push_back(std::move(press)); }
    void Type(std::string text) { Press({Key::Text, std::move(text)}); }
    bool HasNews() const { return !waiting.empty(); }
    void BeginFrame() { presses = std::exchange(waiting, {}); }

private:
    std::vector<KeyPress> waiting;
};

}  // namespace Engine
