// What the events of a skeleton's animations set off.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/particle_system.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Kelmo {

// In a template: event, particle system, amount and bone, as in Particle-Snotticle:spray:12:nose. The bone is optional.
struct ParticleEvent {
    std::string eventName;
    Ref<ParticleSystem> particles;  // below the skeleton's node
    int amount = 0;
    std::string boneName;
    const Skeleton::Bone* bone = nullptr;  // once registered
};
void Read(const Setting&, ParticleEvent&);

class SkeletonTriggerParticles : public Component {
    DESCRIBED
public:
    void RegisterEvents();  // when it starts; call it again after giving the graphic another skeleton

    Ref<SkeletonGraphic> skeletonGraphic;
    std::vector<ParticleEvent> events;

private:
    void OnStarted() override;
    void Burst(const SkeletonEvent&);

    std::optional<std::map<std::string, ParticleEvent>> eventsDictionary;  // none before it starts
};

// Plays the events that are sounds.
class SkeletonTriggerSounds : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    Ref<SkeletonGraphic> skeletonGraphic;
};

}  // namespace Kelmo
