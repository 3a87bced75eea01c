// What a climb sounds like. Most sounds have several variants, of which any is played.
#pragma once

#include "minigames/climber/game/game_manager.h"
#include "minigames/hosting/game_parts.h"

namespace Kelmo::App::Climber {

namespace ClimberAudioClips {
inline constexpr const char* wallSlide = "sfx://climber/sfx_spacefruit_wallslide";
inline constexpr const char* gameOver = "sfx://climber/sfx_spacefruit_gameover";
inline constexpr const char* background = "sfx://climber/climberbackground";
inline constexpr const char* stats = "sfx://climber/sfx_spacefruit_stats";
inline constexpr SoundVariants jumpSounds{"sfx://climber/sfx_spacefruit_jump", 6};
inline constexpr SoundVariants jumpSoundsVoice{"sfx://climber/sfx_spacefruit_voice", 6};
inline constexpr SoundVariants jumpThroughPlatform{"sfx://climber/sfx_spacefruit_jumpthrough_juicy", 3};
inline constexpr SoundVariants coinSounds{"sfx://climber/sfx_spacefruit_coin", 5};
inline constexpr SoundVariants wallBump{"sfx://climber/sfx_spacefruit_wallbump", 4};
inline constexpr SoundVariants landOnPlatform{"sfx://climber/sfx_spacefruit_landonplatform", 3};
}  // namespace ClimberAudioClips

class AudioController : public BehaviourV2 {
    DESCRIBED
public:
    void PlayClip(const std::string& name);
    void StopClip(const std::string& name);
    void PlayBackgroundMusic(const std::string& name);

    std::string SelectSound(const SoundVariants&);  // plays one, and tells which
    void PlayJump();
    void PlayCoin() { SelectSound(ClimberAudioClips::coinSounds); }
    void PlayWallBump() { SelectSound(ClimberAudioClips::wallBump); }
    void PlayJumpThroughPlatform() { SelectSound(ClimberAudioClips::jumpThroughPlatform); }
    void PlayLandOnPlatform() { SelectSound(ClimberAudioClips::landOnPlatform); }

private:
    void OnEnabled() override { gameManager->gameEnded.Add(*this, [this] { PlayGameOverClip(); }); }
    void OnDisabled() override { gameManager->gameEnded.Remove(*this); }

    void SpeedUpMusic();
    void PlayGameOverClip();

    Ref<GameManager> gameManager;
};

}  // namespace Kelmo::App::Climber
