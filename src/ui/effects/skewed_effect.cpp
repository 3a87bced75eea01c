/*
 * Moves the corners of a picture's mesh to make it stand askew, lean or widen upwards. A plain
 * rectangle comes as six vertices: lower left, upper left, upper right twice, lower right and
 * lower left again. Vertices that share a corner have to move together, or the two triangles come
 * apart.
 */
#include "ui/effects/skewed_effect.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SkewedEffect, extends<MeshEffect>(),
    property<&T::topLeft, &T::topRight, &T::bottomLeft, &T::bottomRight, &T::range, &T::xAxis, &T::yAxis>(),
    property<&T::randomTopLeft, &T::randomTopRight, &T::randomBottomLeft, &T::randomBottomRight>(),
    property<&T::childrenToOverwrite>())
DESCRIBE(SlantEffect, extends<MeshEffect>(), property<&T::slantType, &T::offset>())
DESCRIBE(Slant2Effect, extends<MeshEffect>())

static void Move(Mesh& mesh, std::initializer_list<int> vertices, Vec2 way) {
    for (const int i : vertices) mesh[i].position = mesh[i].position + way;
}

// A corner of chance ignores its fixed offset: range 10 gives -5 to 5 on an axis that is switched
// on, and 0 on one that is not.
Vec2 SkewedEffect::OffsetOf(Vec2 corner, bool isRandom) const {
    if (!isRandom) return corner;
    return {xAxis ? Random::Between(-range / 2, range / 2) : 0, yAxis ? Random::Between(-range / 2, range / 2) : 0};
}

void SkewedEffect::Reshape(Mesh& mesh) {
    const Vec2 upperLeft = OffsetOf(topLeft, randomTopLeft);
    const Vec2 upperRight = OffsetOf(topRight, randomTopRight);
    const Vec2 lowerLeft = OffsetOf(bottomLeft, randomBottomLeft);
    const Vec2 lowerRight = OffsetOf(bottomRight, randomBottomRight);
    constexpr std::size_t sliced = 48;  // pictures whose borders keep their shape have nine rectangles
    if (mesh.size() < sliced) {
        Move(mesh, {1}, upperLeft);
        Move(mesh, {2, 3}, upperRight);
        Move(mesh, {0, 5}, lowerLeft);
        Move(mesh, {4}, lowerRight);
    } else {
        // A vertex goes the whole way of the corner on its side of the origin, so with the origin
        // in the middle piece the corner pieces keep their shape.
        for (Vertex& vertex : mesh) {
            const bool isLeft = vertex.position.x < 0, isUpper = vertex.position.y >= 0;
            const Vec2 way = isUpper ? (isLeft ? upperLeft : upperRight) : (isLeft ? lowerLeft : lowerRight);
            vertex.position = vertex.position + way;
        }
    }
    // The offsets as drawn are handed on, but the other uses them only for corners whose own
    // random flag is off.
    for (const Ref<SkewedEffect>& other : childrenToOverwrite) {
        if (!other) continue;
        other->topLeft = upperLeft;
        other->topRight = upperRight;
        other->bottomLeft = lowerLeft;
        other->bottomRight = lowerRight;
    }
}

void SlantEffect::Reshape(Mesh& mesh) {
    switch (slantType) {
        case SlantType::Default:
            // Both edges move, so an offset of 10 sets the upper one 20 further right than the
            // lower.
            Move(mesh, {1, 2, 3}, {offset, 0});
            Move(mesh, {0, 4, 5}, {-offset, 0});
            break;
        case SlantType::TopRight: Move(mesh, {2, 3}, {offset, 0}); break;
        case SlantType::BottomLeft: Move(mesh, {1}, {offset, 0}); break;
    }
}

void Slant2Effect::Reshape(Mesh& mesh) {
    const float width = std::abs(mesh[3].position.x - mesh[1].position.x);
    Move(mesh, {2, 3}, {width, 0});
    Move(mesh, {1}, {-width, 0});
}

}  // namespace Kelmo
