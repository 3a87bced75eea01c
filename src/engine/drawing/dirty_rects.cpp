#include "engine/drawing/dirty_rects.h"

#include <cmath>

namespace Engine {
namespace {

constexpr std::size_t mostRects = 4;   // each costs a pass over all triangles
constexpr float costOfARect = 64 * 64;  // in pixels: rather so many are drawn in vain than one more is begun

using Point = Painter::Point;

Rect Union(Rect a, Rect b) {
    return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
            {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

float AreaOf(Rect rect) { return rect.Size().x * rect.Size().y; }

Rect BoundsOf(const Point* corners) {
    const Vec2 a = corners[0].pixel, b = corners[1].pixel, c = corners[2].pixel;
    return Union(Union({a, a}, {b, b}), {c, c});
}

bool AreShadesAlike(Rgba a, Rgba b) {
    constexpr int leastStep = 8;  // of 255
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b), std::abs(a.a - b.a)}) < leastStep;
}

bool HaveTheSamePaint(const Painter::Batch& a, const Painter::Batch& b) {
    return a.texture == b.texture && a.version == b.version && a.mixed == b.mixed && a.material == b.material;
}

struct Triangle {
    const Point* corners;
    const Painter::Batch* batch;

    friend bool operator==(Triangle a, Triangle b) {
        return std::equal(a.corners, a.corners + 3, b.corners) && HaveTheSamePaint(*a.batch, *b.batch);
    }
};

std::vector<Triangle> TrianglesOf(const Painter::Frame& frame) {
    std::vector<Triangle> triangles;
    triangles.reserve(frame.points.size() / 3);
    for (const Painter::Batch& batch : frame.batches)
        for (std::size_t i = 0; i < batch.size; i += 3)
            triangles.push_back({&frame.points[3 * triangles.size()], &batch});
    return triangles;
}

class Region {
public:
    explicit Region(Vec2 pixels) : screen{{0, 0}, pixels} {}

    void Add(Triangle triangle) {
        const auto [min, max] = BoundsOf(triangle.corners);
        const Rect whole{{std::floor(min.x), std::floor(min.y)}, {std::ceil(max.x), std::ceil(max.y)}};
        if (whole.Overlaps(screen)) Add(whole.Overlap(screen));
    }

    std::vector<Rect> rects;

private:
    void Add(Rect added) {
        const auto waste = [&](Rect other) { return AreaOf(Union(other, added)) - AreaOf(other) - AreaOf(added); };
        const auto nearest = std::ranges::min_element(rects, {}, waste);
        const bool standsAlone = nearest == rects.end() || (waste(*nearest) > costOfARect && rects.size() < mostRects);
        if (standsAlone) return rects.push_back(added);
        const Rect joined = Union(*nearest, added);
        if (joined == *nearest) return;
        rects.erase(nearest);
        Add(joined);  // it may have grown towards another
    }

    const Rect screen;
};

}  // namespace

// What comes and goes shifts all later triangles, so that the frames are compared from both ends.
std::vector<Rect> DirtyRects(const Painter::Frame& before, const Painter::Frame& after, Vec2 pixels) {
    const auto groundOf = [](const Painter::Frame& frame) {
        return std::tuple(frame.background, frame.ground, frame.groundVersion);
    };
    if (groundOf(before) != groundOf(after)) return {{{0, 0}, pixels}};
    const std::vector<Triangle> allOld = TrianglesOf(before), allNew = TrianglesOf(after);
    std::span<const Triangle> old = allOld, next = allNew;
    while (!old.empty() && !next.empty() && old.back() == next.back()) {
        old = old.first(old.size() - 1);
        next = next.first(next.size() - 1);
    }
    Region dirty(pixels);
    for (std::size_t i = 0; i < std::max(old.size(), next.size()); ++i) {
        if (i < old.size() && i < next.size() && old[i] == next[i]) continue;
        if (i < old.size()) dirty.Add(old[i]);
        if (i < next.size()) dirty.Add(next[i]);
    }
    return std::move(dirty.rects);
}

bool HoldTinyMovements(const Painter::Frame& before, Painter::Frame& after) {
    constexpr float leastMove = 0.25f, leastShift = leastMove / 512;  // where a mask cuts, only the texture shifts
    const auto isWithin = [](Vec2 way, float limit) { return std::abs(way.x) < limit && std::abs(way.y) < limit; };
    const auto areNear = [&](const Point& a, const Point& b) {
        return isWithin(a.pixel - b.pixel, leastMove) && isWithin(a.uv - b.uv, leastShift);
    };
    if (!std::ranges::equal(before.points, after.points, areNear)) return false;
    for (std::size_t i = 0; i < after.points.size(); ++i) {
        after.points[i].pixel = before.points[i].pixel;
        after.points[i].uv = before.points[i].uv;
    }
    if (std::ranges::equal(before.points, after.points, AreShadesAlike, &Point::color, &Point::color))
        after.points = before.points;
    return true;
}

void Cull(const Painter::Frame& frame, Rect rect, Painter::Frame& part) {
    part.points.clear();
    part.batches.clear();
    part.background = frame.background;
    part.ground = frame.ground;
    const Point* corners = frame.points.data();
    for (const Painter::Batch& batch : frame.batches) {
        const std::size_t first = part.points.size();
        for (const Point* const end = corners + batch.size; corners != end; corners += 3)
            if (BoundsOf(corners).Overlaps(rect)) part.points.insert(part.points.end(), corners, corners + 3);
        if (part.points.size() > first) part.batches.emplace_back(batch).size = part.points.size() - first;
    }
}

}  // namespace Engine
