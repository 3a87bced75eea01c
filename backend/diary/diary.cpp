#include "backend/diary/diary.h"
#include "backend/accounts/accounts.h"
#include "backend/missions/missions.h"
#include "backend/missions/progress.h"
#include "backend/missions/questions.h"

namespace Backend {

using namespace std::chrono_literals;

static constexpr Duration longestAnswer = 1min;  // who takes longer has walked away
static constexpr Duration feedbackTime = 4s;     // between an answer and the next question

Deeds DeedsOf(Visit& visit, int account, int sinceDay, const std::string& subject, int beforeDay) {
    const Row sums = visit.database.Run(
        "SELECT coalesce(sum(answers), 0) AS answers, coalesce(sum(answers - unjudged), 0) AS judged_answers, "
        "coalesce(sum(right_answers), 0) AS right_answers, "
        "coalesce(sum(milliseconds), 0) / 1000 AS seconds, coalesce(sum(levels), 0) AS levels, "
        "coalesce(sum(chests), 0) AS chests, coalesce(sum(flawless), 0) AS flawless, count(DISTINCT day) AS days, "
        "count(DISTINCT CASE WHEN levels > 0 THEN subject END) AS subjects "
        "FROM diary WHERE account = ? AND day >= ? AND day < ? AND ? IN ('', subject)",
        {account, sinceDay, beforeDay, subject}).front();
    return {.answers = sums.Int("answers"),
            .judgedAnswers = sums.Int("judged_answers"),
            .rightAnswers = sums.Int("right_answers"),
            .seconds = sums.Int("seconds"),
            .levels = sums.Int("levels"),
            .chests = sums.Int("chests"),
            .flawlessLevels = sums.Int("flawless"),
            .days = sums.Int("days"),
            .subjects = sums.Int("subjects")};
}

std::vector<std::string> LevelsWithSlips(Visit& visit, int account, std::size_t most) {
    std::vector<std::string> levels;
    for (const Row& row : visit.database.Run(
             "SELECT level FROM slip WHERE account = ? GROUP BY level ORDER BY max(rowid) DESC LIMIT ?",
             {account, std::int64_t(most)}))
        levels.push_back(row.Text("level"));
    return levels;
}

std::map<int, int> XpInSubject(Visit& visit, const std::string& subject, int sinceDay) {
    std::map<int, int> earned;
    for (const Row& row : visit.database.Run(
             "SELECT account, sum(xp) AS xp FROM diary WHERE subject = ? AND day >= ? GROUP BY account",
             {subject, sinceDay}))
        earned[row.Int("account")] = row.Int("xp");
    return earned;
}

static void OpenPage(Visit& visit, const std::string& subject) {
    visit.database.Run("INSERT OR IGNORE INTO diary VALUES (?, ?, ?, 0, 0, 0, 0, 0, 0, 0, 0)",
                       {visit.account.id, visit.clock.Today(), subject});
}

Practice OneAnswer(const std::string& question, bool isRight, int xp, Duration thinking, const std::string& play) {
    return {.subject = question.substr(0, question.find('/')),
            .answers = 1,
            .rightAnswers = isRight,
            .xp = xp,
            .time = std::clamp(thinking, Duration(), longestAnswer) + feedbackTime,
            .play = play};
}

// ---- How long it can have taken

// Later, more time has passed than any child has answers for.
static constexpr std::chrono::seconds noteKept = std::chrono::days(7);

void NoteBeginning(Visit& visit, const std::string& play) {
    visit.database.Run("DELETE FROM beginning WHERE account = ? AND time < ?",
                       {visit.account.id, visit.clock.Seconds() - noteKept.count()});
    const int practised = DeedsOf(visit, visit.account.id).seconds;
    visit.database.Run("INSERT OR IGNORE INTO beginning VALUES (?, ?, ?, ?)",
                       {visit.account.id, play, visit.clock.Seconds(), practised});
}

static constexpr std::chrono::seconds endless = std::chrono::hours(24 * 365);

// Nothing either when it lies ahead, since somebody has set the clock back.
static std::vector<Row> BeginningOf(Visit& visit, const std::string& play) {
    return visit.database.Run("SELECT ?1 - time AS passed, practised FROM beginning "
                              "WHERE account = ?2 AND play = ?3 AND time <= ?1",
                              {visit.clock.Seconds(), visit.account.id, play});
}

std::chrono::seconds TimeSince(Visit& visit, const std::string& play) {
    const std::vector<Row> begun = BeginningOf(visit, play);
    return begun.empty() ? endless : std::chrono::seconds(begun.front().Int("passed"));
}

// A child does one thing at a time, so what it has practised besides does not count again.
static Duration LongestPractice(Visit& visit, const std::string& play) {
    const std::vector<Row> begun = BeginningOf(visit, play);
    if (begun.empty()) return endless;
    const int besides = DeedsOf(visit, visit.account.id).seconds - begun.front().Int("practised");
    return std::max(Duration(), std::chrono::seconds(begun.front().Int("passed") - besides) + feedbackTime);
}

static void NoteLevel(Visit& visit, const LevelStarted& started) {
    NoteBeginning(visit, started.session.at("game_session_id"));
}

// ---- Writing

void Write(Visit& visit, Practice practice) {
    practice.time = std::min(practice.time, LongestPractice(visit, practice.play));
    OpenPage(visit, practice.subject);
    visit.database.Run("UPDATE diary SET answers = answers + ?, unjudged = unjudged + ?, "
                       "right_answers = right_answers + ?, xp = xp + ?, milliseconds = milliseconds + ? "
                       "WHERE account = ? AND day = ? AND subject = ?",
                       {practice.answers, practice.answers - practice.judgedAnswers, practice.rightAnswers, practice.xp,
                        practice.time.count(), visit.account.id, visit.clock.Today(), practice.subject});
    visit.Announce(practice);
}

static void WriteAnswer(Visit& visit, const AnswerCounted& answer) {
    Practice practice = OneAnswer(answer.level.Name(), answer.isRight, answer.xp, answer.time, answer.session);
    if (!CanBeWrong(answer.question))
        practice.judgedAnswers = practice.rightAnswers = 0;
    else if (!answer.isRight)
        visit.database.Run("INSERT OR IGNORE INTO slip VALUES (?, ?, ?)",
                           {visit.account.id, answer.level.Name(), answer.session});
    Write(visit, practice);
}

// The first time, a level goes on where it was left, so its earlier sessions count, too. Cards never do.
static bool HadSlips(Visit& visit, const LevelFinished& finished) {
    const std::vector<Row> slips = visit.database.Run("SELECT session FROM slip WHERE account = ? AND level = ?",
                                                      {visit.account.id, finished.level.Name()});
    return std::ranges::any_of(slips, [&](const Row& slip) {
        const std::string session = slip.Text("session");
        return session == finished.session || (finished.isFirstTime && FindSession(visit, session));
    });
}

static void WriteLevel(Visit& visit, const LevelFinished& finished) {
    const std::string& subject = finished.level.mission->subject;
    const bool isFlawless = !HadSlips(visit, finished) && std::ranges::any_of(finished.level->questions, CanBeWrong);
    const bool hasChest = finished.level.HasChest() || finished.level.number > 1;  // with coins, or with a game
    visit.database.Run("DELETE FROM slip WHERE account = ? AND level = ?", {visit.account.id, finished.level.Name()});
    OpenPage(visit, subject);
    visit.database.Run("UPDATE diary SET levels = levels + ?, chests = chests + ?, flawless = flawless + ? "
                       "WHERE account = ? AND day = ? AND subject = ?",
                       {finished.isFirstTime, finished.isFirstTime && hasChest, isFlawless, visit.account.id,
                        visit.clock.Today(), subject});
}

static void ForgetDiary(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM diary WHERE account = ?", {account.id});
    visit.database.Run("DELETE FROM slip WHERE account = ?", {account.id});
    visit.database.Run("DELETE FROM beginning WHERE account = ?", {account.id});
}

Feature DiaryFeature() {
    return {.name = "diary",
            .steps = {"CREATE TABLE diary (account INTEGER, day INTEGER, subject TEXT, answers INTEGER, "
                      "right_answers INTEGER, xp INTEGER, milliseconds INTEGER, levels INTEGER, chests INTEGER, "
                      "flawless INTEGER, PRIMARY KEY (account, day, subject))",
                      "CREATE TABLE slip (account INTEGER, level TEXT, PRIMARY KEY (account, level))",
                      "CREATE TABLE beginning (account INTEGER, play TEXT, time INTEGER, practised INTEGER, "
                      "PRIMARY KEY (account, play))",
                      "ALTER TABLE diary ADD COLUMN unjudged INTEGER DEFAULT 0",
                      "ALTER TABLE slip RENAME TO slip_of_level",
                      "CREATE TABLE slip (account INTEGER, level TEXT, session TEXT, "
                      "PRIMARY KEY (account, level, session))",
                      "INSERT INTO slip SELECT account, level, '' FROM slip_of_level ORDER BY rowid",
                      "DROP TABLE slip_of_level"},
            .listeners = {NoteLevel, WriteAnswer, WriteLevel, ForgetDiary}};
}

}  // namespace Backend
