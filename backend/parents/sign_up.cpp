#include "backend/parents/sign_up.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/login.h"
#include "backend/accounts/tokens.h"
#include "backend/parents/family.h"
#include "backend/parents/forms.h"
#include "backend/server/secrets.h"
#include "engine/objects/unicode.h"

namespace Backend {

namespace {

constexpr std::size_t shortestParentPassword = 8;

// ---- A parent

using WhenSignedUp = Reply (*)(Visit&, const Account& parent);

Reply SignUp(Visit& visit, bool needsGrade, WhenSignedUp welcome) {
    const std::string password = visit.form["password"];
    FormErrors errors = CheckNameAndEmail(visit);
    errors.Note(Engine::Utf16Length(password) < shortestParentPassword, "password", "short");
    errors.Note(needsGrade && !GradeAskedFor(visit), "education_class", "unknown");
    errors.Note(visit.form.Find("child_name") && Typed(visit, "child_name").empty(), "child_name", "missing");
    if (errors) return errors.With(400);

    const auto add = [welcome](Visit& later, const std::string& hash) {
        if (const FormErrors meanwhile = CheckNameAndEmail(later)) return meanwhile.With(400);
        Account parent{.username = EmailOf(later),
                       .name = Typed(later, "fullname"),
                       .language = later.school->language,
                       .avatar = later.school->parents.at("parent").at("avatar"),
                       .isParent = true};
        AddAccount(later, parent, hash);
        return welcome(later, parent);
    };
    return Slowly([password](const Deadline&) { return HashPassword(password); }, add);
}

Reply WelcomeOnPage(Visit& visit, const Account& parent) {
    Account child = GuestOfDevice(visit);
    for (const Row& left : visit.database.Run("SELECT name FROM guest_address WHERE account = ? AND email = ?",
                                              {child.id, parent.username}))
        child.name = left.Text("name");
    if (const std::string name = Typed(visit, "child_name"); !name.empty()) child.name = name;
    if (const Grade* const grade = GradeAskedFor(visit)) child.grade = grade->id;
    visit.database.Run("DELETE FROM guest_address WHERE account = ? OR email = ?", {child.id, parent.username});
    Adopt(visit, parent, child);
    return GiveCode(visit, parent);
}

Reply WelcomeInApp(Visit& visit, const Account& parent) {
    Account child = MakeGuest(visit);
    child.grade = GradeAskedFor(visit)->id;
    Adopt(visit, parent, child);
    return Give({{"user", MeOfParent(visit, parent)}});
}

}  // namespace

Reply LeaveAddress(Visit& visit) {
    Account& guest = visit.account;
    if (!guest.isGuest || visit.form["guest_user_id"] != std::to_string(guest.id))
        return Refuse(400, "unknown_guest", "Guests speak for themselves only.");
    FormErrors errors = CheckNameAndEmail(visit);
    errors.Note(!GradeAskedFor(visit), "education_class", "unknown");
    if (errors) return errors.With(400);
    visit.database.Run("REPLACE INTO guest_address VALUES (?, ?, ?)",
                       {guest.id, Typed(visit, "fullname"), EmailOf(visit)});
    if (visit.school->guest.at("name") == guest.name) {  // what all are called at first
        guest.name = Typed(visit, "fullname");
        SaveAccount(visit, guest);
    }
    return Give({{"ok", 1}});
}

Reply SignUpOnPage(Visit& visit) { return SignUp(visit, false, WelcomeOnPage); }
Reply SignUpInApp(Visit& visit) { return SignUp(visit, true, WelcomeInApp); }

}  // namespace Backend
