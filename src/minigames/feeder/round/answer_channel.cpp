/*
 * Keeps the words of a round from the shuffled pool, over the belts, to the monsters, and tells
 * its listeners of each step. ProcessStartData fills the pool, and the belts then draw from it
 * with GetFirstAnswers and GetNewAnswer. A word on a belt stays in the pool as well, and leaves
 * both lists only in TriggerAnsweredCorrectly. The counts of words fall earlier, in CheckAnswer,
 * so between the two they run ahead of the lists.
 */
#include "minigames/feeder/round/answer_channel.h"

#include "core/utilities/extensions.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

DESCRIBE(MonsterFeederAnswerChannel, json<&T::characterAverageSize, &T::spacing>())

void MonsterFeederAnswerChannel::ProcessStartData(const GameMode& model, const Clock& roundClock) {
    // Only the address is kept, so the clock has to outlive the round.
    clock = &roundClock;
    answerStartTimeCount = clock->real;
    numberOfItemsOnAllLines = 0;
    currentAnswers.clear();
    batchAnswers.clear();
    GetAllAnswerPairs(model);
    // Announces the total before any answer; listeners have to expect a null word here.
    AnsweredCorrectly(nullptr, numberOfItemsLeftToPlay);
}

void MonsterFeederAnswerChannel::GetAllAnswerPairs(const GameMode& model) {
    allOptions.clear();
    phonemesRemaining.clear();
    for (const auto& [letterGroup, questions] : model.words) {
        // Counts the group's words still to be swallowed; at 0 the group is complete.
        phonemesRemaining[letterGroup] = static_cast<int>(questions.size());
        for (const Ref<LearningGameQuestion>& question : questions) {
            const Word& word = allOptions.emplace_back(Make<FeedableItemModel>());
            word->choice = letterGroup;
            word->text = question->question;
            word->id = question->id;
        }
    }
    Shuffle(allOptions);
    allOptionsCount = numberOfItemsLeftToPlay = static_cast<int>(allOptions.size());
}

void MonsterFeederAnswerChannel::ClearEvents() {
    AnsweredCorrectly = {};
    PhonemeCompleted = {};
    AnsweredIncorrectly = AllAnswered = LaneUnlocked = ThirdEmpty = {};
}

// ---- onto the belts ----

Ref<FeedableItemModel> MonsterFeederAnswerChannel::FirstInPool() const {
    // Words on a belt are still in the pool, so they are skipped here, or one could lie there
    // twice.
    for (const Word& word : allOptions)
        if (!std::ranges::count(currentAnswers, word)) return word;
    return nullptr;
}

void MonsterFeederAnswerChannel::PutOnBelt(const Word& word) {
    currentAnswers.push_back(word);
    ++numberOfItemsOnAllLines;
}

// The very first word is taken however long it is, or the round could never be played.
std::vector<Ref<FeedableItemModel>> MonsterFeederAnswerChannel::GetFirstAnswers(float width) {
    std::vector<Word> taken;
    while (const Word word = FirstInPool()) {
        // With 10 for a character and a spacing of 20, a word of five takes 70: a width of 200
        // falls to 130, 60 and -10, so two fit.
        width -= characterAverageSize * static_cast<float>(Utf16Length(word->text)) + spacing;
        // The list is shared by all belts, so the exception holds for a belt only while nothing
        // lies on any of them.
        if (width <= 0 && !currentAnswers.empty()) break;
        // Must happen inside the loop, or FirstInPool would return the same word for ever.
        PutOnBelt(taken.emplace_back(word));
    }
    return taken;
}

Ref<FeedableItemModel> MonsterFeederAnswerChannel::GetNewAnswer() {
    const Word word = FirstInPool();
    if (word) PutOnBelt(word);
    return word;
}

// ---- into the monsters ----

bool MonsterFeederAnswerChannel::CheckAnswer(const FeedableItemModel& word, const std::string& letterGroup) {
    if (word.choice != letterGroup) return false;
    // Lowered as soon as the word is accepted, before the monster has swallowed it.
    --numberOfItemsLeftToPlay;
    CheckedAmountOfItemsOnTheLine();
    return true;
}

void MonsterFeederAnswerChannel::CheckedAmountOfItemsOnTheLine() {
    --numberOfItemsOnAllLines;
    const int count = static_cast<int>(currentAnswers.size()), twoThirds = count - count / 3;
    // With 9 words twoThirds is 6, so it fires when the count drops to 5, provided that more than
    // 6 are left to play.
    if (numberOfItemsOnAllLines < twoThirds && numberOfItemsLeftToPlay > twoThirds) ThirdEmpty();
}

void MonsterFeederAnswerChannel::AddAnswerToBatch(const Word& word, bool isCorrect) {
    if (!word) return;
    // Measures from the previous answer, right or wrong, and restarts in the same step: started at
    // 10, answers at 12.5 and 13 give 2500 and 500 ms.
    const double seconds = clock->real - std::exchange(answerStartTimeCount, clock->real);
    batchAnswers.push_back(
        {.answer_time_in_ms = static_cast<int>(seconds * 1000), .is_correct = isCorrect, .question_id = word->id});
}

// The belts replace the word while they hear of it, so that they run empty only together with the pool.
void MonsterFeederAnswerChannel::TriggerAnsweredCorrectly(Word word) {
    AddAnswerToBatch(word, true);
    // Out of the pool before the belts ask for a replacement, but still in currentAnswers while
    // they do.
    std::erase(allOptions, word);
    AnsweredCorrectly(word, numberOfItemsLeftToPlay);
    std::erase(currentAnswers, word);
    if (--phonemesRemaining[word->choice] == 0) TriggerOnPhonemeCompleted(word->choice);
    // Tested after the belts had their chance to refill, so empty means that the round is over.
    if (!currentAnswers.empty()) return;
    allOptions.clear();
    AllAnswered();
}

}  // namespace Kelmo
