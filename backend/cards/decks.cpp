#include "backend/cards/decks.h"
#include "engine/files/files.h"

#include <iostream>
#include <set>

namespace Backend {

namespace fs = std::filesystem;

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

static Json ParseFile(const fs::path& path) { return Json::parse(Engine::ReadFile(path).value_or("")); }

static void AddMeasures(Json& boss, const Json& measures) {
    for (const Json& known : measures)
        if (known.at("id_name") == boss.at("id_name")) boss.update(known);
}

static Deck ReadDeck(const fs::path& path, const School& school, const Json& measures) {
    Json written = ParseFile(path);
    std::vector<const Mission*> missions;
    for (const std::string name : written.at("questions_from")) missions.push_back(school.FindMission(name));
    if (missions.empty() || std::ranges::count(missions, nullptr))
        throw std::runtime_error("its questions are not there");
    for (const char* key :
         {"title", "picture", "target_bonus_coins", "score_per_card", "score_per_boss", "adaptive_score_target"})
        if (!written.contains(key)) throw std::runtime_error(std::string("it has no ") + key);
    if (written.at("cards").empty()) throw std::runtime_error("it has no cards");
    AddMeasures(written.at("boss_card").at("boss"), measures);
    for (Json& guide : written.at("onboarding").at("bosses")) AddMeasures(guide, measures);
    return {path.stem(), std::move(written), std::move(missions)};
}

static std::vector<Deck> ReadDecks(const fs::path& content, const School& school) {
    std::error_code hasNone;
    const std::set<fs::path> files(fs::directory_iterator(content / school.language / "cards", hasNone), {});
    std::vector<Deck> decks;
    for (const fs::path& path : files) {
        try {
            decks.push_back(ReadDeck(path, school, ParseFile(content / "bosses.json")));
        } catch (const std::exception& error) {
            std::cerr << path.string() << " is left out: " << error.what()
                      << "\nbackend/content/check.py tells more.\n";
        }
    }
    return decks;
}

const std::vector<Deck>& DecksOf(Visit& visit) {
    using DecksByLanguage = std::map<std::string, std::vector<Deck>>;
    const auto [decks, isNew] = visit.Memory<DecksByLanguage>().try_emplace(visit.school->language);
    if (isNew) decks->second = ReadDecks(visit.settings.content, *visit.school);
    return decks->second;
}

const Deck* FindDeck(Visit& visit, std::string_view name) {
    const std::vector<Deck>& decks = DecksOf(visit);
    const auto found = std::ranges::find(decks, name, &Deck::name);
    return found == decks.end() ? nullptr : &*found;
}

}  // namespace Backend
