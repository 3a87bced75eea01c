#include "backend/school/catalogue.h"

#include "backend/server/calendar.h"
#include "engine/files/files.h"

#include <algorithm>
#include <iostream>
#include <stdexcept>

namespace Backend {

namespace fs = std::filesystem;

static Json ReadJson(const fs::path& path) {
    const auto text = Engine::ReadFile(path);
    if (!text) throw std::runtime_error("no " + path.string());
    return Json::parse(*text);
}

// Sorted, so that the missions keep their order from one machine to the next.
static std::vector<fs::path> Entries(const fs::path& folder) {
    std::vector<fs::path> entries{fs::directory_iterator(folder), {}};
    std::ranges::sort(entries);
    return entries;
}

static Mission ReadMission(const fs::path& path) {
    Json json = ReadJson(path);
    const std::string subject = path.parent_path().filename();
    Mission mission{.name = subject + "/" + path.stem().string(),
                    .subject = subject,
                    .segment = json.at("segment"),
                    .title = json.at("title"),
                    .description = json.at("description"),
                    .picture = json.at("picture"),
                    .since = json.contains("since") ? DayOf(json["since"]) : 0,
                    .isBeta = json.value("beta", false)};
    for (Json& level : json.at("levels")) {
        for (Json& question : level.at("questions"))
            if (question.value("display_type", "") == "no_feedback") question["no_feedback"] = true;
        mission.levels.push_back({level.at("title"), std::move(level.at("questions")), level["snippets"]});
    }
    return mission;
}

static Subject ReadSubject(const fs::path& folder, const std::string& title) {
    Subject subject{.name = folder.filename(), .title = title};
    for (const fs::path& path : Entries(folder)) {
        try {
            Mission mission = ReadMission(path);
            if (!mission.levels.empty()) subject.missions.push_back(std::move(mission));
        } catch (const std::exception& error) {
            std::cerr << path.string() << " is left out: " << error.what()
                      << "\nbackend/content/check.py tells more.\n";
        }
    }
    return subject;
}

static School ReadSchool(const fs::path& folder) {
    const Json json = ReadJson(folder / "school.json");
    School school{.language = folder.filename(), .locale = json.at("locale"), .voice = json.at("voice")};
    for (const auto& [name, title] : json.at("subjects").items())
        school.subjects.push_back(ReadSubject(folder / name, title));
    for (const Json& grade : json.at("grades"))
        school.grades.push_back({grade.at("id"), grade.at("grade"), grade.at("segment")});
    school.children = json.at("children");
    school.guest = json.at("guest");
    school.spoken = json.at("spoken");
    school.login = json.at("login");
    school.texts = json.at("texts");
    school.battles = ReadJson(folder / "battles.json");
    school.instructions = json.at("instructions");
    school.parents = ReadJson(folder / "parents.json");
    school.classroom = ReadJson(folder / "class.json");
    school.inbox = ReadJson(folder / "inbox.json");
    school.trophies = ReadJson(folder / "trophies.json");
    school.shop = ReadJson(folder / "shop.json");
    school.home = ReadJson(folder / "home.json");
    school.demo = ReadJson(folder / "demo.json");
    school.avatars = ReadJson(folder.parent_path() / "avatars.json");
    school.thumbnails = ReadJson(folder.parent_path() / "thumbnails.json");
    return school;
}

std::vector<School> ReadSchools(const fs::path& content) {
    std::vector<School> schools;
    for (const fs::path& folder : Entries(content))
        if (fs::is_directory(folder)) schools.push_back(ReadSchool(folder));
    std::ranges::partition(schools, [](const School& school) { return school.language == "nl"; });
    return schools;
}

const Subject* School::Find(std::string_view subject) const {
    const auto found = std::ranges::find(subjects, subject, &Subject::name);
    return found == subjects.end() ? nullptr : &*found;
}

const Mission* School::FindMission(std::string_view name) const {
    const Subject* subject = Find(name.substr(0, name.find('/')));
    if (!subject) return nullptr;
    const auto found = std::ranges::find(subject->missions, name, &Mission::name);
    return found == subject->missions.end() ? nullptr : &*found;
}

LevelRef School::FindLevel(const std::string& name) const {
    const std::size_t slash = std::min(name.rfind('/'), name.size() - 1);
    const LevelRef level{FindMission(name.substr(0, slash)), std::atoi(name.c_str() + slash + 1)};
    const bool exists = level && level.number > 0 && level.number <= std::ssize(level.mission->levels);
    return exists && level.Name() == name ? level : LevelRef();
}

QuestionRef School::FindQuestion(const std::string& name) const {
    const std::size_t slash = std::min(name.rfind('/'), name.size());
    const LevelRef level = FindLevel(name.substr(0, slash));
    for (QuestionRef question{level}; level && question.index < level->questions.size(); ++question.index)
        if (question.Name() == name) return question;
    return {};
}

const Grade& School::GradeOf(int id) const {
    const auto found = std::ranges::find(grades, id, &Grade::id);
    return found == grades.end() ? grades.front() : *found;
}

const Json& School::ForAge(const Json& value, int grade) const {
    const std::string& segment = GradeOf(grade).segment;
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
