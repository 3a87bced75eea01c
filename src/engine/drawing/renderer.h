// Draws frames with OpenGL ES 3 in the context that is current.
#pragma once

#include "engine/drawing/painter.h"

namespace Engine {

class Renderer {
public:
    Renderer();
    ~Renderer();

    // Takes the painter's frame, which has so many pixels, and fills the window with it. Returns false, having drawn
    // nothing, when it looks like the last one.
    bool Draw(Painter&, Vec2 pixels, Vec2 window);
    bool Draw(Painter& painter, Vec2 window) { return Draw(painter, window, window); }
    void Forget() { last = {}; }  // the window has lost its picture

    std::string Gpu() const;  // as its driver calls it
    std::string Api() const;  // "OpenGL ES 3.2 …"

    Bitmap DrawOffscreen(const Painter&, Vec2 pixels) const;

private:
    struct Program {
        explicit Program(const char* color);
        ~Program();

        const unsigned name;
        const int size, mixed;  // uniforms
    };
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

    void DrawEnlarged(const Picture&) const;
    void DrawBatches(const Picture&) const;
    void Use(const Program&, const Picture&) const;
    static void Bind(const Texture&);

    const Program plain, mixing;
    const Texture white;  // bound for a batch that has no texture
    unsigned buffer = 0, vertexArray = 0;
    Picture last;
};

}  // namespace Engine
