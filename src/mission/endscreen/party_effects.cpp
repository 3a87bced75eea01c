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

// Their long edges fade out over a hair, or they would look jagged as they turn.
void RaysEffect::Reshape(Mesh& mesh) {
    constexpr int rays = 12;
    constexpr float width = 0.45f;  // of the way to the next one
    constexpr float soft = 0.004f;
    const Vertex flat = mesh[0];
    const Vec2 centre = node->rect.Centre();
    const auto at = [&](float ray) {
        return PointOnCircle(flat, centre, 2 * halfTurn * ray / rays, node->rect.Size().x / 2);
    };
    mesh.clear();
    for (int i = 0; i < rays; ++i) {
        const auto ray = static_cast<float>(i);
        const Vertex middle{centre, flat.uv, flat.color};
        mesh.insert(mesh.end(), {middle, at(ray + width), at(ray)});
        for (const auto& [edge, beyond] : {std::pair{ray, ray - soft}, std::pair{ray + width, ray + width + soft}}) {
            Vertex faded = at(beyond);
            faded.color.a = 0;
            mesh.insert(mesh.end(), {middle, at(edge), faded});
        }
    }
}

}  // namespace Kelmo::App::Mission
