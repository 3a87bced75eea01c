// What can be asked of the audio manager. Clips go by their names in the repository, such as "sfx://button/forward".
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"
#include "engine/sound/audio_clip.h"

namespace Kelmo {

struct AudioSwitchModel {
    std::string currentClipName;
    std::string nextClipName;
    float time = 0;  // seconds, for both halves together
};

struct AudioPauseModel {
    std::string pausedClipName;  // empty: whatever is playing
    bool willStartFromZero = false;
};

struct AudioEvent {
    Ref<AudioClip> clip;
    std::string clipName;  // in place of a clip
    float volumeFactor = 1;
    float pitchFactor = 1;
};

namespace AudioSignals {

// Music, one piece at a time.
inline constexpr Command<std::string> cmd_Music_Play{"cmd://music/play"};  // clip name
inline constexpr Command<> cmd_Music_BackToMenuMusic{"cmd://music/backtomenumusic"};
inline constexpr Command<std::string> cmd_Music_PlayTemporary{
    "cmd://music/playtemporary"};                               // clip name; until Music_Stop
inline constexpr Command<> cmd_Music_Stop{"cmd://music/stop"};  // back to the music before a temporary one
inline constexpr Command<AudioSwitchModel> cmd_Music_Switch{"cmd://music/switch"};
inline constexpr Command<AudioPauseModel> cmd_Music_Pause{"cmd://music/pause"};
inline constexpr Command<float> cmd_Music_Resume{"cmd://music/resume"};            // seconds to fade in
inline constexpr Command<float> cmd_Music_ChangePitch{"cmd://music/changepitch"};  // factor
inline constexpr Command<AudioSwitchModel> cmd_Audio_Crossfade{"cmd://audio/crossfade"};

// Levels.
inline constexpr Command<float> cmd_Set_Music_Volume{"cmd://audio/set/music/volume"};  // 0 to 1; stored
inline constexpr Command<float> cmd_Set_Sound_Volume{"cmd://audio/set/sound/volume"};  // 0 to 1; stored
inline constexpr Command<bool> cmd_Set_Music_Mute{"cmd://audio/set/music/mute"};
inline constexpr Command<float> cmd_Set_Music_LowerVolume{"cmd://audio/set/music/lowerVolume"};  // by a share
inline constexpr Command<> cmd_Set_Music_ResetVolume{"cmd://audio/set/music/resetvolume"};

// Spoken texts, one at a time.
inline constexpr Command<std::string> cmd_Context_Play{"cmd://audio-context/play"};  // clip name
inline constexpr Command<Ref<AudioClip>> cmd_Clip_Play{"cmd://audio-clip/play"};
inline constexpr Command<> cmd_Clip_Stop{"cmd://audio-clip/stop"};
inline constexpr Command<> cmd_Clip_ListenForEndOfClip{"cmd://audio-clip/listen-for-end-of-clip"};  // see below
inline constexpr Command<> cmd_Clip_FinishedPlaying{"cmd://audio-clip/audio-clip-finished-playing"};

// Sound effects.
inline constexpr Command<std::string> cmd_Sfx_Play{"cmd://audio-sfx/play"};  // clip name
inline constexpr Command<Ref<AudioClip>> cmd_ClipSfx_Play{"cmd://audio-clip-sfx/play"};
inline constexpr Command<AudioEvent> cmd_Sfx_AudioEvent_Play{"cmd://audio-sfx/audioevent/play"};
inline constexpr Command<std::vector<std::string>> cmd_Sfx_Play_Random{"cmd://audio-sfx/play/random"};  // clip names
inline constexpr Command<std::string> cmd_Sfx_Stop{"cmd://audio-sfx/stop"};                             // clip name
inline constexpr Command<Ref<AudioClip>> cmd_ClipSfx_Stop{"cmd://audio-clip-sfx/stop"};
inline constexpr Command<std::string> cmd_Sprite_Play_Event{"cmd://audio-sprite/play/event"};  // event name
inline constexpr Command<std::string> cmd_Sprite_Stop_Event{"cmd://audio-sprite/stop/event"};  // event name

}  // namespace AudioSignals
}  // namespace Kelmo
