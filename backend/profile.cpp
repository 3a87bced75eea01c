// What children see and change of themselves.
#include "backend/accounts.h"
#include "backend/answers.h"
#include "backend/socket.h"
#include "backend/tree.h"

#include <algorithm>

namespace Backend {

// The grade shown and the one marked as selected both come from GradeOf and not from the account's
// own number, so they agree even when GradeOf falls back on another grade.
Reply Profile(Visit& visit) {
    const Account& account = visit.account;
    const Grade& current = visit.school->GradeOf(account.grade);
    const std::string avatar = visit.Picture("avatars/" + account.avatar);
    Json grades = Json::array();
    for (const Grade& grade : visit.school->grades)
        grades.push_back({{"id", grade.id}, {"grade", grade.title}, {"selected", grade.id == current.id}});
    return Give({{"type", "StudentProfile"},
                 {"username", account.username},
                 {"display_name", account.name},
                 {"avatar_url", avatar},
                 {"avatar", {{"avatar_3d_name", "default"}, {"image_url", avatar}}},
                 {"grade", current.title},
                 {"grade_id", current.id},
                 {"is_guest", account.isGuest},
                 {"recite_questions", true},
                 {"grades", grades},
                 {"change_grade", {{"href", "/v3/profile/grade"}, {"params", Json::object()}}}});
}

// With the grade go the age segment, and what the home recommends.
Reply ChangeGrade(Visit& visit) {
    // Text that is no number becomes 0, and is refused unless there is a grade with that id.
    const int id = std::atoi(visit.form["grade_id"].c_str());
    if (std::ranges::find(visit.school->grades, id, &Grade::id) == visit.school->grades.end())
        return Refuse(400, "unknown_grade", "There is no such grade.");
    // The grade is set before the tree is made, so that what is sent ahead below is worked out for
    // the new grade.
    visit.account.grade = id;
    visit.store.Save(visit.account);

    Tree tree(visit);
    tree.SendAhead("/v3/me", MeOf(visit));
    tree.SendAhead("/v3/subjects", tree.Subjects());
    tree.SendAhead("/v3/featured", tree.Featured());
    // Given by the tree, which has gathered what is sent ahead.
    Reply reply = tree.Give({{"ok", 1}});
    // The account's id as text serves both as the receiver of the push and as the id inside the
    // message.
    const std::string listener = std::to_string(visit.account.id);
    reply.pushes.push_back({listener, Envelope({{"type", "Grade_Change"}, {"id", listener}, {"grade_id", id}})});
    return reply;
}

}  // namespace Backend
