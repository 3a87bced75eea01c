#include "minigames/feeder/round/score_channel.h"

namespace Kelmo {

DESCRIBE(MonsterFeederScoreChannel,
    json<&T::answerScoreBase, &T::answerIncorrectDelay, &T::answerCorrectDelay>(),
    json<&T::streakNegativeLimit, &T::streakPositiveLimit, &T::streakThresholdTime>())

void MonsterFeederScoreChannel::Reset(const GameMode& mode) {
    Score = 0;
    letterGroups = mode.words.size();
}

// An S-curve over the streak, from nothing up to five times the base.
float MonsterFeederScoreChannel::GetMonsterScore(int streak, int mistakeCount) const {
    const float forStreak = 2 * answerScoreBase / (std::exp(-0.5f * static_cast<float>(streak)) + 0.4f);
    return forStreak / static_cast<float>(mistakeCount + 1);
}

float MonsterFeederScoreChannel::OnMonsterFed(int streak, int mistakeCount) {
    const float added = GetMonsterScore(streak, mistakeCount);
    Score += added;
    ScoreAdded(added);
    return added;
}

}  // namespace Kelmo
