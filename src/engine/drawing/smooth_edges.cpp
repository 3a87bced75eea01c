// Finds out from the triangles alone where a shape, or one colour of it, ends. There the area of each colour
// shrinks by half a pixel, and a ramp fills the gap to the neighbouring colour or fades beyond the outline.
#include "engine/drawing/mesh.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace Engine {

namespace {

// The two edges that meet at a corner.
struct Bend {
    Vec2 outwards[2] = {};
    int edges = 0;

    void Add(Vec2 side) {
        if (edges < 2) outwards[edges++] = side;
    }
    // How far the corner moves when its edges move out by 1.
    Vec2 Way() const {
        const auto& [a, b] = outwards;
        constexpr float sharpest = 0.3f;  // else the tip would lie far away
        return (a + b) * (edges < 2 ? 1 : 1 / std::max(1 + a.x * b.x + a.y * b.y, sharpest));
    }
};

// A vertex of one triangle.
struct Corner {
    std::int64_t place;  // the same for positions that differ only by rounding
    Rgba color;
    std::size_t twin = 0;   // the first corner of the same place and colour, which keeps for all of them:
    Bend end = {};          // where their colour ends
    std::size_t first = 0;  // the first corner of the same place, which keeps for all of them:
    Bend outline = {};      // where the whole shape ends
};

// The side of a triangle from one corner to the next one.
struct Side {
    std::size_t from, to;
    std::pair<std::int64_t, std::int64_t> places;  // in an order that the triangle on the other side shares
    bool isLeft;                                   // of the way between these places
    Vec2 outwards;
    const Side* neighbour = nullptr;
};

std::int64_t PlaceOf(Vec2 position) {
    const auto snapped = [](float value) { return std::int64_t(std::lround(value * 64 + 0.37f)); };
    return snapped(position.x) << 32 ^ (snapped(position.y) & 0xFFFFFFFF);
}

// Its lists keep their memory from one mesh to the next.
class Shape {
public:
    void Smooth(Mesh& target, float pixel) {
        std::swap(mesh, target);
        half = pixel / 2;
        FindCorners();
        FindSides();
        FindNeighbours();
        for (const Side& side : sides) {
            if (!ColorEndsAt(side)) continue;
            for (const std::size_t end : {side.from, side.to}) {
                corners[corners[end].twin].end.Add(side.outwards);
                if (!side.neighbour) corners[corners[end].first].outline.Add(side.outwards);
            }
        }

        target.clear();
        for (std::size_t i = 0; i < sides.size(); i += 3) {
            for (std::size_t k = i; k < i + 3; ++k) target.push_back(Inside(sides[k].from));
            for (std::size_t k = i; k < i + 3; ++k)
                if (ColorEndsAt(sides[k])) AddRamp(sides[k], target);
        }
    }

private:
    void FindCorners() {
        corners.clear();
        order.clear();
        for (const Vertex& vertex : mesh) {
            order.push_back(corners.size());
            corners.push_back({PlaceOf(vertex.position), vertex.color});
        }
        const auto key = [this](std::size_t i) {
            return std::pair(corners[i].place, std::bit_cast<std::uint32_t>(corners[i].color));
        };
        std::ranges::sort(order, {}, key);
        for (std::size_t i = 0; i < order.size(); ++i) {
            Corner& corner = corners[order[i]];
            corner.first = corner.twin = order[i];
            if (i == 0 || corner.place != corners[order[i - 1]].place) continue;
            corner.first = corners[order[i - 1]].first;
            if (key(order[i]) == key(order[i - 1])) corner.twin = corners[order[i - 1]].twin;
        }
    }

