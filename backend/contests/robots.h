// The computer players of all battles, as a school's battles.json describes them.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

const Json* FindRobot(const School&, const std::string& id);  // null when there is none

struct RobotAnswer {
    bool isRight;
    Duration thinking;
};

RobotAnswer AnswerOf(const Json& robot);  // by chance, within its skill and speed

// Up to so many that suit the age, no two with the same face.
std::vector<Json> PickRobots(const School&, const std::string& segment, std::size_t count);

}  // namespace Backend
