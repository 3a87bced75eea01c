// What a round is worth: the more a monster has been fed in a row, the more it gives for the next cake.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "minigames/feeder/round/monster_feeder_game_model.h"

namespace Kelmo {

class MonsterFeederScoreChannel : public Asset {
    DESCRIBED
public:
    void Reset(const GameMode&);
    float OnMonsterFed(int streak, int mistakeCount);  // returns what it has added
    float GetMonsterScore(int streak, int mistakeCount) const;
    float StreakThresholdTime() const { return streakThresholdTime * static_cast<float>(letterGroups); }
    void ClearEvents() { ScoreAdded = {}; }

    float Score = 0;
    float answerIncorrectDelay = 1.5f, answerCorrectDelay = 1;
    int streakNegativeLimit = -1, streakPositiveLimit = 1;
    Event<float> ScoreAdded;

private:
    float answerScoreBase = 1;
    float streakThresholdTime = 1;  // seconds for each monster, until one that waits loses heart
    std::size_t letterGroups = 0;
};

}  // namespace Kelmo
