#include "engine/scene/space.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/quaternion.hpp>

#include <bit>

namespace Engine {

// ---- rotations ----

static glm::quat ToGlm(Quaternion q) { return {q.w, q.x, q.y, q.z}; }
static glm::vec3 ToGlm(Vec3 v) { return {v.x, v.y, v.z}; }
static Quaternion FromGlm(glm::quat q) { return {q.x, q.y, q.z, q.w}; }
static Vec3 FromGlm(glm::vec3 v) { return {v.x, v.y, v.z}; }

Quaternion Quaternion::FromEuler(Vec3 degrees) {
    return About(way::up, degrees.y) * About(way::right, degrees.x) * About(way::forward, degrees.z);
}

Quaternion Quaternion::About(Vec3 axis, float degrees) {
    if (axis == Vec3()) return {};
    return FromGlm(glm::angleAxis(Radians(degrees), ToGlm(axis.Normalized())));
}

Quaternion Quaternion::Looking(Vec3 forward, Vec3 up) {
    forward = forward.Normalized();
    if (forward == Vec3()) return {};
    Vec3 right = Cross(up, forward).Normalized();
    if (right == Vec3()) right = Cross(forward, std::abs(forward.z) < 0.9f ? way::forward : way::up).Normalized();
    return FromGlm(glm::quat_cast(glm::mat3(ToGlm(right), ToGlm(Cross(forward, right)), ToGlm(forward))));
}

Quaternion Quaternion::Of(const Transform& transform) { return Looking(transform.forward, transform.up); }

Vec3 Quaternion::Euler() const {
    const auto positive = [](float angle) { return angle < -1e-3f ? angle + 360 : std::max(angle, 0.0f); };
    const Vec3 angles = TransformOf({}, *this).Rotation();
    return {positive(angles.x), positive(angles.y), positive(angles.z)};
}

Quaternion Quaternion::operator*(const Quaternion& first) const { return FromGlm(ToGlm(*this) * ToGlm(first)); }

Vec3 Quaternion::operator*(Vec3 point) const { return FromGlm(ToGlm(*this) * ToGlm(point)); }

float AngleBetween(Quaternion a, Quaternion b) {
    const Quaternion turn = a.Inverse() * b;
    return Degrees(2 * std::atan2(Vec3{turn.x, turn.y, turn.z}.Length(), std::abs(turn.w)));
}

Quaternion Between(Quaternion start, Quaternion end, float progress) {
    return progress == 1 ? end : FromGlm(glm::normalize(glm::slerp(ToGlm(start), ToGlm(end), progress)));
}

Quaternion TurnedTowards(Quaternion start, Quaternion end, float mostDegrees) {
    const float angle = AngleBetween(start, end);
    return angle <= mostDegrees ? end : Between(start, end, mostDegrees / angle);
}

Transform TransformOf(Vec3 origin, Quaternion rotation, Vec3 scale) {
    const glm::mat3 axes = glm::mat3_cast(ToGlm(rotation));
    return {FromGlm(axes[0]) * scale.x, FromGlm(axes[1]) * scale.y, FromGlm(axes[2]) * scale.z, origin};
}

// ---- following ----

// The exact motion of a critically damped spring, so that the frame rate makes no difference.
template <class Value>
static Value Damped(Value now, Value goal, Value& velocity, float smoothSeconds, float seconds) {
    const float stiffness = 2 / std::max(smoothSeconds, 1e-4f), decay = std::exp(-stiffness * seconds);
    const Value offset = now - goal, drift = (velocity + offset * stiffness) * seconds;
    velocity = (velocity - drift * stiffness) * decay;
    return goal + (offset + drift) * decay;
}

float SmoothDamp(float now, float goal, float& velocity, float smoothSeconds, float seconds) {
    return Damped(now, goal, velocity, smoothSeconds, seconds);
}

Vec3 SmoothDamp(Vec3 now, Vec3 goal, Vec3& velocity, float smoothSeconds, float seconds) {
    return Damped(now, goal, velocity, smoothSeconds, seconds);
}

// ---- planes and boxes ----

std::optional<float> Plane::DistanceAlong(const Ray& ray) const {
    const float approach = Dot(ray.direction, normal);
    if (std::abs(approach) < 1e-6f) return {};
    const float distance = Dot(point - ray.origin, normal) / approach;
    return distance > 0 ? std::optional(distance) : std::nullopt;
}

void Bounds3::Include(Vec3 point) { Include(Bounds3{point, point}); }

void Bounds3::Include(const Bounds3& other) {
    min = {std::min(min.x, other.min.x), std::min(min.y, other.min.y), std::min(min.z, other.min.z)};
    max = {std::max(max.x, other.max.x), std::max(max.y, other.max.y), std::max(max.z, other.max.z)};
}

Bounds3 Bounds3::Through(const Transform& transform) const {
    if (IsEmpty()) return {};
    const auto positive = [](Vec3 v) { return Vec3{std::abs(v.x), std::abs(v.y), std::abs(v.z)}; };
    const Transform spread{positive(transform.right), positive(transform.up), positive(transform.forward), {}};
    const Vec3 centre = transform * Centre(), reach = spread.Turn(Size() * 0.5f);
    return {centre - reach, centre + reach};
}

// ---- projections ----

static Projection FromGlm(const glm::mat4& matrix) { return {std::bit_cast<std::array<float, 16>>(matrix)}; }
static glm::mat4 ToGlm(const Projection& projection) { return std::bit_cast<glm::mat4>(projection.columns); }

// glm's own left-handed frustum shifts the wrong way, so its right-handed one is mirrored.
Projection Projection::OffCentre(Rect atNear, float near, float far) {
    glm::mat4 matrix = glm::frustumRH_NO(atNear.min.x, atNear.max.x, atNear.min.y, atNear.max.y, near, far);
    matrix[2] = -matrix[2];
    return FromGlm(matrix);
}

Projection Projection::Orthographic(Rect seen, float near, float far) {
    return FromGlm(glm::orthoLH_NO(seen.min.x, seen.max.x, seen.min.y, seen.max.y, near, far));
}

Vec3 Projection::operator*(Vec3 point) const {
    const glm::vec4 clip = ToGlm(*this) * glm::vec4(ToGlm(point), 1);
    return FromGlm(glm::vec3(clip) / clip.w);
}

Projection Projection::Inverse() const { return FromGlm(glm::inverse(ToGlm(*this))); }

// The six sides of what is seen are the last row of the matrix plus or minus one of the others.
bool Projection::Shows(const Bounds3& box) const {
    if (box.IsEmpty()) return false;
    for (int row = 0; row < 3; ++row)
        for (const float sign : {1.0f, -1.0f}) {
            const auto part = [&](int column) { return columns[4 * column + 3] + sign * columns[4 * column + row]; };
            const Vec3 inwards{part(0), part(1), part(2)};
            const Vec3 innermost{inwards.x > 0 ? box.max.x : box.min.x, inwards.y > 0 ? box.max.y : box.min.y,
                                 inwards.z > 0 ? box.max.z : box.min.z};
            if (Dot(inwards, innermost) + part(3) < 0) return false;
        }
    return true;
}

}  // namespace Engine
