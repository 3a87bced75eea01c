#include "backend/onboarding/onboarding.h"

#include "backend/accounts/accounts.h"
#include "backend/missions/questions.h"

#include <algorithm>

namespace Backend {

static constexpr const char* address = "/v3/onboarding";
static constexpr std::string_view explainedTypes[] = {"fillintheblanks", "speech", "bubble_popper", "catapult"};

static bool IsExplained(Visit& visit, const std::string& type) {
    constexpr const char* query = "SELECT 1 FROM explained WHERE account = ? AND type = ?";
    return !visit.database.Run(query, {visit.account.id, type}).empty();
}

static void SendWhatIsLeft(Visit& visit) {
    Json needed = Json::array();
    for (const std::string_view type : explainedTypes)
        if (!IsExplained(visit, std::string(type))) needed.push_back(type);
    visit.SendAhead(address, {{"type", "OnboardingTypes"},
                              {"needs_onboarding", needed},
                              {"onboarding_done", {{"href", address}, {"params", Json::object()}}}});
}

static void Explain(Visit& visit, const QuestionMade& made) {
    if (made.question["question_type"] == "fillintheblanks")
        made.question.emplace("onboarding_type", "fillintheblanks");
    if (made.question.contains("onboarding_type")) SendWhatIsLeft(visit);
}

static Reply NoteExplained(Visit& visit) {
    const std::string type = visit.form["onboarding_type"];
    if (std::ranges::count(explainedTypes, type) == 0)
        return Refuse(400, "unknown_type", "Nothing explains this type.");
    visit.database.Run("INSERT OR IGNORE INTO explained VALUES (?, ?)", {visit.account.id, type});
    SendWhatIsLeft(visit);
    return Give({{"ok", 1}});
}

static void ForgetExplained(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM explained WHERE account = ?", {account.id});
}

Feature OnboardingFeature() {
    return {.name = "onboarding",
            .steps = {"CREATE TABLE explained (account INTEGER, type TEXT, PRIMARY KEY (account, type))"},
            .addresses = {{"POST", address, For::User, NoteExplained}},
            .listeners = {Explain, ForgetExplained}};
}

}  // namespace Backend
