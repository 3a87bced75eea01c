// A monster of the server: its name, where its files are, and how large it is shown.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"
#include "engine/objects/format.h"

namespace Kelmo::App::CardMission {

enum class EBossAnimation { Idle, Happy, Taunt, EntryDrop, ExitJump, Sad, Poke, Hide };  // as its skeleton names them

struct AudioSpriteConfig {
    std::string audio_url, config_url;
};

class BossModel : public Object {
    DESCRIBED
public:
    std::string sfx_happy() const { return FormatText("sfx://boss/{0}/happy", id_name); }
    std::string sfx_sad() const { return FormatText("sfx://boss/{0}/sad", id_name); }
    std::string sfx_taunt() const { return FormatText("sfx://boss/{0}/taunt", id_name); }
    std::optional<AudioSpriteConfig> GetSpriteConfig() const;  // none for a boss without a voice

    std::string id_name, title, description;
    std::string version_url;  // the folder of its skeleton
    std::string audio_sprite_url, audio_sprite_config_url;
    float default_scale = 0.01f;
    float header_scale = 0.43f, header_y = -120;  // above the questions of a battle
};

// How many bonus coins are still needed to call it.
class BossBarModel : public Object {
    DESCRIBED
public:
    float Progress() const { return target_bonus_coins == 0 ? 0 : float(earned_bonus_coins) / target_bonus_coins; }

    int target_bonus_coins = 0, earned_bonus_coins = 0;
    std::string skin_code;
    std::string boss_id_name;  // whose head eats them
    bool instant = false;
};

}  // namespace Kelmo::App::CardMission
