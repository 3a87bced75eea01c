/*
 * Starts, stops and times all particle systems below one node as a single effect. An effect either
 * stays under its parent until somebody plays it, or is shown once in the world and destroys its
 * node when the last particle is gone. The update counts the time since Play and drives both
 * endings.
 */
#include "junior/looks/particle_effect.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

DESCRIBE(ParticleEffect, extends<Component>(), property<&T::duration, &T::loops>())

Ref<ParticleEffect> ParticleEffect::AddTo(Node& parent, const std::string& effect) {
    return parent.stage.templates.Instantiate(effect, parent)->Get<ParticleEffect>();
}

Ref<ParticleEffect> ParticleEffect::ShowAt(const Node& at, const std::string& effect, Vec3 offset) {
    const Ref<ParticleEffect> shown = AddTo(*at.WorldNode(), effect);
    shown->node->SetLocalPosition(at.StagePosition() + offset);
    shown->node->SetLocalRotation(at.StageRotation());  // flat things face the camera
    shown->node->drawOrder = 1;
    shown->removesItself = true;
    shown->Play();
    return shown;
}

void ParticleEffect::Play() {
    played = 0;
    for (const Ref<ParticleSystem>& system : systems) system->Play();
}

void ParticleEffect::Stop() {
    for (const Ref<ParticleSystem>& system : systems) system->Stop();
}

// Feeds the first system alone, and needs at least one to exist.
void ParticleEffect::Emit(int count) { systems.front()->Emit(count); }

bool ParticleEffect::IsAlive() const {
    return std::ranges::any_of(systems, [](const Ref<ParticleSystem>& system) {
        return system->IsPlaying() || !system->particles.empty();
    });
}

void ParticleEffect::OnUpdate(float seconds) {
    played += seconds;
    if (!loops && played >= duration) Stop();
    // Stopping leaves particles behind, so the node waits for them before it goes.
    if (removesItself && !IsAlive()) node->Destroy();
}

}  // namespace Kelmo::Junior
