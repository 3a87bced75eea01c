#include "backend/friends/pupils.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"

namespace Backend {

// Only the ready-made children are known to share a school. Of those whom parents have signed up, nothing is known.
static bool GoesToSchool(const Visit& visit, const Account& account) {
    return visit.SchoolOf(account).FindChild(account.firstUsername) != nullptr;
}

Pupil PupilOf(const Visit& visit, const Account& viewer, const Account& other) {
    const School& school = visit.SchoolOf(other);
    const bool isCompatriot = viewer.language == other.language, hasSchool = GoesToSchool(visit, other);
    const bool isInSameGrade = isCompatriot && viewer.grade == other.grade;
    const bool sharesSchool = isCompatriot && hasSchool && GoesToSchool(visit, viewer);
    return {.id = other.id,
            .username = other.username,
            .name = other.name,
            .avatar = other.avatar,
            .schoolName = hasSchool ? school.classroom.value("school_name", "") : "",
            .gradeTitle = school.GradeOf(other.grade).title,
            .circle = !sharesSchool ? Circle::Elsewhere : isInSameGrade ? Circle::Class : Circle::School,
            .level = LevelAt(other.xp).number};
}

static Pupil MadeUpPupil(const School& school, const Account& viewer, const Json& child) {
    const std::string circle = child.at("circle");
    return {.id = child.at("id"),
            .username = child.at("username"),
            .name = child.at("first_name"),
            .avatar = child.at("avatar"),
            .schoolName = child.at("school_name"),
            .gradeTitle = school.GradeOf(viewer.grade).title,
            .circle = circle == "class" ? Circle::Class : circle == "school" ? Circle::School : Circle::Elsewhere,
            .level = child.at("xp_level"),
            .madeUp = &child};
}

static bool IsPupil(const Visit& visit, const Account& account) {
    return !account.isParent && !account.username.empty() &&
           std::ranges::count(visit.schools, account.language, &School::language) > 0;
}

std::vector<Pupil> PupilsAround(Visit& visit, const Account& viewer) {
    std::vector<Pupil> pupils;
    for (const Row& row : visit.database.Run("SELECT * FROM account WHERE id != ? ORDER BY name", {viewer.id}))
        if (const Account other = ReadAccount(row); IsPupil(visit, other))
            pupils.push_back(PupilOf(visit, viewer, other));
    const School& school = visit.SchoolOf(viewer);
    for (const Json& child : school.classroom.at("children")) pupils.push_back(MadeUpPupil(school, viewer, child));
    return pupils;
}

std::optional<Pupil> FindPupil(Visit& visit, const Account& viewer, int id) {
    const School& school = visit.SchoolOf(viewer);
    for (const Json& child : school.classroom.at("children"))
        if (child.at("id") == id) return MadeUpPupil(school, viewer, child);
    const auto other = FindAccount(visit, id);
    if (!other || id == viewer.id || !IsPupil(visit, *other)) return std::nullopt;
    return PupilOf(visit, viewer, *other);
}

}  // namespace Backend
