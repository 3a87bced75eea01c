#include "backend/parents/overview.h"

#include "backend/accounts/gems.h"
#include "backend/accounts/keys.h"
#include "backend/files/files.h"
#include "backend/missions/progress.h"
#include "backend/parents/family.h"
#include "backend/school/wording.h"

namespace Backend {

void CountActivity(Visit& visit, const AnswerCounted& answer) {
    visit.database.Run("INSERT INTO activity VALUES (?, ?, ?, 1) ON CONFLICT DO UPDATE SET answers = answers + 1",
                       {visit.account.id, visit.clock.Today(), answer.level.mission->subject});
}

int DaysPlayed(Visit& visit, const Account& child) {
    return int(visit.database.Run("SELECT DISTINCT day FROM activity WHERE account = ?", {child.id}).size());
}

std::string ReportOfTheWeek(Visit& visit, const Account& child) {
    const int today = visit.clock.Today(), monday = today + DaysToNewGems(today) - 7;
    const auto rows = visit.database.Run("SELECT subject, sum(answers) AS answers FROM activity WHERE account = ? AND "
                                         "day >= ? GROUP BY subject ORDER BY answers DESC",
                                         {child.id, monday});
    int count = 0;
    for (const Row& row : rows) count += row.Int("answers");
    const School& school = visit.SchoolOf(child);
    const Subject* favourite = rows.empty() ? nullptr : school.Find(rows.front().Text("subject"));
    const char* kind = count == 0 ? "nothing yet" : count == 1 ? "one" : "more";
    return FillGaps(school.parents.at("report_message").at(kind).get<std::string>(),
                    {{"name", child.name},
                     {"count", std::to_string(count)},
                     {"subject", favourite ? favourite->title : "Kelmo"}});
}

// ---- The page

std::string OverviewUrl(Visit& visit, const Account& account) {
    return visit.request.address + "/parent/page?key=" + MakeKey(visit, Key::Page, account, std::chrono::days(7));
}

namespace {

struct LevelCount {
    int done = 0, all = 0;
};

// Of the levels that are meant for the child's age, and those that it has begun besides.
LevelCount CountLevels(Visit& visit, const Account& child, std::span<const Subject> subjects) {
    const std::map<std::string, std::string> progress = LoadProgress(visit, child);
    const std::string& segment = visit.school->GradeOf(child.grade).segment;
    LevelCount count;
    for (const Subject& subject : subjects)
        for (const Mission& mission : subject.missions)
            for (int number = 1; number <= std::ssize(mission.levels); ++number) {
                const auto marks = progress.find(LevelRef{&mission, number}.Name());
                count.all += mission.segment == segment || marks != progress.end();
                count.done += marks != progress.end() && AreAllRight(marks->second);
            }
    return count;
}

std::string BarRow(Visit& visit, const std::string& picture, const std::string& title, LevelCount count) {
    if (count.all == 0) return "";
    const std::string levels = FillGaps(visit.school->parents.at("report").at("levels").get<std::string>(),
                                        {{"done", std::to_string(count.done)}, {"all", std::to_string(count.all)}});
    return FillGaps(GiveFile(visit.settings.page / "report-row.html").body,
                    {{"picture", ArtFile(picture)},
                     {"title", EscapeHtml(title)},
                     {"percent", std::to_string(100 * count.done / count.all)},
                     {"levels", levels}});
}

TextMap AboutChild(Visit& visit, const Account& child) {
    std::string rows;
    for (const Subject& subject : visit.school->subjects)
        rows += BarRow(visit, "subjects/" + subject.name, subject.title, CountLevels(visit, child, {&subject, 1}));
    const std::string title = visit.school->parents.at("report").at("title");
    return {{"picture", "scenes/growing"},
            {"title", EscapeHtml(FillGaps(title, {{"name", child.name}}))},
            {"lead", EscapeHtml(ReportOfTheWeek(visit, child))},
            {"rows", rows}};
}

TextMap AboutParent(Visit& visit, const Account& parent) {
    std::string rows;
    for (const Account& child : ChildrenOf(visit, parent))
        rows += BarRow(visit, visit.school->PictureOfAvatar(child.avatar), child.name,
                       CountLevels(visit, child, visit.school->subjects));
    return {{"picture", "avatars/" + parent.avatar},
            {"title", EscapeHtml(parent.name)},
            {"lead", EscapeHtml(parent.username)},
            {"rows", rows}};
}

}  // namespace

Reply OverviewPage(Visit& visit) {
    const auto account = OwnerOf(visit, Key::Page, visit.form["key"]);
    if (!account)
        return {.status = 404, .type = "text/plain; charset=utf-8", .body = visit.school->Text("log in again")};
    visit.school = &visit.SchoolOf(*account);
    TextMap gaps = account->isParent ? AboutParent(visit, *account) : AboutChild(visit, *account);
    gaps["language"] = account->language;
    Reply page = GiveFile(visit.settings.page / "report.html");
    page.body = FillGaps(page.body, gaps);
    return page;
}

}  // namespace Backend
