#include "backend/contests/robots.h"

#include "backend/server/chance.h"

#include <set>

namespace Backend {

const Json* FindRobot(const School& school, const std::string& id) {
    for (const Json& robot : school.battles.at("robots"))
        if (robot.at("id") == id) return &robot;
    return nullptr;
}

RobotAnswer AnswerOf(const Json& robot) {
    const Json& seconds = robot.at("seconds");
    std::uniform_int_distribution<int> milliseconds(seconds[0].get<int>() * 1000, seconds[1].get<int>() * 1000);
    return {std::bernoulli_distribution(robot.at("right").get<double>())(Chance()), Duration(milliseconds(Chance()))};
}

std::vector<Json> PickRobots(const School& school, const std::string& segment, std::size_t count) {
    constexpr std::size_t gentle = 8;  // they are listed from weak to strong
    std::vector<Json> robots = school.battles.at("robots"), picked;
    if (segment == "junior" && robots.size() > gentle) robots.resize(gentle);
    std::ranges::shuffle(robots, Chance());
    std::set<std::string> faces;
    for (const Json& robot : robots)
        if (picked.size() < count && faces.insert(robot.at("avatar_url")).second) picked.push_back(robot);
    return picked;
}

}  // namespace Backend
