#include "backend/parents/report.h"

#include "backend/diary/diary.h"
#include "backend/files/files.h"
#include "backend/home/home.h"
#include "backend/missions/progress.h"
#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/school/wording.h"
#include "backend/server/calendar.h"

#include <algorithm>

namespace Backend {

namespace {

struct Studies {
    const Subject* subject;
    Deeds deeds;
};

// Those that the child has practised since that day, the most practised first.
std::vector<Studies> StudiesSince(Visit& visit, const Account& child, int day) {
    std::vector<Studies> all;
    for (const Subject& subject : visit.SchoolOf(child).subjects)
        if (const Deeds deeds = DeedsOf(visit, child.id, day, subject.name); deeds.answers > 0)
            all.push_back({&subject, deeds});
    std::ranges::sort(all, std::greater(), [](const Studies& one) { return one.deeds.answers; });
    return all;
}

}  // namespace

int DaysPlayed(Visit& visit, const Account& child) { return DeedsOf(visit, child.id).days; }

std::string ReportOfTheWeek(Visit& visit, const Account& child) {
    const std::vector<Studies> studies = StudiesSince(visit, child, MondayOf(visit.clock.Today()));
    int count = 0;
    for (const Studies& one : studies) count += one.deeds.answers;
    const char* kind = count == 0 ? "nothing yet" : count == 1 ? "one" : "more";
    return FillGaps(visit.SchoolOf(child).parents.at("report_message").at(kind).get<std::string>(),
                    {{"name", child.name},
                     {"count", std::to_string(count)},
                     {"subject", studies.empty() ? "" : studies.front().subject->title}});
}

// ---- The page

namespace {

std::string Fragment(Visit& visit, const char* file, const TextMap& gaps) {
    return FillGaps(GiveFile(visit.settings.page / file).body, gaps);
}

std::string Words(Visit& visit, const char* key, const TextMap& gaps = {}) {
    return EscapeHtml(FillGaps(visit.school->parents.at("report").at(key).get<std::string>(), gaps));
}

// ---- Numbers

int PercentRight(const Deeds& deeds) { return 100 * deeds.rightAnswers / deeds.judgedAnswers; }

std::string RowOfNumbers(Visit& visit, const char* title, const Deeds& deeds) {
    std::string row = "<tr><th>" + Words(visit, title) + "</th>";
    for (const int number : {deeds.days, deeds.seconds / 60, deeds.answers})
        row += "<td>" + std::to_string(number) + "</td>";
    return row + "<td>" + (deeds.judgedAnswers > 0 ? std::to_string(PercentRight(deeds)) + "%" : "–") + "</td></tr>";
}

std::string Numbers(Visit& visit, const Account& child) {
    std::string head = "<tr><td></td>";
    for (const char* column : {"days", "minutes", "answers", "right"}) head += "<th>" + Words(visit, column) + "</th>";
    const int monday = MondayOf(visit.clock.Today());
    return "<table>" + head + "</tr>" + RowOfNumbers(visit, "this week", DeedsOf(visit, child.id, monday)) +
           RowOfNumbers(visit, "last week", DeedsOf(visit, child.id, monday - 7, "", monday)) +
           RowOfNumbers(visit, "so far", DeedsOf(visit, child.id)) + "</table>";
}

// ---- What goes well, and what is hard

std::string Section(Visit& visit, const char* title, const std::vector<std::string>& lines) {
    if (lines.empty()) return "";
    std::string items;
    for (const std::string& line : lines) items += "<li>" + line + "</li>";
    return "<h2>" + Words(visit, title) + "</h2><ul>" + items + "</ul>";
}

std::string StrengthsAndTroubles(Visit& visit, const Account& child) {
    constexpr int days = 28, enoughToTell = 5, well = 80, hard = 65;  // percent of right answers
    constexpr std::size_t mostLevels = 3;
    std::vector<std::string> strengths, troubles;
    for (const auto& [subject, deeds] : StudiesSince(visit, child, visit.clock.Today() - days)) {
        if (deeds.judgedAnswers < enoughToTell) continue;
        const int percent = PercentRight(deeds);
        if (percent < well && percent >= hard) continue;
        (percent >= well ? strengths : troubles)
            .push_back(Words(visit, "subject", {{"subject", subject->title},
                                                {"right", std::to_string(deeds.rightAnswers)},
                                                {"answers", std::to_string(deeds.judgedAnswers)}}));
    }
    for (const std::string& name : LevelsWithSlips(visit, child.id, mostLevels))
        if (const LevelRef level = visit.school->FindLevel(name))
            troubles.push_back(Words(
                visit, "level", {{"mission", level.mission->title}, {"number", std::to_string(level.number)}}));
    return Section(visit, "well", strengths) + Section(visit, "hard", troubles);
}

// ---- Bars

struct LevelCount {
    int done = 0, all = 0;
    bool hasBegun = false;
};

// Of the levels that are meant for the child's age, and those that it has begun besides.
LevelCount CountLevels(Visit& visit, const Account& child, std::span<const Subject* const> subjects) {
    const std::map<std::string, std::string> progress = LoadProgress(visit, child);
    const std::string& segment = visit.school->GradeOf(child.grade).segment;
    LevelCount count;
    for (const Subject* subject : subjects)
        for (const Mission& mission : subject->missions)
            for (int number = 1; number <= std::ssize(mission.levels); ++number) {
                const auto marks = progress.find(LevelRef{&mission, number}.Name());
                const bool hasBegun = marks != progress.end();
                count.all += mission.segment == segment || hasBegun;
                count.done += hasBegun && AreAllRight(marks->second);
                count.hasBegun |= hasBegun;
            }
    return count;
}

std::string Bar(Visit& visit, const std::string& picture, const std::string& titleHtml, LevelCount count) {
    if (count.all == 0) return "";
    return Fragment(visit, "report-row.html",
                    {{"picture", ArtFile(picture)},
                     {"title", titleHtml},
                     {"percent", std::to_string(100 * count.done / count.all)},
                     {"levels", Words(visit, "levels", {{"done", std::to_string(count.done)},
                                                        {"all", std::to_string(count.all)}})}});
}

std::string Subjects(Visit& visit, const Account& child) {
    std::string bars, untouched;
    for (const Subject* subject : SubjectsOf(visit, child)) {
        const LevelCount count = CountLevels(visit, child, {&subject, 1});
        if (count.hasBegun || DeedsOf(visit, child.id, 0, subject->name).answers > 0)  // or only in battles
            bars += Bar(visit, "subjects/" + subject->name, EscapeHtml(subject->title), count);
        else if (count.all > 0)
            untouched += (untouched.empty() ? "" : ", ") + subject->title;
    }
    if (!untouched.empty()) bars += "<p>" + Words(visit, "not yet", {{"subjects", untouched}}) + "</p>";
    return bars;
}

}  // namespace

std::string ReportOn(Visit& visit, const Account& child) {
    return Numbers(visit, child) + StrengthsAndTroubles(visit, child) + Subjects(visit, child);
}

std::string ReportOnChildren(Visit& visit, const Account& parent) {
    std::string rows;
    for (const Account& child : ChildrenOf(visit, parent))
        rows += Bar(visit, visit.school->PictureOfAvatar(child.avatar),
                    "<a href=\"" + OverviewUrl(visit, child) + "\">" + EscapeHtml(child.name) + "</a>",
                    CountLevels(visit, child, SubjectsOf(visit, child)));
    return rows;
}

}  // namespace Backend
