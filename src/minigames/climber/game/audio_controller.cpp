#include "minigames/climber/game/audio_controller.h"

#include "core/audio/audio_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Climber {

DESCRIBE(AudioController, property<&T::gameManager>(), on<&T::SpeedUpMusic>(ClimberSignals::cmd_Music_SpeedUp))

void AudioController::PlayClip(const std::string& name) { bus->Publish(AudioSignals::cmd_Sfx_Play, name); }
void AudioController::StopClip(const std::string& name) { bus->Publish(AudioSignals::cmd_Sfx_Stop, name); }
void AudioController::PlayBackgroundMusic(const std::string& name) { bus->Publish(AudioSignals::cmd_Music_Play, name); }

std::string AudioController::SelectSound(const SoundVariants& variants) {
    std::string name = variants.Any();
    PlayClip(name);
    return name;
}

void AudioController::PlayJump() {
    SelectSound(Random::Below(3) < 2 ? ClimberAudioClips::jumpSounds : ClimberAudioClips::jumpSoundsVoice);
}

void AudioController::SpeedUpMusic() {
    bus->Publish(AudioSignals::cmd_Music_ChangePitch, gameManager->speedUpMusicAmount);
}

void AudioController::PlayGameOverClip() {
    bus->Publish(AudioSignals::cmd_Music_ChangePitch, 1.0f);
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    PlayClip(ClimberAudioClips::gameOver);
    PlayBackgroundMusic(ClimberAudioClips::stats);
}

}  // namespace Kelmo::App::Climber
