// Audio sources, made when all are busy and then used again.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_source.h"

#include <deque>

namespace Kelmo::Junior {

class AudioPoolManager : public Component {
    DESCRIBED
public:
    Ref<AudioSource> GetFreeAudioSource();  // the one that has rested longest; its node is switched off
    void AddActive(const Ref<AudioSource>&);
    void RemoveActive(const Ref<AudioSource>& source) { std::erase(activeAudioSources, source); }
    void Release(const Ref<AudioSource>&);

    std::vector<Ref<AudioSource>> GetActive() const { return activeAudioSources; }  // the oldest first
    Ref<AudioSource> FindActiveByClip(const Ref<AudioClip>&) const;                 // null when none plays it
    std::vector<Ref<AudioSource>> FindAllActiveByClip(const Ref<AudioClip>&) const;
    std::size_t ActiveCount() const { return activeAudioSources.size(); }

private:
    std::vector<Ref<AudioSource>> activeAudioSources;
    std::deque<Ref<AudioSource>> availableAudioSources;
};

}  // namespace Kelmo::Junior
