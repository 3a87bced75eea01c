#include "backend/server/feature.h"

namespace Backend {

static void Take(Database& database, const DatabaseStep& step) {
    if (const auto* const statement = std::get_if<std::string_view>(&step))
        database.Run(std::string(*statement));
    else
        std::get<void (*)(Database&)>(step)(database);
}

static void TakeSteps(Database& database, const Feature& feature) {
    const auto rows = database.Run("SELECT taken FROM step WHERE feature = ?", {feature.name});
    const int taken = rows.empty() ? 0 : rows.front().Int("taken");
    const int known = int(feature.steps.size());
    if (taken > known) throw std::runtime_error("the data folder was written by a newer version");
    if (taken == known) return;
    for (int step = taken; step < known; ++step) Take(database, feature.steps[step]);
    database.Run("REPLACE INTO step VALUES (?, ?)", {feature.name, known});
}

void Migrate(Database& database, const std::vector<Feature>& features) {
    database.Transact([&] {
        database.Run("CREATE TABLE IF NOT EXISTS step (feature TEXT PRIMARY KEY, taken INTEGER)");
        for (const Feature& feature : features) TakeSteps(database, feature);
    });
}

}  // namespace Backend
