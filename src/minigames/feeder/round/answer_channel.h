// The words of a round: which of them lie on a belt, which have been eaten, and every attempt to feed one.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "engine/time/clock.h"
#include "minigames/feeder/round/feedable_item_model.h"
#include "minigames/feeder/round/monster_feeder_game_model.h"
#include "minigames/trainer/answer_batch.h"

namespace Kelmo {

class MonsterFeederAnswerChannel : public Asset {
    DESCRIBED
public:
    using Word = Ref<FeedableItemModel>;

    void ProcessStartData(const GameMode&, const Clock&);
    std::vector<Word> GetFirstAnswers(float width);  // for a new belt
    Word GetNewAnswer();                             // null when all that are left lie on a belt

    // A right feed counts twice: when the cake leaves its belt, and when the monster has swallowed it.
    bool CheckAnswer(const FeedableItemModel&, const std::string& letterGroup);
    void TriggerAnsweredCorrectly(Word);
    void AddAnswerToBatch(const Word&, bool isCorrect);

    void TriggerAnsweredIncorrectly() { AnsweredIncorrectly(); }
    void TriggerOnPhonemeCompleted(const std::string& letterGroup) { PhonemeCompleted(letterGroup); }
    void OnLaneUnlocked() { LaneUnlocked(); }
    void ClearEvents();

    int allOptionsCount = 0;  // at the start of the round
    std::vector<AnswerModel> batchAnswers;

    Event<const Word&, int> AnsweredCorrectly;  // with the number left; without a word when the round begins
    Event<const std::string&> PhonemeCompleted;
    Event<> AnsweredIncorrectly, AllAnswered, LaneUnlocked;
    Event<> ThirdEmpty;  // the child feeds faster than the belt is filled

private:
    void GetAllAnswerPairs(const GameMode&);
    void CheckedAmountOfItemsOnTheLine();
    Word FirstInPool() const;
    void PutOnBelt(const Word&);

    float characterAverageSize = 80, spacing = 32;

    const Clock* clock = nullptr;
    std::vector<Word> allOptions;      // not yet swallowed, in the order of play
    std::vector<Word> currentAnswers;  // those of them that have come onto a belt
    std::map<std::string, int> phonemesRemaining;
    int numberOfItemsOnAllLines = 0, numberOfItemsLeftToPlay = 0;
    double answerStartTimeCount = 0;
};

}  // namespace Kelmo
