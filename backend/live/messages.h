// Rooms and their players as the app reads them.
#pragma once

#include "backend/live/room.h"

namespace Backend::Live {

inline constexpr std::string_view roomsAddress = "/v3/live-battles";

std::string AddressOf(const Room&);  // also its node of the websocket

Json Typed(const char* type, Json fields = Json::object());

Json PlayerOf(const Visit&, const Seat&);
Json PlayersOf(const Visit&, const Room&);
Json ProgressOf(const Room&);                   // what changes in the course of a round
Json TimerOf(const Visit&, const Room&);
Json SubjectOf(const Visit&, const Room&);
Json TileOf(const Visit&, const Room&);         // in the lobby
Json WholeStateOf(const Visit&, const Room&);   // for who enters, returns or begins the next round

}  // namespace Backend::Live
