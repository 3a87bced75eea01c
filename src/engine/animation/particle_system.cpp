#include "engine/animation/particle_system.h"
#include "engine/drawing/color_table.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

#include <numbers>

namespace Engine {

DESCRIBE(ParticleSystem, extends<Graphic>(),
    property<&T::sprite, &T::colors, &T::size, &T::lifetime, &T::speed, &T::direction, &T::spin, &T::gravity>(),
    property<&T::box, &T::radius, &T::burst, &T::rate, &T::staysOnStage, &T::growsTo>())

constexpr std::size_t most = 1000;

static float OneOf(Vec2 range) { return Random::Between(range.x, range.y); }

static Vec2 Towards(float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {std::cos(angle), std::sin(angle)};
}

void ParticleSystem::Play() {
    isPlaying = true;
    Emit(burst);
}

void ParticleSystem::Stop() {
    isPlaying = false;
    due = 0;
}

void ParticleSystem::Clear() { particles.clear(); }

void ParticleSystem::OnDisabled() {
    Stop();
    Clear();
}

void ParticleSystem::Emit(int count) {
    while (count-- > 0 && particles.size() < most) particles.push_back(Born());
}

Particle ParticleSystem::Born() const {
    const Vec2 inCircle = Towards(Random::Between(0, 360)) * (radius * std::sqrt(Random::Between(0, 1)));
    const Vec2 inBox = box * Vec2{Random::Between(-0.5f, 0.5f), Random::Between(-0.5f, 0.5f)};
    Particle particle{.position = inCircle + inBox,
                      .velocity = Towards(OneOf(direction)) * OneOf(speed),
                      .rotation = spin == Vec2() ? 0 : Random::Between(0, 360),
                      .spin = OneOf(spin),
                      .size = OneOf(size),
                      .lifetime = OneOf(lifetime),
                      .color = colors.empty() ? color : colors[Random::Below(colors.size())]};
    particle.left = particle.lifetime;
    if (staysOnStage) particle.origin = node->StagePosition();
    if (StaysOnCanvas()) {
        particle.position = node->toStage * particle.position;
        particle.velocity = node->toStage.Turn({particle.velocity.x, particle.velocity.y, 0}).Flat();
    }
    return particle;
}

void ParticleSystem::Advance(float seconds) {
    for (Particle& particle : particles) {
        particle.velocity.y -= gravity * seconds;
        particle.position = particle.position + particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
        particle.size *= std::pow(growsTo, seconds / particle.lifetime);
        particle.left -= seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.left <= 0; });
    if (!isPlaying) return;
    due += rate * seconds;
    Emit(static_cast<int>(due));
    due -= std::floor(due);
}

// `place` is where the sprite lies in a particle of size 1.
static void AddParticle(Mesh& mesh, const Particle& particle, Vec2 middle, const Rect& place) {
    const float fading = std::min(1.0f, 3 * particle.left / particle.lifetime);  // in its last third
    const Rgba color = particle.color.WithAlpha(Rgba::Byte(particle.color.a / 255.0f * fading));
    const Vec2 right = Towards(particle.rotation) * particle.size, up{-right.y, right.x};
    const std::size_t first = mesh.size();
    AddRectangle(mesh, place, {{0, 0}, {1, 1}}, color);
    for (std::size_t i = first; i < mesh.size(); ++i)
        mesh[i].position = middle + right * mesh[i].position.x + up * mesh[i].position.y;
}

// In a world they fly in the plane of the node, which may move out of it: then each has a plane of its own.
void ParticleSystem::Draw(Painter& painter) {
    if (!staysOnStage || StaysOnCanvas()) return Graphic::Draw(painter);
    constexpr std::size_t corners = 6;
    Mesh mesh;
    const Paint paint = Build(mesh, painter.PixelsPerUnit(node->toStage));
    Transform place = node->toStage;
    for (std::size_t i = 0; i < mesh.size() / corners; ++i) {
        place.origin = particles[i].origin;
        painter.Triangles(place, std::span(mesh).subspan(i * corners, corners), paint);
    }
}

Paint ParticleSystem::Build(Mesh& mesh, float scale) {
    if (particles.empty() || !sprite) return {};
    const float largest = scale * size.y * std::max(growsTo, 1.0f) / sprite->size.x;
    const Sprites::Pixels pixels = node->stage.Shared<Sprites>().PixelsOf(*sprite, largest, false);
    if (!pixels.texture) return {};
    const Transform toNode = StaysOnCanvas() ? node->toStage.Inverse() : Transform();
    const Vec2 shape{1, sprite->size.y / sprite->size.x}, middle{0.5f, 0.5f};
    const Rect place{(pixels.place.min - middle) * shape, (pixels.place.max - middle) * shape};
    for (const Particle& particle : particles) AddParticle(mesh, particle, toNode * particle.position, place);
    return {.texture = pixels.texture, .area = pixels.area};
}

}  // namespace Engine
