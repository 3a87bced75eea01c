// A picture where the graphics processor can read it. It is uploaded when it is first drawn.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/scene/geometry.h"

#include <memory>

namespace Engine {

class Texture {
public:
    Texture(int width, int height) : width(width), height(height) {}
    explicit Texture(Bitmap whole) : Texture(whole.width, whole.height) { Write(0, 0, std::move(whole)); }
    Texture(const Texture&) = delete;

    void Write(int x, int y, Bitmap bitmap) { writes.push_back({x, y, std::move(bitmap)}); }  // from the upper left

    const int width, height;
    bool hasWhiteSpot = false;  // at `whiteSpot`, so that plain triangles can be drawn together with its pictures

    static constexpr Vec2 whiteSpot{1.0f / 1024, 1.0f / 1024};

private:
    friend class Renderer;

    struct Change {
        int x, y;
        Bitmap bitmap;
    };
    mutable std::vector<Change> writes;  // since it was last drawn
    mutable std::shared_ptr<const unsigned> name;
};

}  // namespace Engine
