/*
 * Starts the theme as soon as it awakes and turns clip names into clips to play. It makes no sound
 * itself but sends everything over the bus.
 */
#include "minigames/runner/game/sfx_manager.h"

#include "core/audio/audio_signals.h"
#include "engine/scene/node.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(SfxManager)
DESCRIBE(ThreeWayQSfxManager, extends<SfxManager>(), on<&T::PlayRunnerSfx>(SignalsThreeWayQ::cmd_Sfx_Play))

void SfxManager::AfterAwake() {
    for (const Ref<Component>& component : node->Components())
        if (const auto source = component.As<AudioSource>()) audioSources.push_back(source);
}

void ThreeWayQSfxManager::AfterAwake() {
    // The override replaces the base method, which would otherwise not collect the sources.
    SfxManager::AfterAwake();
    audioClipData = node->Get<AudioClipDataSource>();
    bus->Publish(AudioSignals::cmd_Music_Play, SignalsThreeWayQ::Runner_clip_Main_theme);
    // Comes after the clip data is set, because whoever receives this object may ask for a
    // cross-fade at once.
    bus->Publish(SignalsThreeWayQ::cmd_SfxManager_Setter, Ref<ThreeWayQSfxManager>(*this));
}

void ThreeWayQSfxManager::PlayRunnerSfx(const std::string& clipIdString) {
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, audioClipData->GetAudioClipByName(clipIdString));
}

void ThreeWayQSfxManager::CrossFadeToSfxLevelEnd(const std::string& nextClipName) {
    // The fade is given the full length of the next clip.
    const float seconds = audioClipData->GetAudioClipByName(nextClipName)->Seconds();
    bus->Publish(AudioSignals::cmd_Audio_Crossfade,
                 AudioSwitchModel{SignalsThreeWayQ::Runner_clip_Main_theme, nextClipName, seconds});
}

}  // namespace Kelmo::Runner
