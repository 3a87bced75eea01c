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

void AudioPoolManager::AddActive(const Ref<AudioSource>& source, const Ref<Node>& target) {
    if (!std::ranges::count(activeAudioSources, source)) activeAudioSources.push_back(source);
    if (target) targets[source.Get()] = target;
}

void AudioPoolManager::RemoveActive(const Ref<AudioSource>& source) {
    std::erase(activeAudioSources, source);
    targets.erase(source.Get());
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

Ref<AudioSource> AudioPoolManager::FindActiveByTarget(const Ref<Node>& target, const Ref<AudioClip>& clip) const {
    for (const Ref<AudioSource>& source : FindAllActiveByClip(clip))
        if (const auto asked = targets.find(source.Get()); asked != targets.end() && asked->second == target)
            return source;
    return nullptr;
}

std::vector<Ref<AudioSource>> AudioPoolManager::FindAllActiveByClip(const Ref<AudioClip>& clip) const {
    std::vector<Ref<AudioSource>> found = activeAudioSources;
    std::erase_if(found, [&](const Ref<AudioSource>& source) { return source->Clip() != clip; });
    return found;
}

}  // namespace Kelmo::Junior
