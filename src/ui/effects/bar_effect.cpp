#include "ui/effects/bar_effect.h"
#include "engine/scene/setting.h"
#include "ui/effects/tile_shape.h"

namespace Kelmo {

DESCRIBE(BarEffect, extends<MeshEffect>(), property<&T::light>())
DESCRIBE(TrackEffect, extends<MeshEffect>(), property<&T::bar, &T::light, &T::rim>())

static void AddPill(Mesh& mesh, const Rect& place, Rgba color) {
    if (place.Size().x <= 0) return;
    AddRectangle(mesh, place, {{0, 0}, {1, 1}}, color);
    RoundCorners(mesh, place.Size().y / 2, 8);
}

static void AddCircle(Mesh& mesh, Vec2 centre, float radius, Rgba color) {
    AddPill(mesh, {centre - Vec2{radius, radius}, centre + Vec2{radius, radius}}, color);
}

void BarEffect::Reshape(Mesh& mesh) {
    const Rgba color = mesh[0].color;
    Rect bar{mesh[0].position, mesh[2].position};
    mesh.clear();
    if (bar.Size().x <= 0) return;
    const float height = bar.Size().y;
    bar.max.x = std::max(bar.max.x, bar.min.x + height);
    AddPill(mesh, bar, color);
    AddPill(mesh, bar.Without({0.4f * height, 0.6f * height, 0.5f * height, 0.2f * height}), {255, 255, 255, 115});
    if (!light) return;
    const Vec2 end{bar.max.x - height / 2, bar.Centre().y};
    AddCircle(mesh, end, 0.95f * height, {0xFF, 0xC7, 0x3B, 89});
    AddCircle(mesh, end, 0.62f * height, {0xFF, 0xC7, 0x3B, 255});
    AddCircle(mesh, end + Vec2{-0.16f, 0.18f} * height, 0.19f * height, {0xFF, 0xF0, 0xB3, 255});
}

// ---- the track ----

static float Luminance(Color color) {
    const auto linear = [](float part) { return std::pow(part, 2.2f); };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

static Color DarkEnoughForWhite(Color color) {
    constexpr float most = 1.05f / 4.5f - 0.05f;  // white has a contrast of 4.5 : 1 with it
    while (Luminance(color) > most) color = (color * 0.97f).WithAlpha(1);
    return color;
}

static Color Pale(Color color) { return (color + Color{1, 1, 1, 1} * 7) * (1.0f / 8); }

void TrackEffect::OnLateUpdate(float) {
    if (bar && std::exchange(barColor, bar->color) != bar->color) MarkDirty();
}

void TrackEffect::Reshape(Mesh& mesh) {
    const Color own = node->Get<Graphic>()->color;
    const Rect tube{mesh[0].position, mesh[2].position}, inside = tube.Without({rim, rim, rim, rim});
    mesh.clear();
    AddPill(mesh, tube, DarkEnoughForWhite(bar ? bar->color : own));
    AddPill(mesh, inside, Pale(own));
    if (!light) return;
    constexpr Rgba unlit{0xC3, 0xD0, 0xE6, 255};
    const float radius = inside.Size().y / 2;
    AddCircle(mesh, {inside.min.x + radius, inside.Centre().y}, radius - 3, unlit);
}

}  // namespace Kelmo
