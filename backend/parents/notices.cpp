#include "backend/parents/notices.h"

#include "backend/diary/diary.h"
#include "backend/parents/choices.h"
#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/school/wording.h"
#include "backend/server/calendar.h"

#include <algorithm>

namespace Backend {

// A tap on it opens the page.
static void Tell(Visit& visit, const Account& parent, const std::string& text, const std::string& page) {
    visit.Push(parent.id, {{"type", "UserNotification"},
                           {"for_user_id", std::to_string(parent.id)},
                           {"notification_text", text},
                           {"web_url", page}});
}

static std::string Words(const Visit& visit, const Account& parent, const char* key, const TextMap& gaps = {}) {
    return FillGaps(visit.SchoolOf(parent).parents.at("notices").at(key).get<std::string>(), gaps);
}

void TellParentOfGoal(Visit& visit) {
    const std::optional<Account> parent = ParentOf(visit, visit.account);
    if (parent && Wants(visit, *parent, "goal"))
        Tell(visit, *parent, Words(visit, *parent, "goal", {{"name", visit.account.name}}),
             OverviewUrl(visit, visit.account));
}

// ---- Once a week

static bool HasPlayedLastWeek(Visit& visit, const Account& child) {
    const int monday = MondayOf(visit.clock.Today());
    return DeedsOf(visit, child.id, monday - 7, "", monday).days > 0;
}

static void TellOfReportAndNews(Visit& visit) {
    const Account& parent = visit.account;
    const auto hasPlayed = [&](const Account& child) { return HasPlayedLastWeek(visit, child); };
    if (Wants(visit, parent, "report") && std::ranges::any_of(ChildrenOf(visit, parent), hasPlayed))
        Tell(visit, parent, Words(visit, parent, "report"), OverviewUrl(visit, parent));
    const Json& news = visit.school->parents.at("banners").front();
    if (Wants(visit, parent, "news"))
        Tell(visit, parent, news.at("title").get<std::string>() + ": " + news.at("line").get<std::string>(),
             visit.request.address + "/login/" + news.at("href").get<std::string>());
}

void TellParentOfWeek(Visit& visit) {
    constexpr std::chrono::seconds untilSocketIsOpen(5);
    const int week = WeekOf(visit.clock.Today());
    const auto told = visit.database.Run("SELECT week FROM parent_told WHERE account = ?", {visit.account.id});
    if (!told.empty() && told.front().Int("week") == week) return;
    visit.database.Run("REPLACE INTO parent_told VALUES (?, ?)", {visit.account.id, week});
    visit.After(untilSocketIsOpen, TellOfReportAndNews);
}

}  // namespace Backend
