// What families type into forms, and what is wrong with it, in the words of parents.json.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// The first complaint about each field.
class FormErrors {
public:
    explicit FormErrors(Visit& visit) : texts(visit.school->parents.at("form_errors")) {}

    void Note(bool isWrong, const char* field, const char* kind);
    explicit operator bool() const { return !found.empty(); }
    std::string About(const std::string& field) const;  // empty when nothing is wrong with it
    Reply With(int status) const { return {.status = status, .node = Json{{"form_errors", found}}}; }

private:
    const Json& texts;
    Json found = Json::object();
};

std::string Typed(Visit&, const char* field);  // without the spaces around it, and no longer than a name may be
std::string EmailOf(Visit&);
const Grade* GradeAskedFor(Visit&);  // by its title, as the app names it; null when there is none

FormErrors CheckNameAndEmail(Visit&);
void CheckNickname(Visit&, const Account& child, FormErrors&);
void CheckNewPassword(Visit&, FormErrors&);
FormErrors WrongParentPassword(Visit&);

}  // namespace Backend
