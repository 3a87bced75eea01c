#include "backend/parents/ratings.h"

#include "backend/parents/family.h"
#include "backend/parents/report.h"

#include <algorithm>

namespace Backend {

static constexpr int forGood = 100 * 365;  // days
static constexpr int daysToSettleIn = 7, daysOfPlayBeforeStars = 3;

static bool IsPutOff(Visit& visit) {
    return !visit.database
                .Run("SELECT 1 FROM rating_question WHERE account = ? AND not_before > ?",
                     {visit.account.id, visit.clock.Today()})
                .empty();
}

static void PutOff(Visit& visit, int days) {
    visit.database.Run("INSERT INTO rating_question VALUES (?, ?) "
                       "ON CONFLICT DO UPDATE SET not_before = max(not_before, excluded.not_before)",
                       {visit.account.id, visit.clock.Today() + days});
}

static Reply NoteResponse(Visit& visit, const std::string& response, const std::map<std::string, int>& daysOfRest) {
    const auto days = daysOfRest.find(response);
    if (days == daysOfRest.end()) return Refuse(400, "unknown_response", "There is no such response.");
    PutOff(visit, days->second);
    return Give({{"ok", 1}});
}

// ---- A parent

// Not before the family has settled in and knows what it is asked about.
void AskParentForRating(Visit& visit, Json& home, const std::vector<Account>& children) {
    visit.database.Run("INSERT OR IGNORE INTO rating_question VALUES (?, ?)",
                       {visit.account.id, visit.clock.Today() + daysToSettleIn});
    const auto hasPlayed = [&](const Account& child) { return DaysPlayed(visit, child) > 0; };
    if (IsPutOff(visit) || std::ranges::any_of(children, NeedsLogin) || std::ranges::none_of(children, hasPlayed))
        return;
    home["nps"] = {{"actions",
                    {{"modal_seen", Action("/v3/parent/rating/seen")},
                     {"response", Action("/v3/parent/rating/answered")},
                     {"no_response", Action("/v3/parent/rating/declined")}}},
                   {"modal", {{"rating_text", visit.school->parents.at("rating_text")}}}};
}

Reply NoteRatingQuestion(Visit& visit) {
    return NoteResponse(visit, visit.names[0], {{"seen", 7}, {"declined", 90}, {"answered", forGood}});
}

// ---- A child

void AskChildForStars(Visit& visit, const LevelStarted& started) {
    const bool isDue =
        visit.settings.hasStore && !IsPutOff(visit) && DaysPlayed(visit, visit.account) >= daysOfPlayBeforeStars;
    started.session["ask_for_app_review"] = isDue;
    if (isDue) PutOff(visit, 1);  // who gives no answer is not asked after every level
}

Reply NoteStoreReview(Visit& visit) {
    return NoteResponse(visit, visit.form["response"],
                        {{"remind-later", 7}, {"rated", forGood}, {"will-not-rate", forGood}});
}

}  // namespace Backend
