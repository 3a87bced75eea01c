#include "core/audio/audio_clip_data_source.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"

namespace Kelmo {

DESCRIBE(AudioClipDataSource, inject<&T::repository>(), property<&T::_name>("name"), property<&T::sounds>())

void AudioClipDataSource::AfterAwake() {
    for (const auto& [name, clip] : node->stage.Shared<Engine::AudioClips>().All())
        for (const std::string& wanted : sounds)
            if (name == wanted || name.starts_with(wanted + "/")) audioClips.push_back({"sfx://" + name, clip});
    logger->Debug("Working with: {0}", typeName<IAudioclipRepository>);
    repository->Register(*this);
}

void AudioClipDataSource::OnDestroyed() {
    if (repository) repository->UnRegister(*this);
}

Ref<AudioClip> AudioClipDataSource::GetAudioClipByName(const std::string& clipName) const {
    const auto found = std::ranges::find(audioClips, clipName, &AudioClipItem::name);
    return found == audioClips.end() ? nullptr : found->clip;
}

}  // namespace Kelmo
