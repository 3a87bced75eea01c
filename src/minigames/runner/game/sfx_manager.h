// The music of a run, and the tunes that end it.
#pragma once

#include "core/audio/audio_clip_data_source.h"
#include "engine/sound/audio_source.h"

namespace Kelmo::Runner {

enum class SfxType {
    SfxMainTheme, SfxCoinPickup, SfxLaserBeamHit, SfxFall, SfxCountDown, SfxCountDownGo,
    SfxMoveDown, SfxMoveUp, SfxMoveRight, SfxMoveLeft, SfxOnWinEndLoop, SfxOnLose
};

class SfxManager : public BehaviourV2 {
    DESCRIBED
public:
    // Collected once on awaking; a source added later is not among them.
    const std::vector<Ref<AudioSource>>& GetAudioSources() const { return audioSources; }  // those of its node
    // Goes from type to index to source; a type without an index, or an index past the end, throws
    // std::out_of_range.
    Ref<AudioSource> GetAudioSource(SfxType type) const { return audioSources.at(sfxIds.at(type)); }

protected:
    void AfterAwake() override;

    // Positions in audioSources, which follow the order of the node's components.
    std::map<SfxType, std::size_t> sfxIds;

private:
    std::vector<Ref<AudioSource>> audioSources;
};

class ThreeWayQSfxManager : public SfxManager {
    DESCRIBED
public:
    void CrossFadeToSfxLevelEnd(const std::string& nextClipName);

private:
    void AfterAwake() override;
    void PlayRunnerSfx(const std::string& clipIdString);

    // Set on awaking; clips are looked up here by name.
    Ref<AudioClipDataSource> audioClipData;
};

}  // namespace Kelmo::Runner
