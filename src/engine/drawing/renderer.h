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

    std::string Gpu() const;  // as its driver calls it
    std::string Api() const;  // "OpenGL ES 3.2 …"

    Bitmap DrawOffscreen(Painter&, Vec2 pixels);  // slow, as it reads the pixels back: for tests and photographs

private:
    struct Framebuffer {  // to draw on in place of the window, until it goes
        explicit Framebuffer(Vec2 pixels);
        ~Framebuffer();

        unsigned name = 0, renderbuffer = 0;
    };
    struct Picture {
        Painter::Frame frame;
        Vec2 pixels, window;

        friend bool operator==(const Picture&, const Picture&) = default;
    };

    void UpdateTextures(Painter&);
    void DrawEnlarged(const Picture&);
    void DrawBatches(const Picture&);

    Programs programs;
    PassRenderer passes{programs};
    GpuObject vertexArray, buffer;
    Picture last;
};

}  // namespace Engine
