// The questions of a battle: a few of a mission that take one tap.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// The rooms in battles.json that are meant for an age.
std::vector<const Json*> RoomPlansFor(const School&, const std::string& segment);

// As the teacher wrote them, each with an "id". The players' accounts have not been asked them for the longest time.
Json DrawQuiz(Visit&, const std::string& mission, std::size_t count, const std::vector<int>& players);

Json MakeQuiz(Visit&, const Json& drawn);  // ready for the app of the visit's account, which has then been asked them

}  // namespace Backend