    void FindSides() {
        sides.clear();
        for (std::size_t i = 0; i + 2 < mesh.size(); i += 3) {
            const Vec2 a = mesh[i + 1].position - mesh[i].position, b = mesh[i + 2].position - mesh[i].position;
            const float turn = a.x * b.y - a.y * b.x;
            if (std::abs(turn) < 1e-4f) continue;  // it covers nothing
            for (std::size_t k = 0; k < 3; ++k) {
                const std::size_t from = i + k, to = i + (k + 1) % 3;
                const std::int64_t start = corners[from].place, end = corners[to].place;
                const Vec2 way = mesh[to].position - mesh[from].position;
                const float factor = (turn > 0 ? 1 : -1) / std::max(way.Length(), 1e-6f);
                sides.push_back({from, to, {std::min(start, end), std::max(start, end)}, (start < end) == (turn > 0),
                                 Vec2{way.y, -way.x} * factor});
            }
        }
    }

    void FindNeighbours() {
        byPlace.clear();
        for (Side& side : sides) byPlace.push_back(&side);
        std::ranges::sort(byPlace, {}, [](const Side* side) { return std::pair(side->places, side); });
        for (std::size_t i = 0; i < byPlace.size(); ++i)
            for (std::size_t k = i + 1; k < byPlace.size() && byPlace[k]->places == byPlace[i]->places; ++k) {
                if (byPlace[i]->neighbour || byPlace[k]->neighbour || byPlace[i]->isLeft == byPlace[k]->isLeft)
                    continue;
                byPlace[i]->neighbour = byPlace[k];
                byPlace[k]->neighbour = byPlace[i];
            }
    }

    // The neighbour's corners at the two ends of a side.
    std::pair<std::size_t, std::size_t> Facing(const Side& side) const {
        const Side& other = *side.neighbour;
        const bool sameWay = corners[other.from].place == corners[side.from].place;
        return sameWay ? std::pair(other.from, other.to) : std::pair(other.to, other.from);
    }

    bool ColorEndsAt(const Side& side) const {
        if (!side.neighbour) return true;
        const auto [from, to] = Facing(side);
        return corners[from].color != corners[side.from].color || corners[to].color != corners[side.to].color;
    }

    // Where the full colour ends.
    Vertex Inside(std::size_t vertex) const {
        Vertex moved = mesh[vertex];
        moved.position = moved.position - corners[corners[vertex].twin].end.Way() * half;
        return moved;
    }

    // Where nothing is left of it.
    Vertex Outside(std::size_t vertex) const {
        Vertex moved = mesh[vertex];
        moved.position = moved.position + corners[corners[vertex].first].outline.Way() * half;
        moved.color.a = 0;
        return moved;
    }

    void AddRamp(const Side& side, Mesh& target) const {
        const Vertex from = Inside(side.from), to = Inside(side.to);
        Vertex farFrom, farTo;
        if (side.neighbour) {
            if (side.neighbour < &side) return;  // has done it
            const auto [otherFrom, otherTo] = Facing(side);
            farFrom = Inside(otherFrom);
            farTo = Inside(otherTo);
            farFrom.uv = from.uv;
            farTo.uv = to.uv;
            farFrom.uv2 = from.uv2;
            farTo.uv2 = to.uv2;
        } else {
            farFrom = Outside(side.from);
            farTo = Outside(side.to);
        }
        target.insert(target.end(), {from, farFrom, farTo, farTo, to, from});
        if (!side.neighbour) return;
        if (IsOnOutline(side.from)) target.insert(target.end(), {from, farFrom, Outside(side.from)});
        if (IsOnOutline(side.to)) target.insert(target.end(), {to, farTo, Outside(side.to)});
    }

    // There the ramps between two colours and beyond them leave a gap.
    bool IsOnOutline(std::size_t vertex) const { return corners[corners[vertex].first].outline.edges > 0; }

    Mesh mesh;
    float half = 0;
    std::vector<Corner> corners;     // of each vertex
    std::vector<std::size_t> order;  // of the corners, by place and colour
    std::vector<Side> sides;         // three to a triangle
    std::vector<Side*> byPlace;
};

}  // namespace

void SmoothEdges(Mesh& mesh, float pixel) {
    static Shape shape;
    shape.Smooth(mesh, pixel);
}

}  // namespace Engine
