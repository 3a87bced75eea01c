// The missions that teachers write, as they lie in content/LANGUAGE/SUBJECT/NAME.json, and the school
// around them in content/LANGUAGE/school.json. Read once; the same for everybody.
#pragma once

#include "backend/school/units.h"
#include "engine/objects/json.h"

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

using Engine::Json;

struct Level {
    std::string title;
    Json questions;
    Json snippets;  // the passages of its reading questions
};

struct Mission {
    std::string name;  // "sums/tafels"
    std::string subject, segment, title, description;
    std::string picture;  // "missions/sums/tables"
    int since = 0;        // the day on which it came, if that is known
    bool isBeta = false;  // still being tried out
    bool isTest = false;  // one level without a chest, for whoever is sent to it
    std::vector<Level> levels;
};

// One level of a mission.
struct LevelRef {
    const Mission* mission = nullptr;  // null when there is no such level
    int number = 0;

    explicit operator bool() const { return mission; }
    const Level* operator->() const { return &mission->levels[number - 1]; }
    bool IsLast() const { return number == std::ssize(mission->levels); }
    bool HasChest() const { return IsLast() && !mission->isTest; }
    std::string Name() const { return mission->name + "/" + std::to_string(number); }
};

// One question of a level.
struct QuestionRef {
    LevelRef level;
    std::size_t index = 0;

    explicit operator bool() const { return bool(level); }
    const Json& operator*() const { return level->questions[index]; }  // as the teacher wrote it
    std::string Name() const { return level.Name() + "/" + std::to_string(index + 1); }
};

struct Subject {
    std::string name, title;
    std::vector<Mission> missions;
    std::vector<Mission> tests;  // that no list has
};

struct Grade {
    int id = 0;
    std::string title, segment;
};

struct School {
    std::string language, locale, voice;  // "nl", "nl-NL" and the voice that reads its texts
    std::vector<Subject> subjects;
    std::map<std::string, Json> decks;  // card missions, by the names of their files
    std::vector<Grade> grades;
    Units units;
    Json children, guest;  // ready-made accounts
    Json spoken;           // words for signs that the voice does not know
    Json login;            // what the login page says
    Json instructions;     // how to answer, by type of question
    Json texts;
    Json battles;          // all of battles.json
    Json parents;          // all of parents.json
    Json classroom, inbox, trophies, shop, home, demo;  // class.json, inbox.json and so on
    Json avatars, thumbnails, bosses;                   // the same in every language

    const Subject* Find(std::string_view subject) const;      // null when there is none, like the next
    const Mission* FindMission(std::string_view name) const;  // "sums/tafels"
    LevelRef FindLevel(const std::string& name) const;        // "sums/tafels/2"
    QuestionRef FindQuestion(const std::string& name) const;  // "sums/tafels/2/7"
    const Grade& GradeOf(int id) const;                       // the first one for an id that there is not
    const Json* FindChild(std::string_view username) const;   // a ready-made one
    const Json* FindAvatar(const std::string& id) const;      // in the collection or in the shop
    std::string PictureOfAvatar(const std::string& id) const;
    std::string FigureOfAvatar(const std::string& id) const;  // empty for one that is only a picture
    const Json& ForAge(const Json& value, int grade) const;   // one of "junior", "medior" and "senior", if it has them
    std::string Text(std::string_view key) const { return texts.at(std::string(key)); }
};

std::string ArtFile(const std::string& picture);  // "things/cat.svg"; the portraits of figures are no drawings

}  // namespace Backend
