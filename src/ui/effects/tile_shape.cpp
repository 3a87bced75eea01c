/*
 * Cuts rectangles into slices and hangs bands under them, which gives the effects their round
 * corners, edges, holes and shadows. A rectangle is six vertices in a fixed order: lower left,
 * upper left, upper right twice, lower right, lower left again; the indices below rely on it.
 * Rounding works on the last rectangle, so it has to run before bands are added at the end.
 */
#include "ui/effects/tile_shape.h"

#include <numbers>

namespace Kelmo {

namespace {

// How much shorter a slice gets at its left and its right side, above or below.
struct Cut {
    float left = 0, right = 0;
    bool above = false, below = false;
};

// The uv moves along with the vertex, so that the picture is cut off there and not squeezed.
void Shorten(Vertex& vertex, float length, float uvPerUnit) {
    vertex.position.y += length;
    vertex.uv.y += length * uvPerUnit;
}

// What lies to the right of x becomes a rectangle of its own, the new last one.
void Split(Mesh& mesh, float x, const Cut& cut, float uvPerUnit) {
    std::array<Vertex, rectangleSize> rest;
    std::copy(mesh.end() - rectangleSize, mesh.end(), rest.begin());
    const float width = rest[2].position.x - rest[1].position.x;
    const float share = width == 0 ? 0 : (x - rest[1].position.x) / width;
    const float u = rest[1].uv.x + share * (rest[2].uv.x - rest[1].uv.x);

    Vertex* const slice = &*(mesh.end() - rectangleSize);
    for (const int right : {2, 3, 4}) slice[right].position.x = x, slice[right].uv.x = u;
    for (const int left : {0, 1, 5}) rest[left].position.x = x, rest[left].uv.x = u;
    if (cut.above) {
        Shorten(slice[1], -cut.left, uvPerUnit);
        for (const int upperRight : {2, 3}) Shorten(slice[upperRight], -cut.right, uvPerUnit);
    }
    if (cut.below) {
        for (const int lowerLeft : {0, 5}) Shorten(slice[lowerLeft], cut.left, uvPerUnit);
        Shorten(slice[4], cut.right, uvPerUnit);
    }
    // Inserting may move the vertices, so the slice is finished before the rest goes in.
    mesh.insert(mesh.end(), rest.begin(), rest.end());
}

}  // namespace

void RoundCorners(Mesh& mesh, float radius, int divisions, RoundedCorners round) {
    if (mesh.size() < rectangleSize || divisions <= 0) return;
    const Vertex* const face = &*(mesh.end() - rectangleSize);
    const Vec2 lowerLeft = face[0].position, upperRight = face[2].position;
    const float uvPerUnit = (face[2].uv.y - face[0].uv.y) / (upperRight.y - lowerLeft.y);
    const auto angle = [&](int i) { return static_cast<float>(i) / divisions * std::numbers::pi_v<float> / 2; };

    // With radius 10 and 2 divisions the first slice ends at x 2.93, and its cut falls from 10 at
    // the outer side to 2.93; the second ends at 10 with no cut left.
    const auto leftCut = [&](int i) { return radius - radius * std::sin(angle(i)); };
    for (int i = 1; i <= divisions; ++i)
        Split(mesh, lowerLeft.x + radius * (1 - std::cos(angle(i))),
              {leftCut(i - 1), leftCut(i), round.topLeft, round.bottomLeft}, uvPerUnit);
    // The middle slice has no cut. What remains after the last slice on the right has practically
    // no width.
    Split(mesh, upperRight.x - radius, {}, uvPerUnit);
    const auto rightCut = [&](int i) { return radius - radius * std::cos(angle(i)); };
    for (int i = 1; i <= divisions; ++i)
        Split(mesh, upperRight.x - radius + radius * std::sin(angle(i)),
              {rightCut(i - 1), rightCut(i), round.topRight, round.bottomRight}, uvPerUnit);
}

// Below the steep ends of round corners. There a translucent band would lie on itself, and be a dark dot.
static bool IsThinnerThanAPixel(Vec2 slope, float depth) {
    constexpr float pixel = 2.5f;  // of a small tablet
    // Across its slope a band is depth * slope.x / length thick: at depth 12 a slope of 1 by 10
    // leaves about 1.2, which is under 2.5.
    return depth * slope.x < pixel * slope.Length();
}

void AddBandsBelow(Mesh& mesh, std::size_t first, std::size_t last, float depth, Rgba color) {
    for (std::size_t i = first; i < last; i += rectangleSize) {
        // These are the lower corners of the rectangle, where the band begins. They are copies,
        // since inserting may move the mesh.
        Vertex upperLeft = mesh[i], upperRight = mesh[i + 4];
        if (color.a < 255 && IsThinnerThanAPixel(upperRight.position - upperLeft.position, depth)) continue;
        upperLeft.color = upperRight.color = color;
        Vertex lowerLeft = upperLeft, lowerRight = upperRight;
        lowerLeft.position.y -= depth;
        lowerRight.position.y -= depth;
        mesh.insert(mesh.end(), {lowerLeft, upperLeft, upperRight, upperRight, lowerRight, lowerLeft});
    }
}

static void SinkFace(Mesh& mesh, float depth, float height, Rgba hole) {
    const std::size_t size = mesh.size();
    for (std::size_t i = 0; i < size; i += rectangleSize) {
        const Vec2 left = mesh[i + 1].position, right = mesh[i + 2].position;
        for (const int upper : {1, 2, 3}) mesh[i + upper].position.y -= depth;
        // Where the uv span 1 over the height, the picture slides down instead of shrinking: depth
        // 18 of height 180 shifts them by 0.1.
        for (const int lower : {0, 4, 5}) mesh[i + lower].uv.y += depth / height;
        const Vertex upperLeft{left, {}, hole}, upperRight{right, {}, hole};
        const Vertex lowerLeft{mesh[i + 1].position, {}, hole}, lowerRight{mesh[i + 2].position, {}, hole};
        mesh.insert(mesh.end(), {lowerLeft, upperLeft, upperRight, upperRight, lowerRight, lowerLeft});
    }
}

void RaiseFace(Mesh& mesh, float distance, float height, BevelColors colors) {
    if (distance < 0) return SinkFace(mesh, -distance, height, colors.hole);
    if (distance == 0) return;
    // Raised by the distance and banded by as much, the tile still ends where it stood.
    for (Vertex& vertex : mesh) vertex.position.y += distance;
    AddBandsBelow(mesh, 0, mesh.size(), distance, colors.edge);
}

}  // namespace Kelmo
