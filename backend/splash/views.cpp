/*
 * Turns a stored battle into the JSON that one player gets: a row in the list, the tile on its
 * home, the scores and the reason for a result. Everything is told from the viewer's side, through
 * battle.Of and battle.Against, so the same battle can be "waiting" to one and "challenged" to the
 * other. StatusOf is the basis, on which the messages and the tile build.
 */
#include "backend/splash/views.h"

#include "backend/splash/rivals.h"
#include "engine/objects/format.h"

namespace Backend::Splash {

// From the player's own school, which need not be the visit's, since a battle is also told to the
// one who is not visiting.
const Json& RulesFor(const Visit& visit, const Account& player) { return visit.SchoolOf(player).battles.at("splash"); }

std::string_view StatusOf(const Battle& battle, int viewer) {
    const Side& own = battle.Of(viewer);
    if (!battle.HasBegun()) return "challenge";
    if (battle.IsOver()) return own.hasSeenResult ? "completed" : "result_available";
    // The first side is on turn until it is done, then the second. For the first player both
    // halves are false at the beginning, so equal, and it is on turn; for the second, false meets
    // true, and it waits.
    const bool isOnTurn = battle.first.IsDone() == (viewer == battle.second.player);
    if (!isOnTurn) return "waiting";
    return own.due ? "in_progress" : "challenged";
}

static std::string MessageOf(const Json& messages, const Battle& battle, int viewer) {
    const Side &own = battle.Of(viewer), &other = battle.Against(viewer);
    if (battle.IsOver())
        return Engine::FormatText(messages.at(battle.IsWonBy(viewer) ? "won" : "lost").get<std::string>(), own.Points(),
                                  other.Points());
    const std::string_view status = StatusOf(battle, viewer);
    const bool isLeftToViewer = other.hasForfeited && status == "challenged";
    // A status serves as the key of its own text, so status_messages needs an entry for each one
    // that a running battle can have.
    const std::string_view key = own.hasForfeited ? "forfeited" : isLeftToViewer ? "left_to_you" : status;
    // The number of the next question: after two answers, 3.
    return Engine::FormatText(messages.at(key).get<std::string>(), own.results.size() + 1);
}

Json ItemOf(Visit& visit, const Account& viewer, const Battle& battle) {
    // A rival that is no longer found leaves an empty one, so the row is still made.
    const Rival rival = FindRival(visit, viewer, battle.Against(viewer.id).player).value_or(Rival());
    const std::string address = "/v3/splash-battles/" + std::to_string(rival.id) + "/" + std::to_string(battle.number);
    return {{"id", battle.Id()},
            {"opponent_id", std::to_string(rival.id)},
            {"display_name", rival.name},
            {"avatar_url", rival.avatarUrl},
            {"avatar_3d_name", rival.figure},
            {"xp_level", rival.level},
            {"status", StatusOf(battle, viewer.id)},
            {"status_message", MessageOf(RulesFor(visit, viewer).at("status_messages"), battle, viewer.id)},
            {"start", Action(address + "/start")},
            {"acknowledge_result", Action(address + "/result")}};
}

Json TileOf(Visit& visit, int player) {
    const std::vector<Battle> battles = BattlesOf(visit, player);
    std::string_view pressing = "challenge";
    // From the least to the most pressing, as a later match replaces an earlier one: with one
    // battle "waiting" and another "challenged", the tile says "challenged". Battles that are
    // "completed" match nothing and leave "challenge".
    for (const std::string_view status : {"waiting", "in_progress", "result_available", "challenged"})
        for (const Battle& battle : battles)
            if (StatusOf(battle, player) == status) pressing = status;
    return {{"type", "SplashBattleWidget"}, {"ranking", 7}, {"battle_status", pressing}};
}

std::string ReasonOf(Visit& visit, const Account& viewer, const Battle& battle) {
    const Side &own = battle.Of(viewer.id), &other = battle.Against(viewer.id);
    const Json& messages = RulesFor(visit, viewer).at("status_messages");
    if (battle.IsWonByTime()) return messages.at("quicker_wins");
    // Neither has forfeited, or both have, so time explains nothing.
    if (own.hasForfeited == other.hasForfeited) return "";
    // MessageOf fills the "forfeited" text with a number and this with a name, so that text can
    // use neither.
    const std::string text = messages.at(own.hasForfeited ? "forfeited" : "opponent_forfeited");
    return Engine::FormatText(text, FindRival(visit, viewer, other.player).value_or(Rival()).name);
}

// Answers that a forfeit filled in count as incorrect. The coins are what the answers are worth: a
// parent's are added up too, though Answer pays it none.
static Json StatsOf(const Side& side) {
    Json results = Json::array();
    int coins = 0;
    for (const Result& result : side.results) {
        coins += result.coins;
        results.push_back({{"is_correct", result.is_correct},
                           {"points", result.points},
                           {"coins", result.coins},
                           {"answer_time_in_ms", result.answer_time_in_ms}});
    }
    return {{"id", std::to_string(side.player)},
            {"session_points", side.Points()},
            {"session_coins", coins},
            {"correct_count", side.Right()},
            {"incorrect_count", std::ssize(side.results) - side.Right()},
            {"quiz_results", results}};
}

Json ScoresOf(const Battle& battle, int viewer) {
    return {{"your_answer_stats", StatsOf(battle.Of(viewer))},
            {"opponent_answer_stats", StatsOf(battle.Against(viewer))},
            {"am_i_winner", battle.IsOver() && battle.IsWonBy(viewer)}};
}

std::vector<Battle> ListFor(Visit& visit, const Account& viewer) {
    std::vector<Battle> battles = BattlesOf(visit, viewer.id);
    // The mark is also unset while a battle runs, so this keeps running battles as well as results
    // not yet looked at, even against somebody who is no rival any more.
    std::erase_if(battles, [&](const Battle& battle) { return battle.Of(viewer.id).hasSeenResult; });
    for (const int rival : RivalsOf(visit, viewer)) {
        const auto isAgainst = [&](const Battle& battle) { return battle.Against(viewer.id).player == rival; };
        if (std::ranges::none_of(battles, isAgainst)) battles.push_back(LatestBetween(visit, viewer.id, rival));
    }
    return battles;
}

}  // namespace Backend::Splash
