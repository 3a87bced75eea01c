#include "backend/missions/asked.h"

#include "backend/server/chance.h"

namespace Backend {

// The numbers grow, so that the highest one is the latest.
void NoteAsked(Visit& visit, int account, const QuestionRef& question) {
    visit.database.Run("REPLACE INTO asked (account, question) VALUES (?, ?)", {account, question.Name()});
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
