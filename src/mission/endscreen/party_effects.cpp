#include "mission/endscreen/party_effects.h"
#include "engine/scene/setting.h"

#include <numbers>

namespace Kelmo::App::Mission {

DESCRIBE(RainbowEffect, extends<MeshEffect>(), property<&T::radius>())
DESCRIBE(RaysEffect, extends<MeshEffect>())

static constexpr float halfTurn = std::numbers::pi_v<float>;

static Vertex PointOnCircle(const Vertex& like, Vec2 centre, float angle, float radius) {
    return {centre + Vec2{std::cos(angle), std::sin(angle)} * radius, like.uv, like.color};
}

void RainbowEffect::Reshape(Mesh& mesh) {
    constexpr int pieces = 48;
    const Vertex flat = mesh[0];
    const Vec2 length = mesh[2].position - flat.position;
    const float filled = length.x / node->rect.Size().x;
    const Vec2 centre{node->rect.Centre().x, node->rect.min.y};
    const auto at = [&](int piece, float radius) {
        return PointOnCircle(flat, centre, halfTurn * (1 - filled * static_cast<float>(piece) / pieces), radius);
    };
    mesh.clear();
    const float outside = radius + length.y;
    for (int i = 0; i < pieces; ++i) {
        const Vertex a = at(i, radius), b = at(i, outside), c = at(i + 1, outside), d = at(i + 1, radius);
        mesh.insert(mesh.end(), {a, b, c, c, d, a});
    }
}

void RaysEffect::Reshape(Mesh& mesh) {
    constexpr int rays = 12;
    constexpr float width = 0.45f;  // of the way to the next one
    const Vertex flat = mesh[0];
    const Vec2 centre = node->rect.Centre();
    const auto at = [&](float ray) {
        return PointOnCircle(flat, centre, 2 * halfTurn * ray / rays, node->rect.Size().x / 2);
    };
    mesh.clear();
    for (int i = 0; i < rays; ++i) {
        const auto ray = static_cast<float>(i);
        mesh.insert(mesh.end(), {{centre, flat.uv, flat.color}, at(ray + width), at(ray)});
    }
}

}  // namespace Kelmo::App::Mission
