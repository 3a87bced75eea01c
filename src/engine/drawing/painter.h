// What a frame looks like: triangles in drawing order, within the alpha and the clips that hold at that
// moment. Triangles with the same texture and mixed colour that follow each other become one batch.
#pragma once

#include "engine/drawing/color.h"
#include "engine/drawing/texture.h"
#include "engine/scene/screen.h"

#include <span>
#include <vector>

namespace Engine {

struct Vertex {
    Vec2 position;  // in the node's own coordinates
    Vec2 uv;
    Rgba color;

    friend bool operator==(const Vertex&, const Vertex&) = default;
};

struct Paint {
    const Texture* texture = nullptr;  // null is plain white
    Rect area{{0, 0}, {1, 1}};         // what uv from (0, 0) to (1, 1) mean of the texture
    Rgba mixed{255, 255, 255, 0};      // pixels go towards this colour, as far as its alpha says
    bool clipped = true;               // else the clips do not hold
};

class Painter {
public:
    void Begin(const Screen&);  // an empty frame

    void Triangles(const Transform& toStage, std::span<const Vertex>, const Paint& = {});

    // Each holds until the matching Pop.
    void PushAlpha(float);
    void PopAlpha() { alphas.pop_back(); }
    void PushClip(const Transform& toStage, const Rect&);
    void PopClip() { clips.pop_back(); }

    float PixelsPerUnit(const Transform& toStage) const;
    Transform ToPixels(const Transform& toStage) const { return toPixels * toStage; }  // from the lower left

    // What the renderer draws. Colours are multiplied by their alpha, pixels counted from the lower left.
    struct Point {
        Vec2 pixel;
        Vec2 uv;
        Rgba color;

        friend bool operator==(const Point&, const Point&) = default;
    };
    struct Batch {
        const Texture* texture;
        Rgba mixed;
        std::size_t size;  // in points

        friend bool operator==(const Batch&, const Batch&) = default;
    };
    struct Frame {
        std::vector<Point> points;
        std::vector<Batch> batches;
        Rgba background;  // where nothing is drawn

        friend bool operator==(const Frame&, const Frame&) = default;
    };
    Frame frame;

private:
    using Polygon = std::vector<Point>;  // convex, counterclockwise

    Batch& BatchFor(const Paint&);
    void AddClipped(std::span<const Point, 3> triangle);

    Transform toPixels;
    std::vector<float> alphas;
    std::vector<Polygon> clips;
    Polygon cut, rest;  // kept for their memory
};

}  // namespace Engine
