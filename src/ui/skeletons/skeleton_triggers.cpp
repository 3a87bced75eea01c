/*
 * Listens to the events a skeleton fires and answers with particles or sounds. For particles, each
 * setting is read into an event that RegisterEvents stores by name along with its bone, and Burst
 * looks it up when the event fires. Sounds need no table, as they go straight to the bus.
 */
#include "ui/skeletons/skeleton_triggers.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

#include <sstream>

namespace Kelmo {

DESCRIBE(SkeletonTriggerParticles, property<&T::skeletonGraphic, &T::events>())
DESCRIBE(SkeletonTriggerSounds, property<&T::skeletonGraphic>())

void Read(const Setting& setting, ParticleEvent& event) {
    std::istringstream words{std::string(setting.text)};
    std::string particles, amount;
    // For sneeze:spray:12:nose the four words are taken in this order. When the last is left out,
    // boneName stays empty.
    for (std::string* const word : {&event.eventName, &particles, &amount, &event.boneName})
        std::getline(words, *word, ':');
    Engine::Read(Setting{particles, setting.scope}, event.particles);
    Engine::Read(Setting{amount, setting.scope}, event.amount);
}

void SkeletonTriggerParticles::OnStarted() {
    eventsDictionary.emplace();
    skeletonGraphic->rebuilt.Add(*this, [this] {
        // The table holds pointers into the old skeleton, so nothing may fire until RegisterEvents
        // has looked up the new bones.
        skeletonGraphic->fired.Remove(*this);
        eventsDictionary->clear();  // its bones are gone
    });
    RegisterEvents();
}

void SkeletonTriggerParticles::RegisterEvents() {
    if (!eventsDictionary) return;
    eventsDictionary->clear();
    for (ParticleEvent event : events) {
        event.bone = skeletonGraphic->FindBone(event.boneName);
        // If two events share a name, the first one stays and the later one is ignored.
        eventsDictionary->emplace(event.eventName, event);
    }
    skeletonGraphic->fired.Add(*this, [this](const SkeletonEvent& event) { Burst(event); });
}

void SkeletonTriggerParticles::Burst(const SkeletonEvent& fired) {
    const auto found = eventsDictionary->find(fired.name);
    if (found == eventsDictionary->end()) return;
    const ParticleEvent& event = found->second;
    // Without a bone, the particles start from wherever their node stands.
    if (event.bone) {
        Node& source = *event.particles->node;
        // The bone's origin is in the skeleton's space, which fits as a local position only for a
        // node directly below the skeleton's.
        source.SetLocalPosition(event.bone->toSkeleton.origin);
        source.SetStageRotation(Quaternion::FromEuler({0, 0, event.bone->Angle()}));
        source.LayOut();  // particles that stay on the stage start from where the last layout saw the node
    }
    event.particles->Emit(event.amount);
}

void SkeletonTriggerSounds::AfterAwake() {
    skeletonGraphic->fired.Add(*this, [this](const SkeletonEvent& event) {
        // The audio path only marks the event as a sound; what is published is its name.
        if (!event.audioPath.empty()) bus->Publish(AudioSignals::cmd_Sfx_Play, event.name);
    });
}

}  // namespace Kelmo
