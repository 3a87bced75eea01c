#include "backend/missions/asked.h"

#include "backend/server/chance.h"

namespace Backend {

// The numbers grow, so that the highest one is the latest.
void NoteAsked(Visit& visit, int account, const QuestionRef& question) {
    visit.database.Run(
        "INSERT INTO asked (account, question) VALUES (?, ?) ON CONFLICT (account, question) "
        "DO UPDATE SET number = (SELECT max(number) + 1 FROM asked)",
        {account, question.Name()});
}

void NoteAnswered(Visit& visit, const QuestionRef& question, bool isRight) {
    NoteAsked(visit, visit.account.id, question);
    visit.database.Run("UPDATE asked SET mistakes = max(0, mistakes + ?) WHERE account = ? AND question = ?",
                       {isRight ? -1 : 2, visit.account.id, question.Name()});
}

const Mission* HardestMission(Visit& visit) {
    constexpr int hardly = 3;
    std::map<const Mission*, int> mistakes;
    for (const Row& row : visit.database.Run("SELECT question, mistakes FROM asked WHERE account = ? AND mistakes > 0",
                                             {visit.account.id}))
        if (const QuestionRef question = visit.school->FindQuestion(row.Text("question")))
            mistakes[question.level.mission] += row.Int("mistakes");
    const auto most = std::ranges::max_element(mistakes, {}, &std::pair<const Mission* const, int>::second);
    return most != mistakes.end() && most->second >= hardly ? most->first : nullptr;
}

std::map<const Mission*, int> LastPlayed(Visit& visit) {
    std::map<const Mission*, int> played;
    for (const Row& row :
         visit.database.Run("SELECT number, question FROM asked WHERE account = ?", {visit.account.id})) {
        const std::string question = row.Text("question");  // "sums/tafels/2/7"
        const std::string mission = question.substr(0, question.find('/', question.find('/') + 1));
        int& last = played[visit.school->FindMission(mission)];
        last = std::max(last, row.Int("number"));
    }
    return played;
}

std::vector<QuestionRef> PickQuestions(Visit& visit, std::vector<QuestionRef> pool, std::size_t count,
                                       const std::vector<int>& accounts) {
    std::map<std::string, int> lastAsked;
    for (const int account : accounts)
        for (const Row& row : visit.database.Run("SELECT number, question FROM asked WHERE account = ?", {account})) {
            int& last = lastAsked[row.Text("question")];
            last = std::max(last, row.Int("number"));
        }
    std::ranges::shuffle(pool, Chance());
    std::ranges::sort(pool, {}, [&](const QuestionRef& question) { return lastAsked[question.Name()]; });
    pool.resize(std::min(pool.size(), count));
    return pool;
}

}  // namespace Backend
