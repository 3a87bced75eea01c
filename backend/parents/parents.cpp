#include "backend/parents/parents.h"

#include "backend/accounts/accounts.h"
#include "backend/missions/missions.h"
#include "backend/parents/children.h"
#include "backend/parents/choices.h"
#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/parents/parent_home.h"
#include "backend/parents/privacy.h"
#include "backend/parents/ratings.h"
#include "backend/parents/sign_up.h"

namespace Backend {

// Whose open app says how much each child has played.
static void TellParentOfLevel(Visit& visit, const LevelFinished&) {
    if (const auto parent = ParentOf(visit, visit.account)) TellOfFamily(visit, *parent);
}

static void ForgetFamilyMember(Visit& visit, const AccountDeleted& account) {
    for (const std::string table : {"family", "guest_address", "choice", "rating_question", "parent_told"})
        visit.database.Run("DELETE FROM " + table + " WHERE account = ?", {account.id});
}

Feature ParentsFeature() {
    return {.name = "parents",
            .steps =
                {
                    "CREATE TABLE family (account INTEGER PRIMARY KEY, parent INTEGER)",
                    "CREATE TABLE guest_address (account INTEGER PRIMARY KEY, name TEXT, email TEXT)",
                    "CREATE TABLE choice (account INTEGER, name TEXT, value TEXT, PRIMARY KEY (account, name))",
                    "CREATE TABLE activity (account INTEGER, day INTEGER, subject TEXT, answers INTEGER, "
                    "PRIMARY KEY (account, day, subject))",
                    "CREATE TABLE rating_question (account INTEGER PRIMARY KEY, not_before INTEGER)",
                    // The diary knows more of the same answers. Of those from before there was one, the days stay.
                    "INSERT OR IGNORE INTO diary SELECT account, day, subject, 0, 0, 0, 0, 0, 0, 0, 0 FROM activity",
                    "DROP TABLE activity",
                    "CREATE TABLE parent_told (account INTEGER PRIMARY KEY, week INTEGER)",
                },
            .addresses =
                {
                    {"POST", "/v3/parent/register/email-name", For::User, LeaveAddress},
                    {"POST", "/v3/parent/register", For::App, SignUpInApp},
                    {"POST", "/login/sign-up", For::Anybody, SignUpOnPage},
                    {"POST", "/v3/parent/children/*/login", For::Parent, GiveChildALogin},

                    {"GET", "/v3/parent/home", For::Parent, ParentHome},
                    {"POST", "/v3/parent/rating/*", For::Parent, NoteRatingQuestion},
                    {"GET", "/parent/page", For::Anybody, OverviewPage},  // which looks at the key in the address
                    {"POST", "/parent/page", For::Anybody, ChangeChildOnPage},
                    {"GET", "/v3/parent/privacy", For::Parent, Privacy},
                    {"POST", "/v3/parent/delete", For::Parent, DeleteFamily},

                    {"GET", "/v3/notifications", For::User, Notifications},
                    {"POST", "/v3/notifications", For::User, SwitchNotification},
                    {"POST", "/v3/profile/landscape", For::User, ChangeLandscape},
                    {"POST", "/v3/profile/recite", For::User, ChangeRecite},
                    {"POST", "/v3/app-review", For::User, NoteStoreReview},
                },
            .listeners = {AdoptReadyMadeChildren, AddFamilyToMe, AddChoicesToMe, AddChoicesToProfile, SilenceQuestion,
                          AddChildrenToDevice, AskChildForStars, TellParentOfLevel, ForgetFamilyMember}};
}

}  // namespace Backend
