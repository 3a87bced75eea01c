#include "engine/scene/geometry.h"

#include <algorithm>
#include <numbers>

namespace Engine {

Transform Transform::operator*(const Transform& inner) const {
    return {Turn(inner.right), Turn(inner.up), Turn(inner.forward), *this * inner.origin};
}

Rect Transform::BoundsOf(Rect rect) const {
    Rect bounds{*this * rect.min, *this * rect.min};
    for (const Vec2 corner : {rect.max, Vec2{rect.min.x, rect.max.y}, Vec2{rect.max.x, rect.min.y}}) {
        const Vec2 point = *this * corner;
        bounds.min = {std::min(bounds.min.x, point.x), std::min(bounds.min.y, point.y)};
        bounds.max = {std::max(bounds.max.x, point.x), std::max(bounds.max.y, point.y)};
    }
    return bounds;
}

float Transform::Volume() const { return Dot(right, Cross(up, forward)); }

Transform Transform::Inverse() const {
    const float share = 1 / Volume();
    const Vec3 x = Cross(up, forward) * share, y = Cross(forward, right) * share, z = Cross(right, up) * share;
    const Vec3 back{Dot(x, origin), Dot(y, origin), Dot(z, origin)};
    return {{x.x, y.x, z.x}, {x.y, y.y, z.y}, {x.z, y.z, z.z}, back * -1};
}

Transform Transform::Of(Vec3 origin, Vec3 rotation, Vec3 scale) {
    if (rotation == Vec3()) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, origin};
    const Vec3 angle = rotation * (std::numbers::pi_v<float> / 180);
    const float sx = std::sin(angle.x), cx = std::cos(angle.x);
    const float sy = std::sin(angle.y), cy = std::cos(angle.y);
    const float sz = std::sin(angle.z), cz = std::cos(angle.z);
    const Vec3 right{cy * cz + sy * sx * sz, cx * sz, cy * sx * sz - sy * cz};
    const Vec3 up{sy * sx * cz - cy * sz, cx * cz, sy * sz + cy * sx * cz};
    const Vec3 forward{sy * cx, -sx, cy * cx};
    return {right * scale.x, up * scale.y, forward * scale.z, origin};
}

Vec3 Transform::Scale() const {
    return {Volume() < 0 ? -right.Length() : right.Length(), up.Length(), forward.Length()};
}

// The angle about z is what the other two leave over, so that the three fit together even when it looks straight up.
Vec3 Transform::Rotation() const {
    if (Volume() == 0) return {};
    const float level = std::hypot(forward.x, forward.z);
    const float x = std::atan2(-forward.y, level);
    const float y = level > 1e-6f * std::abs(forward.y) ? std::atan2(forward.x, forward.z) : 0;
    const Vec3 levelRight{std::cos(y), 0, -std::sin(y)}, levelUp = Cross(forward * (1 / forward.Length()), levelRight);
    const float z = std::atan2(-Dot(up, levelRight), Dot(up, levelUp));
    return Vec3{x, y, z} * (180 / std::numbers::pi_v<float>);
}

}  // namespace Engine
