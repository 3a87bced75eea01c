// The sounds of card missions.
#pragma once

#include "engine/objects/format.h"
#include "engine/objects/random.h"

namespace Kelmo::AudioCardMission {

// The constants view string literals, so they stay valid for the whole run and may be kept.
inline constexpr std::string_view Poke = "sfx://mission-card/poke";
inline constexpr std::string_view LostProgress = "sfx://mission-card/lost-progress";
inline constexpr std::string_view WooHoo = "sfx://mission-card/woohoo";
inline constexpr std::string_view Swoosh = "sfx://mission-card/swoosh";
inline constexpr std::string_view SwooshLight = "sfx://mission-card/swoosh-light";
inline constexpr std::string_view Plop = "sfx://mission-card/plop";
inline constexpr std::string_view CoinEarned = "sfx://mission-card/coin-earned";
inline constexpr std::string_view BossBattleMusic = "sfx://mission-card/boss-battle-music";
inline constexpr std::string_view BossBattleTick = "sfx://mission-card/boss-battle-tick";
// This one and the next lie outside the mission-card folder.
inline constexpr std::string_view VictoryMusic = "sfx://mission/end-victory";
inline constexpr std::string_view MenuMusic = "sfx://music/menu";

// Picks bite1, bite2 or bite3 anew at each call. The name is built on the spot and returned as a
// string; a string_view of the result would dangle once the temporary is gone.
inline std::string Bite() { return Engine::FormatText("sfx://mission-card/bite{0}", 1 + Engine::Random::Below(3)); }

}  // namespace Kelmo::AudioCardMission
