// A picture where the graphics processor can read it. It is uploaded when it is first drawn. Its upper row is at v = 0.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/drawing/gpu_object.h"
#include "engine/scene/geometry.h"

namespace Engine {

class Texture {
public:
    Texture(int width, int height) : width(width), height(height) { MarkChanged(); }
    explicit Texture(Bitmap whole) : Texture(whole.width, whole.height) { Write(0, 0, std::move(whole)); }
    Texture(const Texture&) = delete;

    void Write(int x, int y, Bitmap);  // from the upper left

    // Grows with each change of its pixels, beyond that of every other texture.
    std::uint64_t Version() const { return version; }

    const int width, height;
    bool hasWhiteSpot = false;  // at `whiteSpot`, so that plain triangles can be drawn together with its pictures

    // To be set before it is first drawn.
    bool repeats = false;
    bool hasMipmaps = false;  // for what is seen from afar or at a slant

    static constexpr Vec2 whiteSpot{1.0f / 1024, 1.0f / 1024};

private:
    friend class PassRenderer;
    friend class Programs;

    struct Change {
        int x, y;
        Bitmap bitmap;
    };

    void MarkChanged();
    void Bind() const;
    void Create() const;

    std::uint64_t version = 0;
    mutable std::vector<Change> writes;  // since it was last drawn
    mutable GpuObject name;
};

}  // namespace Engine
