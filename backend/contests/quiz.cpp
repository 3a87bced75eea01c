#include "backend/contests/quiz.h"

#include "backend/missions/asked.h"
#include "backend/missions/questions.h"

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

Json DrawQuiz(Visit& visit, const std::string& mission, std::size_t count, const std::vector<int>& players) {
    std::vector<QuestionRef> quick;
    const Mission* const topic = visit.school->FindMission(mission);
    for (LevelRef level{topic, 1}; topic && level.number <= std::ssize(topic->levels); ++level.number)
        for (QuestionRef question{level}; question.index < level->questions.size(); ++question.index)
            if (IsQuick(*question)) quick.push_back(question);
    if (quick.size() < count) throw std::runtime_error("Too few questions for a battle in " + mission);

    Json questions = Json::array();
    for (const QuestionRef& drawn : PickQuestions(visit, quick, count, players)) {
        for (const int player : players) NoteAsked(visit, player, drawn);
        Json& question = questions.emplace_back(*drawn);
        question["id"] = drawn.Name();
        question.erase("did_you_know");  // there is no time for that
    }
    return questions;
}

Json MakeQuiz(Visit& visit, const Json& drawn) {
    Json questions = Json::array();
    for (const Json& question : drawn) {
        const std::string name = question.at("id");
        if (const QuestionRef asked = visit.school->FindQuestion(name)) NoteAsked(visit, visit.account.id, asked);
        questions.push_back(MakeQuestion(visit, question, name));
    }
    return questions;
}

}  // namespace Backend
