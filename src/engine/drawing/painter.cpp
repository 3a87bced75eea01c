#include "engine/drawing/painter.h"
#include "engine/drawing/point_between.h"

namespace Engine {

using Point = Painter::Point;

void Painter::Begin(const Screen& screen) {
    frame.points.clear();
    frame.batches.clear();
    targets.clear();
    frame.background = {0, 0, 0, 255};
    frame.ground = nullptr;
    alphas.assign(1, 1);
    clips.clear();
    const float scale = screen.PixelsPerUnit();
    toPixels = {{scale, 0, 0}, {0, scale, 0}, {0, 0, scale}, {screen.pixels.x / 2, screen.pixels.y / 2, 0}};
}

float Painter::PixelsPerUnit(const Transform& toStage) const {
    return toPixels.right.x * std::max(toStage.right.Flat().Length(), toStage.up.Flat().Length());
}

// ---- triangles ----

void Painter::Triangles(const Transform& toStage, std::span<const Vertex> vertices, const Paint& paint) {
    const float alpha = alphas.back();
    if (alpha <= 0 || vertices.empty()) return;
    Batch& batch = BatchFor(paint);
    const std::size_t before = frame.points.size();
    const Transform way = toPixels * toStage;
    for (const Vertex& vertex : vertices) {
        const Vec2 uv = paint.texture ? paint.area.PointAt(vertex.uv) : Texture::whiteSpot;
        frame.points.push_back({way * vertex.position, uv, vertex.color.Multiplied(alpha), vertex.uv2});
    }
    if (paint.clipped && !clips.empty()) ClipFrom(before);
    batch.size += frame.points.size() - before;
}

// Plain triangles join any texture that has a white spot.
Painter::Batch& Painter::BatchFor(const Paint& paint) {
    if (!frame.batches.empty()) {
        Batch& last = frame.batches.back();
        const auto isWhite = [](const Texture* texture) { return !texture || texture->hasWhiteSpot; };
        const bool fits = last.texture == paint.texture || (!paint.texture && isWhite(last.texture)) ||
                          (!last.texture && isWhite(paint.texture));
        const bool hasSameMaterial = paint.material ? last.material == *paint.material : !last.material;
        if (fits && last.mixed == paint.mixed && hasSameMaterial) {
            if (paint.texture) last.texture = paint.texture;
            return last;
        }
    }
    Batch& batch = frame.batches.emplace_back(Batch{paint.texture, paint.mixed, 0});
    if (paint.material) batch.material = *paint.material;
    return batch;
}

bool Painter::FillWindow(RenderTarget& target, const Transform& toStage, const Rect& rect) {
    const Transform way = toPixels * toStage;
    const Rect window = Rect{{}, toPixels.origin.Flat() * 2}.Without({0.5f, 0.5f, 0.5f, 0.5f});
    const bool isUpright = way.right.y == 0 && way.up.x == 0;
    if (Alpha() < 1 || !clips.empty() || !isUpright || way.BoundsOf(rect).Overlap(window) != window) return false;
    frame.points.clear();
    frame.batches.clear();
    frame.ground = &target;
    return true;
}

// ---- alpha and clips ----

void Painter::PushAlpha(float alpha) { alphas.push_back(alphas.back() * alpha); }

// Above 0 where the point lies to the left of the way from one to the other.
static float Side(Vec2 from, Vec2 to, Vec2 point) {
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

Point PointBetween(const Point& a, const Point& b, float share) {
    const auto mix = [&](std::uint8_t Rgba::* part) {
        const int from = a.color.*part, to = b.color.*part;
        return static_cast<std::uint8_t>(from + (to - from) * share + 0.5f);
    };
    return {a.pixel + (b.pixel - a.pixel) * share, a.uv + (b.uv - a.uv) * share,
            {mix(&Rgba::r), mix(&Rgba::g), mix(&Rgba::b), mix(&Rgba::a)}, a.uv2 + (b.uv2 - a.uv2) * share};
}

// Leaves of `polygon` what lies inside the convex `clip`.
static void Cut(std::vector<Point>& polygon, const std::vector<Point>& clip, std::vector<Point>& scratch) {
    if (clip.empty()) polygon.clear();
    for (std::size_t edge = 0; edge < clip.size() && !polygon.empty(); ++edge) {
        const Vec2 from = clip[edge].pixel, to = clip[(edge + 1) % clip.size()].pixel;
        scratch.clear();
        for (std::size_t i = 0; i < polygon.size(); ++i) {
            const Point &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
            const float sideOfA = Side(from, to, a.pixel), sideOfB = Side(from, to, b.pixel);
            if (sideOfA >= 0) scratch.push_back(a);
            if ((sideOfA >= 0) != (sideOfB >= 0)) scratch.push_back(PointBetween(a, b, sideOfA / (sideOfA - sideOfB)));
        }
        std::swap(polygon, scratch);
    }
}

void Painter::PushClip(const Transform& toStage, const Rect& rect) {
    const Transform way = toPixels * toStage;
    Polygon corners;
    for (const Vec2 corner : {rect.min, Vec2{rect.max.x, rect.min.y}, rect.max, Vec2{rect.min.x, rect.max.y}})
        corners.push_back({way * corner, {}, {}});
    if (Side(corners[0].pixel, corners[1].pixel, corners[2].pixel) < 0) std::ranges::reverse(corners);
    if (!clips.empty()) Cut(corners, clips.back(), rest);
    clips.push_back(std::move(corners));
}

static bool IsInside(std::span<const Point> points, const std::vector<Point>& clip) {
    for (std::size_t edge = 0; edge < clip.size(); ++edge) {
        const Vec2 from = clip[edge].pixel, to = clip[(edge + 1) % clip.size()].pixel;
        for (const Point& point : points)
            if (Side(from, to, point.pixel) < 0) return false;
    }
    return !clip.empty();
}

// Most graphics lie wholly inside their masks, and need no cutting.
void Painter::ClipFrom(std::size_t first) {
    const auto added = std::span(frame.points).subspan(first);
    if (IsInside(added, clips.back())) return;
    unclipped.assign(added.begin(), added.end());
    frame.points.resize(first);
    for (std::size_t i = 0; i + 3 <= unclipped.size(); i += 3) AddClipped(std::span(unclipped).subspan(i).first<3>());
}

void Painter::AddClipped(std::span<const Point, 3> triangle) {
    cut.assign(triangle.begin(), triangle.end());
    Cut(cut, clips.back(), rest);
    for (std::size_t i = 2; i < cut.size(); ++i) frame.points.insert(frame.points.end(), {cut[0], cut[i - 1], cut[i]});
}

}  // namespace Engine
