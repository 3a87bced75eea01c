/*
 * Ties the fields of the two boss models to JSON and derives a boss's audio configuration from its
 * two addresses.
 */
#include "cardmission/models/boss_model.h"
#include "engine/objects/json.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossModel,
    json<&T::id_name, &T::title, &T::description, &T::version_url, &T::audio_sprite_url, &T::audio_sprite_config_url>(),
    json<&T::default_scale, &T::header_scale, &T::header_y>())
DESCRIBE(BossBarModel,
    json<&T::target_bonus_coins, &T::earned_bonus_coins, &T::skin_code, &T::boss_id_name, &T::instant>())

std::optional<AudioSpriteConfig> BossModel::GetSpriteConfig() const {
    // One address without the other also gives none, so callers must test the result before using
    // it.
    if (audio_sprite_url.empty() || audio_sprite_config_url.empty()) return std::nullopt;
    return AudioSpriteConfig{audio_sprite_url, audio_sprite_config_url};
}

}  // namespace Kelmo::App::CardMission
