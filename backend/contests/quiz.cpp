#include "backend/contests/quiz.h"

#include "backend/missions/questions.h"

#include <random>

namespace Backend {

std::vector<const Json*> RoomPlansFor(const School& school, const std::string& segment) {
    std::vector<const Json*> plans;
    for (const Json& plan : school.battles.at("live").at("rooms"))
        if (plan.at("segment") == segment) plans.push_back(&plan);
    return plans;
}

static bool IsQuick(const Json& question) {
    const std::string type = question.at("question_type");
    return (type == "select" || type == "select_image_answer") && !question.contains("video_url") &&
           question.value("display_type", "standard") == "standard";
}

Json DrawQuiz(const School& school, const Json& topic, std::size_t count, const std::string& seed) {
    std::vector<std::pair<LevelRef, std::size_t>> quick;
    for (const Json& number : topic.at("levels")) {
        const LevelRef level = school.FindLevel(topic.at("mission").get<std::string>() + "/" + number.dump());
        for (std::size_t i = 0; level && i < level->questions.size(); ++i)
            if (IsQuick(level->questions[i])) quick.emplace_back(level, i);
    }
    if (quick.size() < count) throw std::runtime_error("Too few questions for a battle in " + topic.dump());

    std::seed_seq seeds(seed.begin(), seed.end());
    std::ranges::shuffle(quick, std::mt19937(seeds));
    Json drawn = Json::array();
    for (const auto& [level, index] : quick | std::views::take(count)) {
        Json& question = drawn.emplace_back(level->questions[index]);
        question["id"] = level.Name() + "/" + std::to_string(index + 1);
        question.erase("did_you_know");  // there is no time for that
    }
    return drawn;
}

Json MakeQuiz(Visit& visit, const Json& drawn) {
    Json questions = Json::array();
    for (const Json& question : drawn) questions.push_back(MakeQuestion(visit, question, question.at("id")));
    return questions;
}

}  // namespace Backend
