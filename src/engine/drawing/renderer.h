// Draws frames with OpenGL ES 3 in the context that is current.
#pragma once

#include "engine/drawing/painter.h"

namespace Engine {

class Renderer {
public:
    Renderer();
    ~Renderer();

    // Takes the painter's frame. Returns false, having drawn nothing, when it looks like the last one.
    bool Draw(Painter&, Vec2 pixels);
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
    struct Picture {
        Painter::Frame frame;
        Vec2 pixels;

        friend bool operator==(const Picture&, const Picture&) = default;
    };

    void DrawBatches(const Picture&) const;
    void Use(const Program&, const Picture&) const;
    static void Bind(const Texture&);

    const Program plain, mixing;
    const Texture white;  // for plain triangles without company
    unsigned buffer = 0, layout = 0;
    Picture last;
};

}  // namespace Engine
