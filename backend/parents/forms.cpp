#include "backend/parents/forms.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/passwords.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Backend {

static constexpr std::size_t longestEntry = 60, shortestUsername = 3, longestUsername = 20;

void FormErrors::Note(bool isWrong, const char* field, const char* kind) {
    if (isWrong && !found.contains(field)) found[field] = Json::array({texts.at(field).at(kind)});
}

std::string FormErrors::About(const std::string& field) const {
    return found.contains(field) ? found[field].front() : "";
}

std::string Typed(Visit& visit, const char* field) {
    return std::string(Engine::FirstUtf16Units(Engine::Tidy(visit.form[field]), longestEntry));
}

std::string EmailOf(Visit& visit) { return AsUsername(visit.form["email_address"]); }

const Grade* GradeAskedFor(Visit& visit) {
    const auto found = std::ranges::find(visit.school->grades, visit.form["education_class"], &Grade::title);
    return found == visit.school->grades.end() ? nullptr : &*found;
}

static bool LooksLikeEmail(const std::string& text) {
    const std::size_t at = text.find('@'), dot = text.rfind('.');
    return at != text.npos && at > 0 && dot != text.npos && dot > at + 1 && dot + 2 < text.size() &&
           text.size() <= longestEntry && text.find_first_of(" \t\r\n<>") == text.npos;
}

static bool IsTaken(Visit& visit, const std::string& username) {
    return FindByUsername(visit, username) || FindReadyMade(visit, username);
}

FormErrors CheckNameAndEmail(Visit& visit) {
    FormErrors errors(visit);
    errors.Note(Typed(visit, "fullname").empty(), "fullname", "missing");
    errors.Note(!LooksLikeEmail(EmailOf(visit)), "email_address", "invalid");
    errors.Note(IsTaken(visit, EmailOf(visit)), "email_address", "taken");
    return errors;
}

void CheckNickname(Visit& visit, const Account& child, FormErrors& errors) {
    const std::string nickname = AsUsername(Typed(visit, "username"));
    errors.Note(Engine::Utf16Length(nickname) < shortestUsername, "username", "short");
    errors.Note(Engine::Utf16Length(nickname) > longestUsername, "username", "long");  // for lists of friends
    errors.Note(nickname.find('@') != nickname.npos, "username", "address");
    errors.Note(nickname != child.username && IsTaken(visit, nickname), "username", "taken");
}

void CheckNewPassword(Visit& visit, FormErrors& errors) {
    errors.Note(Engine::Utf16Length(visit.form["new_password"]) < shortestPassword, "new_password", "short");
}

FormErrors WrongParentPassword(Visit& visit) {
    FormErrors errors(visit);
    errors.Note(true, "parent_password", "wrong");
    return errors;
}

}  // namespace Backend
