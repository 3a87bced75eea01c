// Places in the scene, in canvas units: x to the right, y up, z away from the eye.
#pragma once

#include <algorithm>
#include <cmath>

namespace Engine {

// Canvas units in one metre of the world.
constexpr float worldUnit = 100;

struct Vec2 {
    float x = 0, y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
    friend bool operator==(Vec2, Vec2) = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

// &Vec2::x or &Vec2::y: layout is written once and runs along either.
using Axis = float Vec2::*;

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec2 Flat() const { return {x, y}; }
    friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vec3 operator*(Vec3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
    friend Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
    friend bool operator==(Vec3, Vec3) = default;
    friend float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    friend Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
    float Length() const { return std::sqrt(Dot(*this, *this)); }
    Vec3 Normalized() const { return Length() > 1e-5f ? *this * (1 / Length()) : Vec3(); }  // zero of what is too short
};

// What is left free, or cut off, along the four sides of a rectangle. Negative lengths reach beyond it.
struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;

    Vec2 Min() const { return {left, bottom}; }
    Vec2 Max() const { return {right, top}; }
    friend Edges operator+(Edges a, Edges b) {
        return {a.left + b.left, a.bottom + b.bottom, a.right + b.right, a.top + b.top};
    }
    friend Edges operator-(Edges a, Edges b) { return a + b * -1; }
    friend Edges operator*(Edges a, float factor) {
        return {a.left * factor, a.bottom * factor, a.right * factor, a.top * factor};
    }
    friend bool operator==(Edges, Edges) = default;
};

struct Rect {
    Vec2 min, max;

    Vec2 Size() const { return max - min; }
    Vec2 Centre() const { return (min + max) * 0.5f; }
    Vec2 PointAt(Vec2 share) const { return min + Size() * share; }  // from (0, 0) in the lower left corner to (1, 1)
    Vec2 ShareAt(Vec2 point) const { return (point - min) / Size(); }
    Rect Without(Edges edges) const { return {min + edges.Min(), max - edges.Max()}; }
    Rect Overlap(Rect r) const {  // empty or inside out when there is none
        return {{std::max(min.x, r.min.x), std::max(min.y, r.min.y)},
                {std::min(max.x, r.max.x), std::min(max.y, r.max.y)}};
    }
    bool Overlaps(Rect r) const { return min.x < r.max.x && r.min.x < max.x && min.y < r.max.y && r.min.y < max.y; }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x < max.x && p.y >= min.y && p.y < max.y; }
    friend Rect operator+(Rect a, Rect b) { return {a.min + b.min, a.max + b.max}; }  // these three let tweens move it
    friend Rect operator-(Rect a, Rect b) { return {a.min - b.min, a.max - b.max}; }
    friend Rect operator*(Rect a, float factor) { return {a.min * factor, a.max * factor}; }
    friend bool operator==(Rect, Rect) = default;
};

constexpr Rect everywhere{{-INFINITY, -INFINITY}, {INFINITY, INFINITY}};

enum class Alignment { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };

// From (0, 0) in the lower left corner to (1, 1).
constexpr Vec2 PointOf(Alignment alignment) {
    const int index = static_cast<int>(alignment);
    return {static_cast<float>(index % 3) / 2, 1 - static_cast<float>(index / 3) / 2};
}

// The part of the parent, from (0, 0) to (1, 1), that a node holds on to when the parent changes size.
struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};

    Vec2 Share() const { return max - min; }
    friend Anchors operator+(Anchors a, Anchors b) { return {a.min + b.min, a.max + b.max}; }
    friend Anchors operator-(Anchors a, Anchors b) { return {a.min - b.min, a.max - b.max}; }
    friend Anchors operator*(Anchors a, float factor) { return {a.min * factor, a.max * factor}; }
    friend bool operator==(Anchors, Anchors) = default;
};

// Moves, turns and scales: a point goes to x * right + y * up + z * forward + origin.
struct Transform {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;

    Vec3 Turn(Vec3 way) const { return right * way.x + up * way.y + forward * way.z; }
    Vec3 operator*(Vec3 point) const { return Turn(point) + origin; }
    Vec2 operator*(Vec2 point) const { return (*this * Vec3{point.x, point.y, 0}).Flat(); }
    Rect BoundsOf(Rect) const;
    Transform operator*(const Transform& inner) const;
    float Volume() const;       // of what was a unit cube: 0 when it is squashed flat, negative when it is mirrored
    Transform Inverse() const;  // not of one that squashes
    friend bool operator==(const Transform&, const Transform&) = default;

    // Turned about z, then x, then y, in degrees.
    static Transform Of(Vec3 origin, Vec3 rotation, Vec3 scale);
    Vec3 Rotation() const;  // of one that does not slant
    Vec3 Scale() const;     // a mirrored one has a negative x
};

}  // namespace Engine
