// The clips that can be played by name. Data sources in scenes and templates bring them, for as long as they exist.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_source.h"

namespace Kelmo {

class AudioClipDataSource;
class AudioSpriteDataSource;

class IAudioclipRepository {
public:
    virtual ~IAudioclipRepository() = default;

    virtual void Register(AudioClipDataSource&) = 0;
    virtual void Register(const std::string& clipName, const Ref<AudioClip>&) = 0;  // unless the name is taken
    virtual void Register(AudioSpriteDataSource&) = 0;
    virtual void UnRegister(AudioClipDataSource&) = 0;
    virtual void UnRegister(const std::string& clipName) = 0;
    virtual void UnRegister(AudioSpriteDataSource&) = 0;

    // A free one for a sound effect. When there is none, null or the first one, whose sound is cut off.
    virtual Ref<AudioSource> GetAudioSource(bool getNullIfNoneAvailable) = 0;
};

}  // namespace Kelmo
