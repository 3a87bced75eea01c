// The maths of worlds. The axes are left-handed: x to the right, y up, z away from the eye. Angles are degrees; a
// positive one about y turns to the right, a positive one about x looks down.
#pragma once

#include "engine/scene/geometry.h"

#include <array>
#include <numbers>
#include <optional>

namespace Engine {

constexpr float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
constexpr float Degrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

namespace way {
constexpr Vec3 right{1, 0, 0}, left{-1, 0, 0}, up{0, 1, 0}, down{0, -1, 0}, forward{0, 0, 1}, back{0, 0, -1};
}

// A rotation.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static Quaternion FromEuler(Vec3 degrees);  // about z, then x, then y, as nodes are turned
    static Quaternion About(Vec3 axis, float degrees);
    static Quaternion Looking(Vec3 forward,
                              Vec3 up = way::up);  // turns z to `forward`, and y as near to `up` as it can
    static Quaternion Of(const Transform&);                      // none of one that squashes

    Vec3 Euler() const;  // each from 0 up to 360
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion operator*(const Quaternion& first) const;
    Vec3 operator*(Vec3) const;
    friend bool operator==(Quaternion, Quaternion) = default;
};

float AngleBetween(Quaternion, Quaternion);
Quaternion Between(Quaternion start, Quaternion end, float progress);  // evenly, the short way; lets tweens turn things
Quaternion TurnedTowards(Quaternion start, Quaternion end, float mostDegrees);

Transform TransformOf(Vec3 origin, Quaternion rotation, Vec3 scale = {1, 1, 1});

// Follows a goal like a spring that does not swing, and is nearly there after `smoothSeconds`.
float SmoothDamp(float now, float goal, float& velocity, float smoothSeconds, float seconds);
Vec3 SmoothDamp(Vec3 now, Vec3 goal, Vec3& velocity, float smoothSeconds, float seconds);

struct Ray {
    Vec3 origin;
    Vec3 direction = way::forward;  // of length 1

    Vec3 At(float distance) const { return origin + direction * distance; }
};

struct Plane {
    Vec3 point;
    Vec3 normal = way::up;

    std::optional<float> DistanceAlong(const Ray&) const;  // none when the ray runs beside it or away from it
};

// A box along the axes. Empty until it includes something.
struct Bounds3 {
    Vec3 min{INFINITY, INFINITY, INFINITY}, max{-INFINITY, -INFINITY, -INFINITY};

    bool IsEmpty() const { return min.x > max.x; }
    Vec3 Centre() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    void Include(Vec3);
    void Include(const Bounds3&);
    Bounds3 Through(const Transform&) const;  // round what becomes of it
};

// From what lies before an eye to the cube from -1 to 1.
struct Projection {
    std::array<float, 16> columns{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Projection OffCentre(Rect atNear, float near, float far);
    static Projection Orthographic(Rect, float near, float far);

    Vec3 operator*(Vec3) const;
    Projection Inverse() const;
    bool Shows(const Bounds3& beforeTheEye) const;  // may be true of a box just beside a corner
    friend bool operator==(const Projection&, const Projection&) = default;
};

}  // namespace Engine
