// What a frame looks like: triangles in drawing order, within the alpha and the clips that hold at that
// moment. Triangles with the same paint that follow each other become one batch. This, the canvas, is the last pass
// of a frame; those before it draw into targets, which the canvas shows as textures.
#pragma once

#include "engine/drawing/material.h"
#include "engine/scene/screen.h"

#include <span>
#include <vector>

namespace Engine {

class RenderTarget;

struct Vertex {
    Vec2 position;  // in the node's own coordinates
    Vec2 uv;
    Rgba color;
    Vec2 uv2 = {};  // of a material's second picture

    friend bool operator==(const Vertex&, const Vertex&) = default;
};

struct Paint {
    const Texture* texture = nullptr;  // null is plain white
    Rect area{{0, 0}, {1, 1}};         // what uv from (0, 0) to (1, 1) mean of the texture
    Rgba mixed{255, 255, 255, 0};      // pixels go towards this colour, as far as its alpha says
    bool clipped = true;               // else the clips do not hold
    const Material* material = nullptr;
};

class Painter {
public:
    virtual ~Painter() = default;

    void Begin(const Screen&);  // an empty frame

    virtual void Triangles(const Transform& toStage, std::span<const Vertex>, const Paint& = {});
    void Add(std::shared_ptr<RenderTarget> target) { targets.push_back(std::move(target)); }

    // For a target without a hole. Where the rectangle is the whole window, the target becomes its ground, all that has
    // been painted so far is dropped, and it returns true.
    bool FillWindow(RenderTarget&, const Transform& toStage, const Rect&);

    // Each holds until the matching Pop.
    void PushAlpha(float);
    void PopAlpha() { alphas.pop_back(); }
    void PushClip(const Transform& toStage, const Rect&);
    void PopClip() { clips.pop_back(); }

    float Alpha() const { return alphas.back(); }
    virtual float PixelsPerUnit(const Transform& toStage) const;
    virtual Transform ToPixels(const Transform& toStage) const { return toPixels * toStage; }  // from the lower left

    // What the renderer draws. Colours are multiplied by their alpha, pixels counted from the lower left.
    struct Point {
        Vec2 pixel;
        Vec2 uv;
        Rgba color;
        Vec2 uv2 = {};

        friend bool operator==(const Point&, const Point&) = default;
    };
    struct Batch {
        const Texture* texture;
        Rgba mixed;
        std::size_t size;  // in points
        std::optional<Material> material = {};
        std::uint64_t version = 0;  // of its textures; the renderer fills it in

        friend bool operator==(const Batch&, const Batch&) = default;
    };
    struct Frame {
        std::vector<Point> points;
        std::vector<Batch> batches;
        Rgba background;                 // where nothing is drawn
        RenderTarget* ground = nullptr;  // in its place
        std::uint64_t groundVersion = 0;  // the renderer fills it in

        friend bool operator==(const Frame&, const Frame&) = default;
    };
    Frame frame;
    std::vector<std::shared_ptr<RenderTarget>> targets;  // to be drawn before it, in this order

private:
    using Polygon = std::vector<Point>;  // convex, counterclockwise

    Batch& BatchFor(const Paint&);
    void ClipFrom(std::size_t firstPoint);
    void AddClipped(std::span<const Point, 3> triangle);

    Transform toPixels;
    std::vector<float> alphas{1};
    std::vector<Polygon> clips;
    Polygon unclipped, cut, rest;  // kept for their memory
};

}  // namespace Engine
