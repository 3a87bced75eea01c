/*
 * Finds things of the school by name or id. Names are paths: FindQuestion cuts off the last part
 * and asks FindLevel, which does the same and asks FindMission, which takes the subject from the
 * first part. What they return points into the school's own lists, so it holds only as long as
 * those stay unchanged.
 */
#include "backend/school/catalogue.h"

#include <algorithm>

namespace Backend {

const Subject* School::Find(std::string_view subject) const {
    const auto found = std::ranges::find(subjects, subject, &Subject::name);
    return found == subjects.end() ? nullptr : &*found;
}

const Mission* School::FindMission(std::string_view name) const {
    // Without a slash the whole name is taken for the subject.
    const Subject* subject = Find(name.substr(0, name.find('/')));
    if (!subject) return nullptr;
    // Tests are found by name too, though they are kept apart from the missions.
    for (const std::vector<Mission>* list : {&subject->missions, &subject->tests})
        if (const auto found = std::ranges::find(*list, name, &Mission::name); found != list->end()) return &*found;
    return nullptr;
}

LevelRef School::FindLevel(const std::string& name) const {
    const std::size_t slash = name.rfind('/');
    if (slash == name.npos) return {};
    const LevelRef level{FindMission(name.substr(0, slash)), std::atoi(name.c_str() + slash + 1)};
    const bool exists = level && level.number > 0 && level.number <= std::ssize(level.mission->levels);
    // The name is put together again and compared, since atoi also reads 2 from "02" and "2x".
    // Those are no names of level 2.
    return exists && level.Name() == name ? level : LevelRef();
}

QuestionRef School::FindQuestion(const std::string& name) const {
    // Without a slash this is the whole name, in which FindLevel finds no level.
    const std::size_t slash = std::min(name.rfind('/'), name.size());
    const LevelRef level = FindLevel(name.substr(0, slash));
    // Compares full names, so sums/tafels/2/7 ends at index 6, and "07" matches nothing.
    for (QuestionRef question{level}; level && question.index < level->questions.size(); ++question.index)
        if (question.Name() == name) return question;
    return {};
}

const Grade& School::GradeOf(int id) const {
    // Needs at least one grade to fall back on.
    const auto found = std::ranges::find(grades, id, &Grade::id);
    return found == grades.end() ? grades.front() : *found;
}

const Json& School::ForAge(const Json& value, int grade) const {
    const std::string& segment = GradeOf(grade).segment;
    // A value without this segment, such as a plain text, holds for all ages and is returned as it
    // is.
    return value.contains(segment) ? value.at(segment) : value;
}

const Json* School::FindChild(std::string_view username) const {
    for (const Json& child : children)
        if (child.at("username") == username) return &child;
    return nullptr;
}

const Json* School::FindAvatar(const std::string& id) const {
    for (const Json& list : avatars)
        for (const Json& avatar : list)
            if (avatar.at("id") == id) return &avatar;
    return nullptr;
}

std::string School::PictureOfAvatar(const std::string& id) const {
    const Json* avatar = FindAvatar(id);
    // An id that is in no list is itself the name of a picture.
    return avatar ? avatar->value("image_url", "") : "avatars/" + id;
}

std::string School::FigureOfAvatar(const std::string& id) const {
    const Json* avatar = FindAvatar(id);
    return avatar ? avatar->value("avatar_3d_name", "") : "";
}

std::string ArtFile(const std::string& picture) {
    return picture + (picture.starts_with("portraits/") ? ".png" : ".svg");
}

}  // namespace Backend
