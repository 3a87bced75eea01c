#include "backend/trainers/games.h"

#include "engine/files/files.h"

#include <iostream>

namespace Backend {

namespace {

struct GamesByLanguage : std::map<std::string, std::vector<Game>> {};

// The app makes up the sums itself, and reports each under its table.
Game::Mode MultiplicationTables(const std::string& title) {
    Game::Mode tables{title, Json::array()};
    for (int table = 1; table <= 10; ++table) tables.questions.push_back({{"question", std::to_string(table)}});
    return tables;
}

Game ReadGame(const std::filesystem::path& folder, const std::string& name, const std::string& type) {
    const Json json = Json::parse(Engine::ReadFile(folder / (name + ".json")).value_or(""));
    Game game{name, type, json.at("subject"), json.at("title"), json.at("description"), json.at("image_url"), {}};
    for (const Json& level : json.value("levels", Json::array()))
        game.modes.push_back({level.at("title"), level.at("questions")});
    if (!json.contains("levels")) game.modes = {MultiplicationTables(game.title)};
    for (const char* rule : {"number_of_words", "game_time", "bpm", "speedup_message", "motivational_messages"})
        if (json.contains(rule)) game.rules[rule] = json[rule];
    return game;
}

std::vector<Game> ReadGames(const std::filesystem::path& folder) {
    constexpr std::pair<const char*, const char*> kinds[] = {
        {"bouncy-sums", "MultiplicationLearningGameMissionNode"},
        {"monster-feeder", "MonsterFeederLearningGameMissionNode"},
    };
    std::vector<Game> games;
    for (const auto& [name, type] : kinds) {
        try {
            games.push_back(ReadGame(folder, name, type));
        } catch (const Json::exception& error) {
            std::cerr << (folder / name).string() << ".json is left out: " << error.what() << '\n';
        }
    }
    return games;
}

}  // namespace

const std::vector<Game>& GamesOf(Visit& visit) {
    const auto [games, isNew] = visit.Memory<GamesByLanguage>().try_emplace(visit.school->language);
    if (isNew) games->second = ReadGames(visit.settings.content / visit.school->language);
    return games->second;
}

const Game* FindGame(Visit& visit, std::string_view name) {
    const std::vector<Game>& games = GamesOf(visit);
    const auto found = std::ranges::find(games, name, &Game::name);
    return found == games.end() ? nullptr : &*found;
}

}  // namespace Backend
