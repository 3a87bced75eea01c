// The particles of worlds; their templates lie in effects/. Plays all particle systems of its branch for a while.
#pragma once

#include "core/engine.h"
#include "engine/animation/particle_system.h"

namespace Kelmo::Junior {

class ParticleEffect : public Component {
    DESCRIBED
public:
    // Waits there to be played.
    static Ref<ParticleEffect> AddTo(Node& parent, const std::string& effect);
    // Plays once in the world, at the node's place plus `offset`, and then removes itself.
    static Ref<ParticleEffect> ShowAt(const Node&, const std::string& effect, Vec3 offset = {});

    void Play();
    void Stop();  // those that are there live on
    void Emit(int count);
    bool IsAlive() const;  // it plays, or some of its particles are left

    float duration = 0;  // seconds
    bool loops = false;

private:
    void OnCreated() override { systems = node->GetAllBelow<ParticleSystem>(false); }
    void OnUpdate(float seconds) override;

    std::vector<Ref<ParticleSystem>> systems;
    float played = 0;
    bool removesItself = false;
};

}  // namespace Kelmo::Junior
