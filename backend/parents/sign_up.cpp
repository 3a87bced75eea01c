/*
 * Opens a parent account from a form along two routes, which share SignUp and differ in an
 * Entrance: whether a grade is required, which child comes with it and how the parent gets in.
 * SignUp checks the form, has the password hashed through Slowly, and in the step after that
 * stores the parent, adds the child and lets the parent in. LeaveAddress stands apart: it puts a
 * guest's name and address in guest_address, and AdoptGuest reads that row and removes it.
 */
#include "backend/parents/sign_up.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/login.h"
#include "backend/accounts/passwords.h"
#include "backend/accounts/tokens.h"
#include "backend/parents/family.h"
#include "backend/parents/forms.h"
#include "backend/server/secrets.h"
#include "engine/objects/unicode.h"

namespace Backend {

namespace {

// ---- A parent

struct Entrance {
    // When set, a form without a known grade is refused; otherwise the grade may be left out.
    bool asksForGrade;
    void (*addFirstChild)(Visit&, const Account& parent);
    Reply (*letIn)(Visit&);  // the parent with the form's address
};

// Counts on the account being there. SignUp gets to it only with a parent that it has found or has
// just added.
Account ParentOfForm(Visit& visit) { return FindByUsername(visit, EmailOf(visit)).value(); }

Reply RefuseTakenAddress(Visit& visit) { return CheckNameAndEmail(visit).With(400); }

// Whoever sends the form once more, since the first reply was lost, is a parent by then, and comes in.
Reply SignUp(Visit& visit, const Entrance& entrance) {
    const std::string password = visit.form["password"];
    // This comes before the other checks, so a returning parent needs no more than the address and
    // the right password.
    if (const auto known = FindByUsername(visit, EmailOf(visit)); known && known->isParent)
        return ConfirmPassword(visit, *known, password, entrance.letIn, RefuseTakenAddress);
    FormErrors errors = CheckNameAndEmail(visit);
    // Counted in UTF-16 units, so an emoji outside the basic plane counts as two.
    errors.Note(Engine::Utf16Length(password) < shortestParentPassword, "password", "short");
    errors.Note(entrance.asksForGrade && !GradeAskedFor(visit), "education_class", "unknown");
    // A form without this field passes; one that has it must fill it in.
    errors.Note(visit.form.Find("child_name") && Typed(visit, "child_name").empty(), "child_name", "missing");
    if (errors) return errors.With(400);

    // Copies entrance, since the reference is to a temporary of SignUpOnPage or SignUpInApp that
    // ends when they return.
    const auto add = [entrance](Visit& later, const std::string& hash) {
        if (FindByUsername(later, EmailOf(later))) return SignUp(later, entrance);  // the form came twice
        Account parent{.username = EmailOf(later),
                       .name = Typed(later, "fullname"),
                       .language = later.school->language,
                       .avatar = later.school->parents.at("parent").at("avatar"),
                       .isParent = true};
        // The parent is stored before the child is tied to it, and letIn comes last because it
        // looks the parent up by address.
        AddAccount(later, parent, hash);
        entrance.addFirstChild(later, parent);
        return entrance.letIn(later);
    };
    return Slowly([password](const Deadline&) { return HashPassword(password); }, add);
}

void AdoptGuest(Visit& visit, const Account& parent) {
    Account child = GuestOfDevice(visit);
    // The name left earlier counts only if this guest left it with the very address that now signs
    // up. A child_name in the form goes before it; without either the guest keeps its own name.
    for (const Row& left : visit.database.Run("SELECT name FROM guest_address WHERE account = ? AND email = ?",
                                              {child.id, parent.username}))
        child.name = left.Text("name");
    if (const std::string name = Typed(visit, "child_name"); !name.empty()) child.name = name;
    if (const Grade* const grade = GradeAskedFor(visit)) child.grade = grade->id;
    // Also clears what other guests left with this address, and what this guest left with another.
    visit.database.Run("DELETE FROM guest_address WHERE account = ? OR email = ?", {child.id, parent.username});
    Adopt(visit, parent, child);
}

void AdoptNewChild(Visit& visit, const Account& parent) {
    Account child = MakeGuest(visit);
    // SignUp has already refused a form without a known grade, so the pointer is not null here.
    child.grade = GradeAskedFor(visit)->id;
    Adopt(visit, parent, child);
}

Reply LetInOnPage(Visit& visit) { return GiveCode(visit, ParentOfForm(visit)); }
Reply LetInInApp(Visit& visit) { return Give({{"user", MeOfParent(visit, ParentOfForm(visit))}}); }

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
    // A guest that already has a name of its own keeps it.
    if (visit.school->guest.at("name") == guest.name) {  // what all are called at first
        guest.name = Typed(visit, "fullname");
        SaveAccount(visit, guest);
    }
    return Give({{"ok", 1}});
}

Reply SignUpOnPage(Visit& visit) { return SignUp(visit, {false, AdoptGuest, LetInOnPage}); }
Reply SignUpInApp(Visit& visit) { return SignUp(visit, {true, AdoptNewChild, LetInInApp}); }

}  // namespace Backend
