#include "mission/session/mission_progress_state.h"
#include "home/content/quiz_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(BonusModel, json<&T::type, &T::coins>())
DESCRIBE(MissionProgressState)

bool MissionProgressState::IsFeedbackEnabled() const { return QuizModel::HasFeedback(quiz_style); }

std::string MissionProgressState::ToString() const {
    return FormatText("[MissionProgressState: formatted_coins={0}, formatted_points={1}, formatted_xp_level={2}]",
                      formatted_coins(), formatted_points(), formatted_xp_level());
}

void MissionProgressState::AddBonusCoinsAtIndex(std::size_t index) {
    if (index < bonusses.size()) session->coins_sqp += std::exchange(bonusses[index]->coins, 0);
}

void MissionProgressState::AddPendingBonuses() {
    for (std::size_t i = 0; i < bonusses.size(); ++i) AddBonusCoinsAtIndex(i);
}

}  // namespace Kelmo::App::Mission
