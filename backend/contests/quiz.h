// The questions of a battle: a few that take one tap, drawn from the levels of a mission.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// The rooms in battles.json that are meant for an age.
std::vector<const Json*> RoomPlansFor(const School&, const std::string& segment);

// As the teacher wrote them, each with an "id". `topic` is {"mission", "levels"}; the same seed draws the same ones.
Json DrawQuiz(const School&, const Json& topic, std::size_t count, const std::string& seed);

Json MakeQuiz(Visit&, const Json& drawn);  // ready for the app

}  // namespace Backend
