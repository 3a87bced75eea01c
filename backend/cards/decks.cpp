#include "backend/cards/decks.h"

namespace Backend {

// A board may outlast the cards that a teacher takes out.
const Json& Deck::Written(int kind) const {
    if (kind == guide) return written.at("onboarding");
    return kind == boss ? written.at("boss_card") : written.at("cards").at(kind % Size());
}

// The level that is written, and the one beside it: ten questions alone would soon be back.
std::vector<LevelRef> Deck::LevelsOf(const Json& user) const {
    std::vector<LevelRef> levels;
    for (const Mission* mission : missions) {
        const int last = int(mission->levels.size()), written = std::clamp(user.value("level", 1), 1, last);
        levels.push_back({mission, written});
        if (last > 1) levels.push_back({mission, written > 1 ? written - 1 : 2});
    }
    return levels;
}

const Json& Deck::PlayMode(const std::string& param) const {
    const Json& modes = Written(boss).at("play_modes");
    for (const Json& mode : modes)
        if (mode.at("param") == param) return mode;
    for (const Json& mode : modes)
        if (mode.value("is_default", false)) return mode;
    return modes.at(0);
}

static void AddMeasures(Json& boss, const Json& measures) {
    for (const Json& known : measures)
        if (known.at("id_name") == boss.at("id_name")) boss.update(known);
}

static Deck MakeDeck(const std::string& name, Json written, const School& school) {
    std::vector<const Mission*> missions;
    for (const std::string mission : written.at("questions_from")) missions.push_back(school.FindMission(mission));
    AddMeasures(written.at("boss_card").at("boss"), school.bosses);
    for (Json& guide : written.at("onboarding").at("bosses")) AddMeasures(guide, school.bosses);
    return {name, std::move(written), std::move(missions)};
}

const std::vector<Deck>& DecksOf(Visit& visit) {
    using DecksByLanguage = std::map<std::string, std::vector<Deck>>;
    const auto [decks, isNew] = visit.Memory<DecksByLanguage>().try_emplace(visit.school->language);
    if (isNew)
        for (const auto& [name, written] : visit.school->decks)
            decks->second.push_back(MakeDeck(name, written, *visit.school));
    return decks->second;
}

const Deck* FindDeck(Visit& visit, std::string_view name) {
    const std::vector<Deck>& decks = DecksOf(visit);
    const auto found = std::ranges::find(decks, name, &Deck::name);
    return found == decks.end() ? nullptr : &*found;
}

}  // namespace Backend
