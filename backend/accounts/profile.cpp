#include "backend/accounts/profile.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"

#include <algorithm>

namespace Backend {

Reply Profile(Visit& visit) {
    const Account& account = visit.account;
    const Grade& current = visit.school->GradeOf(account.grade);
    const std::string avatar = visit.Portrait(account.avatar);
    Json grades = Json::array();
    for (const Grade& grade : visit.school->grades)
        grades.push_back({{"id", grade.id}, {"grade", grade.title}, {"selected", grade.id == current.id}});
    Json profile{{"type", "StudentProfile"},
                 {"username", account.username},
                 {"display_name", account.name},
                 {"avatar_url", avatar},
                 {"avatar",
                  {{"avatar_3d_name", visit.school->FigureOfAvatar(account.avatar)}, {"image_url", avatar}}},
                 {"grade", current.title},
                 {"grade_id", current.id},
                 {"is_guest", account.isGuest},
                 {"grades", grades},
                 {"change_grade", Action("/v3/profile/grade")}};
    visit.Announce(ProfileAsked{profile});
    return Give(profile);
}

void TellOfGrade(Visit& visit, const Account& account) {
    visit.Push(account.id, {{"type", "Grade_Change"}, {"id", std::to_string(account.id)}, {"grade_id", account.grade}});
}

Reply ChangeGrade(Visit& visit) {
    const int id = std::atoi(visit.form["grade_id"].c_str());
    if (std::ranges::find(visit.school->grades, id, &Grade::id) == visit.school->grades.end())
        return Refuse(400, "unknown_grade", "There is no such grade.");
    visit.account.grade = id;
    SaveAccount(visit, visit.account);

    visit.SendAhead("/v3/me", MeOf(visit, visit.account));
    visit.Announce(GradeChanged());
    TellOfGrade(visit, visit.account);
    return Give({{"ok", 1}});
}

}  // namespace Backend
