#include "testing/virtual_display.h"

#include <SDL.h>
#include <X11/Xatom.h>
#include <X11/Xlib.h>
#include <X11/Xutil.h>
#include <X11/extensions/XTest.h>

#include <csignal>
#include <stdexcept>

namespace Engine {

// Prints its process, and then the display's number. It also ends after a test that crashes.
static FILE* StartServer(int width, int height, const std::string& options) {
    const std::string size = std::to_string(width) + "x" + std::to_string(height) + "x24";
    const std::string server = "setpriv --pdeathsig TERM Xvfb -displayfd 1 -screen 0 " + size + " " + options;
    return popen(("echo $$; exec " + server + " 2>/dev/null").c_str(), "r");
}

static int ReadNumber(FILE* file) {
    char line[20] = "";
    if (!std::fgets(line, sizeof line, file)) throw std::runtime_error("cannot run Xvfb");
    return std::atoi(line);
}

VirtualDisplay::VirtualDisplay(int width, int height, const std::string& options)
    : displayBefore(XDisplayName(nullptr)), server(StartServer(width, height, options)), process(ReadNumber(server)) {
    setenv("DISPLAY", (":" + std::to_string(ReadNumber(server))).c_str(), 1);
    display = XOpenDisplay(nullptr);
    if (!display) throw std::runtime_error("Xvfb does not answer");
    SDL_QuitSubSystem(SDL_INIT_VIDEO);  // so that windows open here, and no longer out of sight
    unsetenv("SDL_VIDEODRIVER");
}

VirtualDisplay::~VirtualDisplay() {
    XCloseDisplay(display);
    kill(process, SIGTERM);  // services of the desktop that a program has started would stay for ever
    pclose(server);
    setenv("DISPLAY", displayBefore.c_str(), 1);
}

unsigned long VirtualDisplay::OpenWindow(int width, int height) const {
    const Window window = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, width, height, 0, 0, 0);
    XMapWindow(display, window);
    XSync(display, False);
    return window;
}

void VirtualDisplay::Resize(unsigned long window, int width, int height) const {
    XResizeWindow(display, window, width, height);
    XSync(display, False);
}

void VirtualDisplay::PromiseFrames() const {
    const Window root = DefaultRootWindow(display), desktop = XCreateSimpleWindow(display, root, 0, 0, 1, 1, 0, 0, 0);
    const auto set = [&](Window window, const char* name, Atom type, unsigned long value) {
        XChangeProperty(display, window, XInternAtom(display, name, False), type, 32, PropModeReplace,
                        reinterpret_cast<unsigned char*>(&value), 1);
    };
    for (const Window window : {root, desktop}) set(window, "_NET_SUPPORTING_WM_CHECK", XA_WINDOW, desktop);
    set(root, "_NET_SUPPORTED", XA_ATOM, XInternAtom(display, "_NET_WM_FRAME_DRAWN", False));
    XSync(display, False);
}

void VirtualDisplay::EnlargeText() const {
    XChangeProperty(display, DefaultRootWindow(display), XA_RESOURCE_MANAGER, XA_STRING, 8, PropModeReplace,
                    reinterpret_cast<const unsigned char*>("Xft.dpi: 192"), 12);
    XSync(display, False);
}

// By the protocol in which desktops tell their settings.
void VirtualDisplay::EnlargePrograms() const {
    struct {
        unsigned char byteOrder = 0, padding[3]{};
        std::uint32_t serial = 1, count = 1;
        std::uint16_t isNumber = 0, nameLength = 23;
        char name[24] = "Gdk/WindowScalingFactor";
        std::uint32_t nameSerial = 1, value = 2;
    } const settings;
    const Window root = DefaultRootWindow(display), desktop = XCreateSimpleWindow(display, root, 0, 0, 1, 1, 0, 0, 0);
    const Atom type = XInternAtom(display, "_XSETTINGS_SETTINGS", False);
    const Atom manager = XInternAtom(display, "_XSETTINGS_S0", False);
    XChangeProperty(display, desktop, type, type, 8, PropModeReplace, reinterpret_cast<const unsigned char*>(&settings),
                    sizeof settings);
    XSetSelectionOwner(display, manager, desktop, CurrentTime);
    XEvent news{.xclient = {.type = ClientMessage,
                            .window = root,
                            .message_type = XInternAtom(display, "MANAGER", False),
                            .format = 32,
                            .data = {.l = {CurrentTime, static_cast<long>(manager), static_cast<long>(desktop)}}}};
    XSendEvent(display, root, False, StructureNotifyMask, &news);
    XSync(display, False);
}

std::string VirtualDisplay::ColorAt(int x, int y) const {
    XImage* const image = XGetImage(display, DefaultRootWindow(display), x, y, 1, 1, AllPlanes, ZPixmap);
    char color[7];
    std::snprintf(color, sizeof color, "%06lx", XGetPixel(image, 0, 0) & 0xffffff);
    XDestroyImage(image);
    return color;
}

void VirtualDisplay::Tap(int x, int y) const {
    XTestFakeMotionEvent(display, -1, x, y, 0);
    for (const Bool down : {True, False}) XTestFakeButtonEvent(display, 1, down, 0);
    XSync(display, False);
}

void VirtualDisplay::Type(std::string_view letters) const {
    for (const char letter : letters) Press(std::string(1, letter).c_str());
}

void VirtualDisplay::Press(const char* key) const {
    const KeyCode code = XKeysymToKeycode(display, XStringToKeysym(key));
    for (const Bool down : {True, False}) XTestFakeKeyEvent(display, code, down, 0);
    XSync(display, False);
}

void VirtualDisplay::GiveKeyboardTo(unsigned long window) const {
    XSetInputFocus(display, window, RevertToParent, CurrentTime);
    XSync(display, False);
}

bool VirtualDisplay::HasKeyboard(unsigned long window) const {
    Window owner = None;
    int ignored = 0;
    XGetInputFocus(display, &owner, &ignored);
    return owner == window;
}

}  // namespace Engine
