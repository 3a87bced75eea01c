// Subjects, missions and their levels: the pages that show them, and playing them.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature MissionsFeature();

// Event: the visit's account begins a level. Features add what they know.
struct LevelStarted {
    Json& session;
    LevelRef level;
    bool isFirstTime;
};

// Event: after the last level of a mission, the visit's account is led to another. Features may say of which subject.
struct NextSubjectAsked {
    const Subject*& subject;  // null for any
};

// Event: the visit's account has answered a question of a level. An answer that comes again is not announced.
struct AnswerCounted {
    LevelRef level;
    const Json& question;  // as the teacher wrote it
    bool isRight;
    std::string session = {};
    int xp = 0;
    Duration time{};  // that the child has taken
};

// Event: it has answered the last open question of a level rightly.
struct LevelFinished {
    LevelRef level;
    bool isFirstTime;
    std::string session = {};
};

}  // namespace Backend
