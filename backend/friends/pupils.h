// Other children, as a child sees them: those with accounts, and the made-up ones of content/LANGUAGE/class.json, who
// are in everybody's grade so that nobody is alone.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

enum class Circle { Class, School, Elsewhere };

struct Pupil {
    int id = 0;
    std::string username, name, avatar;  // for Visit::Portrait
    std::string schoolName, gradeTitle;
    Circle circle = Circle::Elsewhere;
    int level = 1;
    const Json* madeUp = nullptr;  // its entry in class.json
};

std::vector<Pupil> PupilsAround(Visit&, const Account& viewer);  // all but itself, guests and parents
std::optional<Pupil> FindPupil(Visit&, const Account& viewer, int id);
Pupil PupilOf(const Visit&, const Account& viewer, const Account& other);

}  // namespace Backend
