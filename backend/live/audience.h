// Those who watch the rooms from outside: in the lobby, or on the launch pad of their home. Apps subscribe anew
// whenever they connect, so none of this is stored.
#pragma once

#include "backend/live/room.h"

namespace Backend::Live {

// The lobby tells who comes and goes and of new subjects; its details are the jackpots as they grow.
inline constexpr std::string_view lobby = "lobby", detailedLobby = "detailed-lobby", launchPad = "launch-pad";

Json ChannelAction(std::string_view channel);  // how to subscribe to it, and how to stop

void Subscribe(Visit&, const std::string& channel, const std::vector<Room>& own);  // and tells how these stand
void Unsubscribe(Visit&, const std::string& channel);

void TellOfRoom(Visit&, const Room&);
void TellOfJackpot(Visit&, const Room&);
void TellOfWinner(Visit&, const Room&, const Seat&);

}  // namespace Backend::Live
