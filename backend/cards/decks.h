// Card missions as teachers write them, in content/LANGUAGE/cards/NAME.json.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct Deck {
    // The kind of a card is its place among the written "cards", or one of these.
    static constexpr int guide = -1, boss = -2;

    std::string Address() const { return "/v3/card-missions/" + name; }
    const Json& Written(int kind) const;
    int Size() const { return int(written.at("cards").size()); }
    const Mission& Lead() const { return *missions.front(); }  // gives it its subject and its age
    int Number(const char* key) const { return written.at(key); }
    std::vector<LevelRef> LevelsOf(const Json& cardOrPlayMode) const;  // that it draws its questions from
    const Json& PlayMode(const std::string& param) const;  // the default one for a name that it does not have

    std::string name;
    Json written;              // its bosses are complete
    std::vector<const Mission*> missions;  // that its questions are from
};

const std::vector<Deck>& DecksOf(Visit&);             // in the visit's language
const Deck* FindDeck(Visit&, std::string_view name);  // null when there is none

}  // namespace Backend
