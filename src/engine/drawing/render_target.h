// A texture that is drawn into, pass after pass, before the canvas that shows it. Its pixels never leave the graphics
// processor, and it is drawn anew only when its passes differ from the last ones. One that fills the window is drawn
// straight into that while it keeps moving, unless it needs multisampling; its texture then holds only what lies still
// below all else, such as an island's ground.
#pragma once

#include "engine/drawing/material.h"
#include "engine/drawing/triangle_mesh.h"

namespace Engine {

struct DrawCall {
    struct Range {
        std::size_t first = 0, count = 0;

        friend bool operator==(Range, Range) = default;
    };

    std::shared_ptr<const TriangleMesh> mesh = {};
    Range vertices = {};  // of the pass, where there is no mesh
    Range joints = {};    // of the pass
    Transform toWorld = {};
    Material material = {};
    const Texture* texture = nullptr;  // in place of the material's picture
    Rgba mixed{255, 255, 255, 0};      // pixels go towards this colour, as far as its alpha says
    bool isSky = false;                // behind all else, and beyond the fog
    std::uint64_t version = 0;         // of its textures; the renderer fills it in

    friend bool operator==(const DrawCall&, const DrawCall&) = default;
};

// From none of its colour at one distance before the camera to nothing else at another.
struct Fog {
    Color color;
    float start = 0, end = 0;

    bool IsThere() const { return end > start; }
    friend bool operator==(const Fog&, const Fog&) = default;
};

enum class Clear { ColorAndDepth, Depth, Nothing };

// What one camera sees.
struct Pass {
    Rect viewport{{0, 0}, {1, 1}};  // of the target, from its lower left corner
    Clear clear = Clear::ColorAndDepth;
    Color background;
    Transform view;  // from the world to the camera
    Projection projection;
    Fog fog;
    std::vector<DrawCall> calls;  // in drawing order
    std::vector<MeshVertex> vertices;
    std::vector<Transform> joints;

    bool FillsTarget() const { return clear == Clear::ColorAndDepth && viewport == Rect{{0, 0}, {1, 1}}; }
    friend bool operator==(const Pass&, const Pass&) = default;
};

class RenderTarget {
public:
    RenderTarget(int width, int height, bool hasSmoothEdges = true)
        : texture(std::make_shared<Texture>(width, height)), hasSmoothEdges(hasSmoothEdges) {}

    Vec2 Pixels() const { return {static_cast<float>(texture->width), static_cast<float>(texture->height)}; }

    const std::shared_ptr<Texture> texture;  // for a Sprite or a Material
    const bool hasSmoothEdges;               // by multisampling, where the device can afford it
    std::vector<Pass> passes;

private:
    friend class PassRenderer;

    static constexpr std::size_t allCalls = -1;

    std::vector<Pass> drawn;
    std::size_t callsInTexture = 0;  // so many of what was drawn, from the first
    GpuObject framebuffer, depth;
    GpuObject sampledFramebuffer, samples;  // only with multisampling
};

}  // namespace Engine
