#include "backend/school/reading.h"

#include "backend/school/forms.h"
#include "backend/school/level_checks.h"
#include "engine/files/files.h"
#include "engine/objects/unicode.h"

#include <algorithm>
#include <iostream>
#include <stdexcept>

namespace Backend {

namespace fs = std::filesystem;

// ---- files

static Json Parse(const fs::path& path) {
    const auto text = Engine::ReadFile(path);
    if (!text) throw std::runtime_error("it cannot be read");
    try {
        return Json::parse(*text);
    } catch (const Json::parse_error& error) {
        const auto line = 1 + std::ranges::count(text->substr(0, error.byte), '\n');
        throw std::runtime_error("line " + std::to_string(line) +
                                 ": a comma, a quote or a bracket is missing or one too many");
    }
}

// One that the school cannot do without.
static Json ReadJson(const fs::path& path) {
    try {
        return Parse(path);
    } catch (const std::exception& error) {
        throw std::runtime_error(path.string() + ": " + error.what());
    }
}

// Sorted, so that the missions keep their order from one machine to the next. What is hidden is nobody's.
static std::vector<fs::path> Entries(const fs::path& folder) {
    std::error_code isMissing;
    std::vector<fs::path> entries{fs::directory_iterator(folder, isMissing), {}};
    std::erase_if(entries, [](const fs::path& path) { return path.filename().string().starts_with('.'); });
    std::ranges::sort(entries);
    return entries;
}

// One mission with a mistake must not close the school.
template <class Read>
static void OrLeaveOut(const std::string& name, Read read) {
    try {
        read();
    } catch (const std::exception& error) {
        std::string why = error.what();
        std::ranges::replace(why, '\n', ' ');
        std::cerr << name << " is left out: " << why << ". python3 backend/content/check.py tells more.\n";
    }
}

// What word processors leave, nobody sees and no child types.
static void TidyTexts(Json& json) {
    if (json.is_string()) json = Engine::Tidy(json.get_ref<const std::string&>());
    if (json.is_structured())
        for (Json& part : json) TidyTexts(part);
}

static Json ReadWritten(const fs::path& path, const Forms& forms, const std::string& form) {
    forms.Check(path.filename().string(), "file name");
    Json written = Parse(path);
    TidyTexts(written);
    forms.Check(written, form);
    for (const Json& level : written.value("levels", Json::array())) CheckLevel(level, forms);
    return written;
}

// ---- missions

static int DayOf(const std::string& date) {  // as Clock::Today counts them
    int year = 0;
    unsigned month = 0, day = 0;
    if (std::sscanf(date.c_str(), "%d-%u-%u", &year, &month, &day) != 3)
        throw std::runtime_error(date + " is no date such as 2026-12-05");
    using namespace std::chrono;
    return sys_days(std::chrono::year(year) / month / day).time_since_epoch().count();
}

static Mission MissionOf(const std::string& subject, const fs::path& path, Json json) {
    Mission mission{.name = subject + "/" + path.stem().string(),
                    .subject = subject,
                    .segment = json.at("segment"),
                    .title = json.at("title"),
                    .description = json.at("description"),
                    .picture = json.at("picture"),
                    .since = json.contains("since") ? DayOf(json["since"]) : 0,
                    .isBeta = json.value("beta", false)};
    for (Json& level : json.at("levels")) {
        for (Json& question : level.at("questions")) {
            if (question.at("display_type") == "no_feedback") question["no_feedback"] = true;
            question.emplace("answers", Json::array());  // a film has none, say
        }
        mission.levels.push_back({level.at("title"), std::move(level.at("questions")), level["snippets"]});
    }
    return mission;
}

static Subject ReadSubject(const fs::path& folder, const std::string& title, const Forms& forms) {
    Subject subject{.name = folder.filename(), .title = title};
    for (const fs::path& path : Entries(folder))
        OrLeaveOut(path, [&] {
            subject.missions.push_back(MissionOf(subject.name, path, ReadWritten(path, forms, "mission")));
        });
    return subject;
}

static void ReadTests(School& school, const fs::path& folder, const Forms& forms) {
    for (const fs::path& path : Entries(folder))
        OrLeaveOut(path, [&] {
            Json written = ReadWritten(path, forms, "test");
            const std::string name = written.at("subject");
            const auto subject = std::ranges::find(school.subjects, name, &Subject::name);
            if (subject == school.subjects.end()) throw std::runtime_error("the school has no " + name);
            subject->tests.push_back(MissionOf(name, path, std::move(written)));
            subject->tests.back().isTest = true;
        });
}

static void ReadDecks(School& school, const fs::path& folder, const Forms& forms) {
    for (const fs::path& path : Entries(folder))
        OrLeaveOut(path, [&] {
            Json deck = ReadWritten(path, forms, "card mission");
            for (const std::string mission : deck["questions_from"])
                if (!school.FindMission(mission)) throw std::runtime_error("there is no mission " + mission);
            school.decks.emplace(path.stem(), std::move(deck));
        });
}

// ---- schools

// User names are stored and compared in small letters.
static void SpellAsTyped(Json& username) { username = Engine::ToLower(Engine::Tidy(username.get<std::string>())); }

static void ReadChildren(School& school, const fs::path& folder, const Json& children, const Forms& forms) {
    school.children = Json::array();
    for (int number = 0; Json child : children)
        OrLeaveOut((folder / "school.json: child ").string() + std::to_string(++number), [&] {
            forms.Check(child, "child");
            SpellAsTyped(child["username"]);
            school.children.push_back(std::move(child));
        });
}

static void ReadParent(School& school, const fs::path& folder) {
    school.parents = ReadJson(folder / "parents.json");
    Json &parent = school.parents.at("parent"), family = Json::array();
    SpellAsTyped(parent.at("username"));
    for (Json child : parent.at("children"))
        OrLeaveOut((folder / "parents.json: child ").string() + Engine::ToText(child), [&] {
            SpellAsTyped(child);
            if (!school.FindChild(child.get<std::string>())) throw std::runtime_error("school.json has no such child");
            family.push_back(std::move(child));
        });
    parent["children"] = std::move(family);
}

static void ReadUnits(School& school, const fs::path& file, const Forms& forms) {
    for (int number = 0; const Json& ways : ReadJson(file))
        OrLeaveOut(file.string() + ": row " + std::to_string(++number), [&] {
            if (!ways.is_array()) throw std::runtime_error("it must stand between [ and ]");
            for (const Json& way : ways) forms.Check(way, "unit");
            school.units.Add(ways);
        });
}

static School ReadSchool(const fs::path& folder, const Forms& forms) {
    const Json json = ReadJson(folder / "school.json");
    School school{.language = folder.filename(), .locale = json.at("locale"), .voice = json.at("voice")};
    for (const fs::path& path : Entries(folder))
        OrLeaveOut(path, [&] { forms.Check(path.filename().string(), "entry"); });
    for (const auto& [name, title] : json.at("subjects").items())
        school.subjects.push_back(ReadSubject(folder / name, title, forms));
    ReadTests(school, folder / "tests", forms);
    ReadDecks(school, folder / "cards", forms);
    ReadChildren(school, folder, json.at("children"), forms);
    ReadParent(school, folder);
    ReadUnits(school, folder / "units.json", forms);
    for (const Json& grade : json.at("grades"))
        school.grades.push_back({grade.at("id"), grade.at("grade"), grade.at("segment")});
    school.guest = json.at("guest");
    school.spoken = json.at("spoken");
    school.login = json.at("login");
    school.texts = json.at("texts");
    school.battles = ReadJson(folder / "battles.json");
    school.instructions = json.at("instructions");
    school.classroom = ReadJson(folder / "class.json");
    school.inbox = ReadJson(folder / "inbox.json");
    school.trophies = ReadJson(folder / "trophies.json");
    school.shop = ReadJson(folder / "shop.json");
    school.home = ReadJson(folder / "home.json");
    school.demo = ReadJson(folder / "demo.json");
    school.avatars = ReadJson(folder.parent_path() / "avatars.json");
    school.thumbnails = ReadJson(folder.parent_path() / "thumbnails.json");
    school.bosses = ReadJson(folder.parent_path() / "bosses.json");
    return school;
}

std::vector<School> ReadSchools(const fs::path& content, const fs::path& art) {
    const Forms forms(ReadJson(content / "forms.json"), art);
    std::vector<School> schools;
    for (const fs::path& folder : Entries(content))
        if (fs::is_directory(folder)) schools.push_back(ReadSchool(folder, forms));
    std::ranges::partition(schools, [](const School& school) { return school.language == "nl"; });
    return schools;
}

}  // namespace Backend
