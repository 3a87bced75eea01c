#include "backend/trainers/trainers.h"

#include "backend/accounts/accounts.h"
#include "backend/home/home.h"
#include "backend/trainers/games.h"
#include "backend/trainers/rounds.h"

namespace Backend {

static void OfferGames(Visit& visit, const HomeAsked& home) {
    for (const Game& game : GamesOf(visit)) home.page["learning_games"].push_back(Link(game.Address(), game.type));
}

static void ForgetRounds(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM trainer_round WHERE account = ?", {account.id});
}

static Reply GamePage(Visit& visit) {
    const Game* const game = FindGame(visit, visit.names[0]);
    if (!game) return Refuse(404, "not_found", "There is no such game.");
    Json quizzes = Json::array();
    for (std::size_t mode = 1; mode <= game->modes.size(); ++mode) {
        const std::string href = game->Address(mode);
        quizzes.push_back(Link(href, "QuizNode"));
        visit.SendAhead(href, {{"type", "QuizNode"},
                               {"level_title", game->modes[mode - 1].title},
                               {"start", Action(href + "/start")}});
    }
    return Give({{"type", game->type},
                 {"title", game->title},
                 {"description", game->description},
                 {"image_url", visit.Picture(game->picture)},
                 {"quiz_urls", quizzes}});
}

Feature TrainersFeature() {
    return {.name = "trainers",
            .steps = {"CREATE TABLE trainer_round (id TEXT PRIMARY KEY, account INTEGER, game TEXT, questions TEXT, "
                      "score INTEGER, bpm INTEGER, answers TEXT)",
                      "DELETE FROM trainer_round WHERE answers IS NOT NULL",  // those that are over are no longer kept
                      "ALTER TABLE trainer_round DROP COLUMN score", "ALTER TABLE trainer_round DROP COLUMN bpm",
                      "ALTER TABLE trainer_round DROP COLUMN answers"},
            .addresses = {{"GET", "/v3/trainers/*", For::User, GamePage},
                          {"POST", "/v3/trainers/*/*/start", For::User, StartRound},
                          {"POST", "/v3/trainer-rounds/*/answers", For::User, ReportRound}},
            .listeners = {OfferGames, ForgetRounds}};
}

}  // namespace Backend
