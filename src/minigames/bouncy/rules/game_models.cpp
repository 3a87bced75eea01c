#include "minigames/bouncy/rules/game_models.h"

#include "core/i18n/babel.h"
#include "engine/objects/random.h"

#include <set>

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsGameModel,
    json<&T::title, &T::game_time, &T::bpm, &T::filters, &T::motivational_messages, &T::speedup_message>(),
    json<&T::tableID, &T::batch_answer_question, &T::answer_question>())
DESCRIBE(MultiplicationGameModel, extends<BouncySumsGameModel>(), tells<&T::ProvideSpec>())
DESCRIBE(BouncySumsStartModel, extends<MissionTrainerModel>(), inject<&T::dataManager>(), tells<&T::ProvideSpec>())

constexpr std::array allTables{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
constexpr std::array<float, allTables.size()> ScoreMap{0.25f, 1, 2, 2, 1, 3, 4, 3, 4, 0.25f};

std::string BouncySumsGameModel::TablesJoinedBy(std::string_view separator) const {
    if (!filters) return Babel::GetTextStatic("All numbers");
    std::string joined;
    for (const int table : std::multiset(filters->begin(), filters->end()))
        joined += FormatText("{0}{1}", joined.empty() ? "" : separator, table);
    return joined;
}

// ---- multiplying ----

float MultiplicationGameModel::GetScore(int first, int second) {
    const auto weight = [](int factor) {
        return factor >= 1 && factor <= std::ssize(ScoreMap) ? ScoreMap[factor - 1] : 1;
    };
    return weight(first) * weight(second);
}

std::vector<int> MultiplicationGameModel::Filters() {
    if (!HasTables()) filters.emplace(allTables.begin(), allTables.end());
    return *filters;
}

Ref<BouncySumsQuestion> MultiplicationGameModel::GetQuestion() const {
    const int table = HasTables() ? (*filters)[Random::Below(static_cast<int>(filters->size()))] : 1 + Random::Below(9);
    const int times = 1 + Random::Below(9);
    return Make<BouncySumsQuestion>(table, times, table, GetScore(table, times));
}

std::string MultiplicationGameModel::Title() const {
    if (!title.empty()) return title;
    return HasTables() ? std::to_string(filters->front()) : "All tables";
}

// ---- the offer ----

BouncySumsStartModel::BouncySumsStartModel() {
    for (const int table : allTables) modes.push_back(Make<MultiplicationGameModel>(std::vector{table}));
}

void BouncySumsStartModel::OnModelized(const Json& data) {
    MissionTrainerModel::OnModelized(data);
    if (quizzes.empty()) return SmartLogger::GetLogger<BouncySumsStartModel>().Error("Quiz_urls are not set");
    start = quizzes.front()->start;
}

}  // namespace Kelmo::BouncySums
