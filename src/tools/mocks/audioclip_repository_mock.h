// A repository that keeps no clips.
#pragma once

#include "core/audio/i_audioclip_repository.h"
#include "engine/sound/audio_source.h"

namespace Kelmo::TDD {

// Register and UnRegister drop what they are given, so nothing can be found here later.
// GetAudioSource makes a new source at each call, whatever its flag, so callers still get an
// object to work with.
class IAudioclipRepositoryMock : public IAudioclipRepository {
public:
    void Register(AudioClipDataSource&) override {}
    void Register(const std::string&, const Ref<AudioClip>&) override {}
    void Register(AudioSpriteDataSource&) override {}
    void UnRegister(AudioClipDataSource&) override {}
    void UnRegister(const std::string&) override {}
    void UnRegister(AudioSpriteDataSource&) override {}
    Ref<AudioSource> GetAudioSource(bool) override { return Make<AudioSource>(); }  // on no node
};

}  // namespace Kelmo::TDD
