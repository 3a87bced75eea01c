#include "backend/parents/sign_up.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/login.h"
#include "backend/accounts/tokens.h"
#include "backend/parents/family.h"
#include "backend/server/secrets.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Backend {

namespace {

constexpr std::size_t longestEntry = 60, shortestUsername = 3, shortestChildPassword = 6, shortestParentPassword = 8;

// What is wrong with a form, field by field, in the words of parents.json.
class FormErrors {
public:
    explicit FormErrors(Visit& visit) : texts(visit.school->parents.at("form_errors")) {}

    void Note(bool isWrong, const char* field, const char* kind) {
        if (isWrong && !found.contains(field)) found[field] = Json::array({texts.at(field).at(kind)});
    }
    explicit operator bool() const { return !found.empty(); }
    Reply With(int status) const { return {.status = status, .node = Json{{"form_errors", found}}}; }

private:
    const Json& texts;
    Json found = Json::object();
};

std::string Typed(Visit& visit, const char* field) {
    return std::string(Engine::FirstUtf16Units(Engine::Trim(visit.form[field]), longestEntry));
}

std::string EmailOf(Visit& visit) { return AsUsername(std::string(Engine::Trim(visit.form["email_address"]))); }

bool LooksLikeEmail(const std::string& text) {
    const std::size_t at = text.find('@'), dot = text.rfind('.');
    return at != text.npos && at > 0 && dot != text.npos && dot > at + 1 && dot + 2 < text.size() &&
           text.size() <= longestEntry && text.find_first_of(" \t\r\n<>") == text.npos;
}

bool IsTaken(Visit& visit, const std::string& username) {
    return FindByUsername(visit, username) || FindReadyMade(visit, username);
}

const Grade* GradeAskedFor(Visit& visit) {
    const auto found = std::ranges::find(visit.school->grades, visit.form["education_class"], &Grade::title);
    return found == visit.school->grades.end() ? nullptr : &*found;
}

FormErrors CheckNameAndEmail(Visit& visit) {
    FormErrors errors(visit);
    errors.Note(Typed(visit, "fullname").empty(), "fullname", "missing");
    errors.Note(!LooksLikeEmail(EmailOf(visit)), "email_address", "invalid");
    errors.Note(IsTaken(visit, EmailOf(visit)), "email_address", "taken");
    return errors;
}

// ---- A parent

using WhenSignedUp = Reply (*)(Visit&, const Account& parent);

Reply SignUp(Visit& visit, bool needsGrade, WhenSignedUp welcome) {
    const std::string password = visit.form["password"];
    FormErrors errors = CheckNameAndEmail(visit);
    errors.Note(Engine::Utf16Length(password) < shortestParentPassword, "password", "short");
    errors.Note(needsGrade && !GradeAskedFor(visit), "education_class", "unknown");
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
    visit.database.Run("DELETE FROM guest_address WHERE account = ?", {child.id});
    Adopt(visit, parent, child);
    return GiveCode(visit, parent);
}

Reply WelcomeInApp(Visit& visit, const Account& parent) {
    Account child = MakeGuest(visit);
    child.grade = GradeAskedFor(visit)->id;
    Adopt(visit, parent, child);
    return Give({{"user", MeOfParent(visit, parent)}});
}

// ---- Its child. The app takes what is wrong here from a reply of success.

std::string NicknameOf(Visit& visit) { return AsUsername(Typed(visit, "username")); }

FormErrors CheckChildLogin(Visit& visit, const Account& child) {
    const std::string nickname = NicknameOf(visit), password = visit.form["new_password"];
    FormErrors errors(visit);
    errors.Note(Engine::Utf16Length(nickname) < shortestUsername, "username", "short");
    errors.Note(nickname.find('@') != nickname.npos, "username", "address");
    errors.Note(nickname != child.username && IsTaken(visit, nickname), "username", "taken");
    errors.Note(Engine::Utf16Length(password) < shortestChildPassword, "new_password", "short");
    errors.Note(password != visit.form["new_password_repeat"], "new_password", "different");
    return errors;
}

Reply RefuseOthersChild() { return Refuse(404, "unknown_child", "There is no such child in this family."); }

Reply RefuseParentPassword(Visit& visit) {
    FormErrors errors(visit);
    errors.Note(true, "parent_password", "wrong");
    return errors.With(200);
}

Reply StoreChildLogin(Visit& visit, const std::string& hash) {
    std::optional<Account> child = OwnChild(visit, visit.names[0]);
    if (!child) return RefuseOthersChild();
    if (const FormErrors errors = CheckChildLogin(visit, *child)) return errors.With(200);
    child->username = NicknameOf(visit);
    if (visit.school->guest.at("name") == child->name) child->name = Typed(visit, "username");
    SaveAccount(visit, *child);
    SavePassword(visit, *child, hash);
    return Give({{"ok", 1}});
}

Reply HashChildPassword(Visit& visit) {
    return Slowly([password = visit.form["new_password"]](const Deadline&) { return HashPassword(password); },
                  StoreChildLogin);
}

}  // namespace

Reply LeaveAddress(Visit& visit) {
    std::optional<Account> guest = FindAccount(visit, std::atoi(visit.form["guest_user_id"].c_str()));
    if (!guest || !guest->isGuest) return Refuse(400, "unknown_guest", "There is no such guest.");
    visit.school = &visit.SchoolOf(*guest);
    FormErrors errors = CheckNameAndEmail(visit);
    errors.Note(!GradeAskedFor(visit), "education_class", "unknown");
    if (errors) return errors.With(400);
    visit.database.Run("REPLACE INTO guest_address VALUES (?, ?, ?)",
                       {guest->id, Typed(visit, "fullname"), EmailOf(visit)});
    if (visit.school->guest.at("name") == guest->name) {  // what all are called at first
        guest->name = Typed(visit, "fullname");
        SaveAccount(visit, *guest);
    }
    return Give({{"ok", 1}});
}

Reply SignUpOnPage(Visit& visit) { return SignUp(visit, false, WelcomeOnPage); }
Reply SignUpInApp(Visit& visit) { return SignUp(visit, true, WelcomeInApp); }

Reply GiveChildALogin(Visit& visit) {
    if (!OwnChild(visit, visit.names[0])) return RefuseOthersChild();
    return ConfirmPassword(visit, visit.form["parent_password"], HashChildPassword, RefuseParentPassword);
}

}  // namespace Backend
