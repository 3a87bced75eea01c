#include "junior/audio/audio_pool_manager.h"

namespace Kelmo::Junior {

DESCRIBE(AudioPoolManager)

Ref<AudioSource> AudioPoolManager::GetFreeAudioSource() {
    if (availableAudioSources.empty()) {
        Node& holder = node->AddChild("PooledAudioSource");
        holder.SetActive(false);
        return holder.Add<AudioSource>();
    }
    const Ref<AudioSource> source = availableAudioSources.front();
    availableAudioSources.pop_front();
    return source;
}

void AudioPoolManager::AddActive(const Ref<AudioSource>& source) {
    if (!std::ranges::count(activeAudioSources, source)) activeAudioSources.push_back(source);
}

void AudioPoolManager::Release(const Ref<AudioSource>& source) {
    RemoveActive(source);
    if (!source) return;
    source->SetClip(nullptr);
    source->node->SetActive(false);
    availableAudioSources.push_back(source);
}

Ref<AudioSource> AudioPoolManager::FindActiveByClip(const Ref<AudioClip>& clip) const {
    const std::vector<Ref<AudioSource>> found = FindAllActiveByClip(clip);
    return found.empty() ? nullptr : found.front();
}

std::vector<Ref<AudioSource>> AudioPoolManager::FindAllActiveByClip(const Ref<AudioClip>& clip) const {
    std::vector<Ref<AudioSource>> found = activeAudioSources;
    std::erase_if(found, [&](const Ref<AudioSource>& source) { return source->Clip() != clip; });
    return found;
}

}  // namespace Kelmo::Junior
