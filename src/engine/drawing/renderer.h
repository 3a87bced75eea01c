// Draws frames with OpenGL ES 3 in the context that is current.
#pragma once

#include "engine/drawing/painter.h"
#include "engine/drawing/pass_renderer.h"

namespace Engine {

class Renderer {
public:
    Renderer();

    // Takes the painter's frame, which has so many pixels, and fills the window with it. Returns false, having drawn
    // nothing, when it looks like the last one.
    bool Draw(Painter&, Vec2 pixels, Vec2 window);
    bool Draw(Painter& painter, Vec2 window) { return Draw(painter, window, window); }
    void Forget() { last = {}; }  // the window has lost its picture
    std::span<const Rect> Drawn() const { return drawn; }  // what the last Draw has drawn, in the window's pixels

    bool drawsOnlyChanges = false;  // for a window that keeps its picture from one frame to the next

    std::string Gpu() const;  // as its driver calls it
    bool IsSoftware() const;  // there is none, and the processor does its work
    std::string Api() const;  // "OpenGL ES 3.2 …"

    Bitmap DrawOffscreen(Painter&, Vec2 pixels);  // slow, as it reads the pixels back: for tests and photographs

private:
    struct Framebuffer {  // to draw on in place of the window, until it goes
        Framebuffer(Vec2 pixels, bool hasDepth);
        ~Framebuffer();

        unsigned name = 0, renderbuffers[2] = {};
    };
    struct Picture {
        Painter::Frame frame;
        Vec2 pixels, window;

        friend bool operator==(const Picture&, const Picture&) = default;
    };

    void UpdateTextures(Painter&);
    void DrawWhole(const Picture&);
    void DrawChanges(const Picture&);
    void DrawEnlarged(const Picture&);
    void DrawPart(const Painter::Frame&, Vec2 pixels, Rect part);

    Programs programs;
    PassRenderer passes{programs};
    GpuObject vertexArray, buffer;
    Picture last;
    int framesHeld = 0;
    std::vector<Rect> drawn;
    Painter::Frame culled;  // kept for its memory
};

}  // namespace Engine
