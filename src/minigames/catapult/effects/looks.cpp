#include "minigames/catapult/effects/looks.h"

#include "core/smart_logger.h"
#include "engine/animation/particle_system.h"
#include "engine/scene/setting.h"

namespace Kelmo::Catapult::Effects {

DESCRIBE(Wiggler, property<&T::wiggle1, &T::wiggle2, &T::wiggle3, &T::wiggle4, &T::frequency, &T::amplitude>())
DESCRIBE(TextureScroller, property<&T::speed>())
DESCRIBE(Randomparticleseed, property<&T::randomSeed>())
DESCRIBE(SlowDown, property<&T::Slowscale>())
DESCRIBE(Pointer)
DESCRIBE(OffProjection, property<&T::left, &T::right, &T::top, &T::bottom>())
DESCRIBE(ParticleCamera)

void Wiggler::OnUpdate(float seconds) {
    for (const Ref<Node>& each : {wiggle1, wiggle2, wiggle3, wiggle4})
        if (each) each->rotation.z = amplitude * std::sin(time * frequency);
    time += seconds;
}

void TextureScroller::OnPhysicsStep(float) {
    const double now = node->stage.clock.game;
    const float way = speed * static_cast<float>(now - savedTime);
    if (std::abs(way) > 1) savedTime = now;
    node->Get<MeshRenderer>()->submeshes.at(0).material.uvOffset = {way, 0};
}

void Randomparticleseed::OnStarted() {
    constexpr int stepsPerSecond = 30;
    for (const Ref<ParticleSystem>& particles : node->GetAllBelow<ParticleSystem>()) {
        particles->Clear();
        particles->Play();
        for (int step = 0; step < randomSeed * stepsPerSecond; ++step) particles->Advance(1.0f / stepsPerSecond);
    }
}

void Pointer::OnStarted() {
    std::shared_ptr<const TriangleMesh>& mesh = node->Get<MeshRenderer>()->submeshes.at(0).mesh;
    std::vector<MeshVertex> vertices = mesh->vertices;
    const auto swell = static_cast<float>(std::sin(node->stage.clock.game));
    for (MeshVertex& vertex : vertices) vertex.position = vertex.position + vertex.normal * swell;
    mesh = std::make_shared<TriangleMesh>(std::move(vertices), mesh->indices);
}

void Pointer::OnUpdate(float) {
    std::vector<MeshVertex> vertices;
    for (std::size_t i = 0; i < newVertices.size(); ++i)
        vertices.push_back({.position = newVertices[i], .uv = i < newUV.size() ? newUV[i] : Vec2()});
    node->Get<MeshRenderer>()->submeshes.at(0).mesh = std::make_shared<TriangleMesh>(std::move(vertices), newTriangles);
}

// ---- cameras ----

void OffProjection::OnLateUpdate(float) {
    WorldCamera& camera = *node->Get<WorldCamera>();
    camera.fieldOfView = Degrees(std::atan(top / camera.near) - std::atan(bottom / camera.near));
    camera.customProjection = PerspectiveOffCenter(left, right, bottom, top, camera.near, camera.far);
}

void ParticleCamera::OnCreated() {
    WorldCamera& camera = *node->Get<WorldCamera>();
    if (camera.orthographicSize <= 0)
        SmartLogger::GetLogger<ParticleCamera>().Error("The particle camera must be orthographic in order to work.");
    const Vec2 screen = node->stage.screen.pixels;
    const int width = static_cast<int>(screen.x) / 2, height = static_cast<int>(screen.y) / 2;
    camera.orthographicSize = static_cast<float>(height);
    camera.target = std::make_shared<RenderTarget>(width, height, false);
}

// Once this frame has been drawn.
void ParticleCamera::OnLateUpdate(float) {
    node->stage.AtEndOfFrame(Guarded(*this, [this] { node->SetActive(false); }));
}

}  // namespace Kelmo::Catapult::Effects
