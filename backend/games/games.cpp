#include "backend/games/games.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/missions/missions.h"
#include "backend/missions/progress.h"

namespace Backend {

// What the app's levels hold.
static constexpr int runnerCoins[] = {62, 66, 60, 60, 56, 60, 56, 54, 54, 56, 50, 48};
static constexpr int climberGoals[] = {30, 45, 60, 80};  // metres
static constexpr int highestClimb = 240;                 // in the time that there is
static constexpr int metresPerChunk = 10, mostCoinsPerChunk = 10;

static constexpr int streakForARun = 5;  // right answers in a row, in a level without a chest

int CoinsInRunnerLevel(int level) { return level >= 0 && level < std::ssize(runnerCoins) ? runnerCoins[level] : 0; }

namespace {

struct Standing {
    int runnerLevel = 0, climberLevel = 0, bestHeight = 0;
    int chests = 0;  // with a game in them, that were reached
};

Standing LoadStanding(Visit& visit) {
    for (const Row& row : visit.database.Run("SELECT * FROM game_standing WHERE account = ?", {visit.account.id}))
        return {row.Int("runner_level"), row.Int("climber_level"), row.Int("best_height"), row.Int("chests")};
    return {};
}

void Save(Visit& visit, const Standing& standing) {
    visit.database.Run("INSERT OR REPLACE INTO game_standing VALUES (?, ?, ?, ?, ?)",
                       {visit.account.id, standing.runnerLevel, standing.climberLevel, standing.bestHeight,
                        standing.chests});
}

// The one game that a session of a mission may lead to.
struct Offer {
    std::string session, game;
    int level = 0;
    bool isInChest = false;
    int streak = 0;
    bool isEarned = false;
};

std::optional<Offer> FindOffer(Visit& visit, const std::string& session) {
    for (const Row& row :
         visit.database.Run("SELECT * FROM game_offer WHERE session = ? AND account = ?", {session, visit.account.id}))
        return Offer{session, row.Text("game"), row.Int("level"), row.Int("in_chest") != 0, row.Int("streak"),
                     row.Int("earned") != 0};
    return std::nullopt;
}

void Save(Visit& visit, const Offer& offer) {
    visit.database.Run("INSERT OR REPLACE INTO game_offer VALUES (?, ?, ?, ?, ?, ?, ?)",
                       {offer.session, visit.account.id, offer.game, offer.level, int(offer.isInChest), offer.streak,
                        int(offer.isEarned)});
}

Json ResultAction(const std::string& session, const std::string& game) {
    return Action("/v3/games/" + game + "/" + session);
}

void SendRunner(Visit& visit, const std::string& session, int level, bool canPlay) {
    visit.SendAhead("/v3/games/runner", {{"type", "Runner"},
                                         {"level_index", level},
                                         {"skip_allowed", true},
                                         {"collect_stats", true},
                                         {"can_play_runner", canPlay},
                                         {"level_completed", ResultAction(session, "runner")}});
}

// ---- Offers

// The chests of the levels between the first and the last hold the two games in turn.
void PrepareOffer(Visit& visit, const LevelStarted& started) {
    const Standing standing = LoadStanding(visit);
    const std::string session = started.session["game_session_id"];
    SendRunner(visit, session, standing.runnerLevel, false);
    if (!started.isFirstTime) return Save(visit, Offer{session, "runner", standing.runnerLevel});
    if (started.level.number == 1 || started.level.IsLast()) return;

    const bool climbs = standing.chests % 2 == 1;
    const Offer offer = climbs ? Offer{session, "climber", standing.climberLevel, true}
                               : Offer{session, "runner", standing.runnerLevel, true};
    Save(visit, offer);
    if (climbs)
        visit.SendAhead("/v3/games/climber", {{"type", "Climber"},
                                              {"level", offer.level},
                                              {"level_height", standing.bestHeight},
                                              {"level_completed", ResultAction(session, "climber")}});
    const std::string chest = "/v3/sessions/" + session + "/chest";
    started.session["chest_reward"] = {{"href", chest}, {"params", Json::object()}, {"type", "ChestReward"}};
    visit.SendAhead(chest, {{"type", "ChestReward"}, {offer.game, ResultAction(session, offer.game)}});
}

// The app announces the run during the question that completes the streak, and offers it after a right answer.
void CountStreak(Visit& visit, const AnswerCounted& answer) {
    auto offer = FindOffer(visit, answer.session);
    if (!offer || offer->isInChest || offer->isEarned) return;
    offer->streak = answer.isRight ? offer->streak + 1 : 0;
    offer->isEarned = offer->streak == streakForARun;
    Save(visit, *offer);
    SendRunner(visit, offer->session, offer->level, offer->streak == streakForARun - 1);
}

void OpenChest(Visit& visit, const LevelFinished& finished) {
    auto offer = FindOffer(visit, finished.session);
    if (!offer || !offer->isInChest) return;
    offer->isEarned = true;
    Save(visit, *offer);
    Standing standing = LoadStanding(visit);
    ++standing.chests;
    Save(visit, standing);
}

// ---- Results

int NumberIn(Visit& visit, const char* field, int most) {
    return int(std::clamp(std::atoll(visit.form[field].c_str()), 0LL, static_cast<long long>(most)));
}

int CountRun(Visit& visit, const Offer& offer, Standing& standing) {
    if (visit.form["level_won"] == "True") standing.runnerLevel = (offer.level + 1) % int(std::size(runnerCoins));
    return NumberIn(visit, "earned_coins", CoinsInRunnerLevel(offer.level));
}

// The climber's count begins with the coins of the answers, which have been paid.
int CountClimb(Visit& visit, const Offer& offer, Standing& standing) {
    const int height = NumberIn(visit, "level_height", highestClimb);
    standing.bestHeight = std::max(standing.bestHeight, height);
    if (height >= climberGoals[offer.level])
        standing.climberLevel = std::min(offer.level + 1, int(std::size(climberGoals)) - 1);
    const auto session = FindSession(visit, offer.session);
    const int paid = session ? session->coins : 0;
    return std::max(0, NumberIn(visit, "coins", paid + (height / metresPerChunk + 1) * mostCoinsPerChunk) - paid);
}

Reply ReportResult(Visit& visit) {
    const auto offer = FindOffer(visit, visit.names[1]);
    // No refusal: an app without a line goes by the offer that it heard last.
    if (!offer || offer->game != visit.names[0] || !offer->isEarned) return Give({{"ok", 0}});
    Standing standing = LoadStanding(visit);
    const int coins = (offer->game == "runner" ? CountRun : CountClimb)(visit, *offer, standing);
    if (Pay(visit, visit.account.id, "game/" + offer->session, {.coins = coins})) Save(visit, standing);
    TellOfWallet(visit);
    return Give({{"ok", 1}});
}

void ForgetGames(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM game_standing WHERE account = ?", {account.id});
    visit.database.Run("DELETE FROM game_offer WHERE account = ?", {account.id});
}

}  // namespace

Feature GamesFeature() {
    return {.name = "games",
            .steps = {"CREATE TABLE game_standing (account INTEGER PRIMARY KEY, runner_level INTEGER, "
                      "climber_level INTEGER, best_height INTEGER, chests INTEGER)",
                      "CREATE TABLE game_offer (session TEXT PRIMARY KEY, account INTEGER, game TEXT, level INTEGER, "
                      "in_chest INTEGER, streak INTEGER, earned INTEGER)"},
            .addresses = {{"POST", "/v3/games/*/*", For::User, ReportResult}},
            .listeners = {PrepareOffer, CountStreak, OpenChest, ForgetGames}};
}

}  // namespace Backend
