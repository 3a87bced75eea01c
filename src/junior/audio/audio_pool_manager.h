// Audio sources, made when all are busy and then used again.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_source.h"

#include <deque>
#include <map>

namespace Kelmo::Junior {

class AudioPoolManager : public Component {
    DESCRIBED
public:
    Ref<AudioSource> GetFreeAudioSource();  // the one that has rested longest; its node is switched off
    void AddActive(const Ref<AudioSource>&, const Ref<Node>& target = nullptr);
    void RemoveActive(const Ref<AudioSource>&);
    void Release(const Ref<AudioSource>&);

    std::vector<Ref<AudioSource>> GetActive() const { return activeAudioSources; }  // the oldest first
    std::vector<Ref<AudioSource>> FindAllActiveByClip(const Ref<AudioClip>&) const;
    Ref<AudioSource> FindActiveByClip(const Ref<AudioClip>&) const;  // these two give null when none plays it
    Ref<AudioSource> FindActiveByTarget(const Ref<Node>& target, const Ref<AudioClip>&) const;
    std::size_t ActiveCount() const { return activeAudioSources.size(); }

private:
    std::vector<Ref<AudioSource>> activeAudioSources;
    std::map<const AudioSource*, Ref<Node>> targets;  // that have asked for what they play
    std::deque<Ref<AudioSource>> availableAudioSources;
};

}  // namespace Kelmo::Junior
