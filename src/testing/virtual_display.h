// A screen for real windows where there is none, with a mouse and a keyboard. Programs that start while it exists
// open their windows on it.
#pragma once

#include <cstdio>
#include <string>
#include <string_view>

struct _XDisplay;

namespace Engine {

class VirtualDisplay {
public:
    VirtualDisplay(int width, int height, const std::string& options = "");  // of Xvfb
    VirtualDisplay(const VirtualDisplay&) = delete;
    ~VirtualDisplay();

    unsigned long OpenWindow(int width, int height) const;  // a black one, in the upper left corner
    void Resize(unsigned long window, int width, int height) const;

    // As GNOME's desktop, which tells each window of its own, and no other, when its frame has been shown.
    void PromiseFrames() const;

    void EnlargeText() const;      // to twice its size, in programs that start afterwards
    void EnlargePrograms() const;  // likewise, and those that run already, too

    // Places are pixels from the upper left corner.
    std::string ColorAt(int x, int y) const;  // red, green and blue, as "00c080"
    void Tap(int x, int y) const;
    void Type(std::string_view letters) const;
    void Press(const char* key) const;  // by its name in X11: "Return"
    void GiveKeyboardTo(unsigned long window) const;  // as desktops do, when somebody chooses it
    bool HasKeyboard(unsigned long window) const;

private:
    const std::string displayBefore;
    FILE* const server;
    const int process;  // the server's
    _XDisplay* display = nullptr;
};

}  // namespace Engine
