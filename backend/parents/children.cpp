#include "backend/parents/children.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/profile.h"
#include "backend/accounts/tokens.h"
#include "backend/parents/family.h"
#include "backend/parents/forms.h"
#include "backend/parents/overview.h"
#include "backend/parents/referrals.h"
#include "backend/server/secrets.h"
#include "engine/objects/unicode.h"

namespace Backend {

static Reply HashNewPassword(Visit& visit, Reply (*store)(Visit&, const std::string& hash)) {
    return Slowly([password = visit.form["new_password"]](const Deadline&) { return HashPassword(password); }, store);
}

// ---- In the app, which takes what is wrong from a reply of success

static Reply RefuseOthersChild() { return Refuse(404, "unknown_child", "There is no such child in this family."); }
static Reply RefuseParentPassword(Visit& visit) { return WrongParentPassword(visit).With(200); }

static FormErrors CheckLogin(Visit& visit, const Account& child) {
    FormErrors errors(visit);
    CheckNickname(visit, child, errors);
    CheckNewPassword(visit, errors);
    const std::string password = visit.form["new_password"];
    errors.Note(password != visit.form["new_password_repeat"], "new_password", "different");
    return errors;
}

// Who has no name yet gets the nickname as a name: "mila" becomes "Mila".
static std::string NameFrom(std::string_view nickname) {
    std::string name;
    if (!nickname.empty()) Engine::Append(name, Engine::ToUpper(Engine::TakeCharacter(nickname)));
    return name.append(nickname);
}

static Reply StoreLogin(Visit& visit, const std::string& hash) {
    std::optional<Account> child = OwnChild(visit, visit.names[0]);
    if (!child) return RefuseOthersChild();
    if (const FormErrors errors = CheckLogin(visit, *child)) return errors.With(200);
    child->username = AsUsername(Typed(visit, "username"));
    if (visit.school->guest.at("name") == child->name) child->name = NameFrom(Typed(visit, "username"));
    SaveAccount(visit, *child);
    SavePassword(visit.database, child->id, hash);
    return Give({{"ok", 1}});
}

Reply GiveChildALogin(Visit& visit) {
    if (!OwnChild(visit, visit.names[0])) return RefuseOthersChild();
    return ConfirmPassword(visit, visit.account, visit.form["parent_password"],
                           [](Visit& later) { return HashNewPassword(later, StoreLogin); }, RefuseParentPassword);
}

// ---- On the page

// An account that is not stored yet stands for a new child. After a double click, a form for a new child comes twice:
// the second one is about the child that the first has brought.
static Account ChildOf(Visit& visit, const Household& household) {
    if (household.child) return *household.child;
    const std::string name = Typed(visit, "fullname"), username = AsUsername(Typed(visit, "username"));
    for (const Account& child : ChildrenOf(visit, household.parent))
        if (!username.empty() && child.username == username && child.name == name) return child;
    return {};
}

static FormErrors CheckChild(Visit& visit, const Account& child) {
    const bool isNew = child.id == 0, hasPassword = !visit.form["new_password"].empty();
    FormErrors errors(visit);
    errors.Note(Typed(visit, "fullname").empty(), "fullname", "missing");
    errors.Note(!GradeAskedFor(visit), "education_class", "unknown");
    if (isNew || !NeedsLogin(child) || hasPassword || !Typed(visit, "username").empty())
        CheckNickname(visit, child, errors);
    if (isNew || hasPassword || (NeedsLogin(child) && !Typed(visit, "username").empty()))
        CheckNewPassword(visit, errors);
    const bool hasCode = !Typed(visit, "code").empty();
    errors.Note(hasCode && !ChildWithCode(visit, visit.form["code"]), "code", "unknown");
    errors.Note(hasCode && AsUsername(visit.form["username"]).empty(), "username", "short");  // for its new friend
    return errors;
}

static Reply StoreChild(Visit& visit, const std::string& hash) {
    const std::optional<Household> household = HouseholdOfPage(visit);
    if (!household) return PageIsTooOld(visit);
    const Account before = ChildOf(visit, *household);
    if (const FormErrors errors = CheckChild(visit, before)) return OverviewWith(visit, errors);
    Account child = before.id ? before : MakeGuest(visit);
    child.name = Typed(visit, "fullname");
    child.username = AsUsername(Typed(visit, "username"));
    child.grade = GradeAskedFor(visit)->id;
    if (!before.id) Adopt(visit, household->parent, child);
    SaveAccount(visit, child);
    if (!hash.empty()) SavePassword(visit.database, child.id, hash);
    if (before.id && before.grade != child.grade) TellOfGrade(visit, child);
    if (const auto inviter = ChildWithCode(visit, visit.form["code"])) visit.Announce(CodeEntered{child, *inviter});
    TellOfFamily(visit, household->parent);
    return OverviewAfterSaving(visit);
}

static Reply StoreConfirmedChild(Visit& visit) {
    return visit.form["new_password"].empty() ? StoreChild(visit, "") : HashNewPassword(visit, StoreChild);
}

static Reply RefuseOnPage(Visit& visit) {
    HouseholdOfPage(visit);
    return OverviewWith(visit, WrongParentPassword(visit));
}

Reply ChangeChildOnPage(Visit& visit) {
    const std::optional<Household> household = HouseholdOfPage(visit);
    if (!household) return PageIsTooOld(visit);
    if (const FormErrors errors = CheckChild(visit, ChildOf(visit, *household))) return OverviewWith(visit, errors);
    return ConfirmPassword(visit, household->parent, visit.form["parent_password"], StoreConfirmedChild, RefuseOnPage);
}

}  // namespace Backend
