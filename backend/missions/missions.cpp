#include "backend/missions/missions.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/profile.h"
#include "backend/home/home.h"
#include "backend/missions/pages.h"
#include "backend/missions/passages.h"
#include "backend/missions/play.h"
#include "backend/missions/tree.h"

namespace Backend {

static void AddToHome(Visit& visit, const HomeAsked& home) {
    Tree tree(visit);
    home.AddWidget("subjects", "/v3/subjects", tree.Subjects());
    home.AddWidget("featured_trainers", "/v3/featured", tree.Featured());
}

// With the grade go the age segment, and what the home recommends.
static void RecommendAnew(Visit& visit, const GradeChanged&) {
    Tree tree(visit);
    visit.SendAhead("/v3/subjects", tree.Subjects());
    visit.SendAhead("/v3/featured", tree.Featured());
}

static void ForgetProgress(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM answer WHERE session IN (SELECT id FROM session WHERE account = ?)", {account.id});
    visit.database.Run("DELETE FROM session WHERE account = ?", {account.id});
    for (const char* table : {"progress", "asked"})
        visit.database.Run("DELETE FROM " + std::string(table) + " WHERE account = ?", {account.id});
}

Feature MissionsFeature() {
    return {.name = "missions",
            .steps =
                {
                    "CREATE TABLE IF NOT EXISTS session (id TEXT PRIMARY KEY, account INTEGER, level TEXT, "
                    "marks TEXT, coins INTEGER)",
                    "CREATE TABLE IF NOT EXISTS answer (session TEXT, digest TEXT, PRIMARY KEY (session, digest))",
                    "CREATE TABLE IF NOT EXISTS progress (account INTEGER, level TEXT, marks TEXT, "
                    "PRIMARY KEY (account, level))",
                    "CREATE TABLE asked (number INTEGER PRIMARY KEY, account INTEGER, question TEXT, "
                    "UNIQUE (account, question))",
                    "ALTER TABLE asked ADD COLUMN mistakes INTEGER DEFAULT 0",
                },
            .addresses =
                {
                    {"GET", "/v3/featured", For::User, FeaturedTrainers},
                    {"GET", "/v3/subjects", For::User, Subjects},
                    {"GET", "/v3/subjects/*", For::User, SubjectPage},
                    {"GET", "/v3/categories/*/*", For::User, CategoryPage},
                    {"GET", "/v3/groups/*/*", For::User, GroupsPage},
                    {"GET", "/v3/groups/*/*/*", For::User, GroupPage},
                    {"GET", "/v3/groups/*/*/*/reward", For::User, GroupReward},
                    {"GET", "/v3/missions/*/*", For::User, MissionPage},
                    {"GET", "/v3/missions/*/*/*", For::User, LevelPage},
                    {"GET", "/v3/missions/*/*/*/instructions", For::User, Instructions},
                    {"POST", "/v3/missions/*/*/*/start", For::User, StartLevel},
                    {"POST", "/v3/missions/*/*/*/preview", For::User, PreviewLevel},
                    {"POST", "/v3/sessions/*/answers", For::User, AnswerQuestion},
                    {"GET", "/v3/quiz-exit-modal", For::User, QuizExitModal},
                },
            .listeners = {AddToHome, RecommendAnew, SendPassageAhead, ForgetProgress}};
}

}  // namespace Backend
