// The games as they lie in content/LANGUAGE/monster-feeder.json and bouncy-sums.json.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct Game {
    struct Mode {
        std::string title;
        Json questions;
    };

    std::string Address() const { return "/v3/trainers/" + name; }
    std::string Address(std::size_t mode) const { return Address() + "/" + std::to_string(mode); }  // from 1 on

    std::string name, type;  // "bouncy-sums", and the type of its node
    std::string subject;     // that it trains
    std::string title, description, picture;
    std::vector<Mode> modes;
    Json rules = Json::object();  // go out with each round
};

// Those of the visit's school. One with a mistake is left out, and said so.
const std::vector<Game>& GamesOf(Visit&);
const Game* FindGame(Visit&, std::string_view name);  // null when there is none

}  // namespace Backend
