#include "minigames/bouncy/rules/channel.h"

#include "engine/drawing/color_table.h"
#include "minigames/bouncy/rules/static_translations.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsChannel, json<&T::beatsPerBar, &T::beatsBeforeShowingAnswer, &T::textColor>())

void BouncySumsChannel::Connect(const Clock& stageClock, const Ref<Preferences>& store) {
    clock = &stageClock;
    preferences = store;
    HighScore = preferences->Int(BouncySumsGameModel::HighScoreKey);
}

void BouncySumsChannel::ClearEvents() {
    StartGame = {};
    GameEnded = GameLeft = {};
    ShowQuestion = QuestionAnswered = QuestionUpdated = {};
    WrongNumberPressed = {};
    Beat = {};
    AnsweringModeEnabled = SlowDownChange = {};
}

// ---- a game ----

// Who plays the same model again goes on with the sums that have not come yet.
void BouncySumsChannel::OnStartGame(const Ref<BouncySumsGameModel>& game) {
    if (std::exchange(model, game) != game) {
        questionGenerator.LoadQuestions(*model);
        questionGenerator.ResetQuestions();
    }
    questionGenerator.ResetDifficulty();
    ChooseMessages();
    Answers.clear();
    timeStarted = lastTimeAnswered = clock->real;
    answeringMode = slowDown = keysRest = false;
    Streak = CurrentBeat = AnsweredCount = speedupStreak = 0;
    Score = 0;
    multiplier = model->filters ? static_cast<float>(model->filters->size()) : 2;
    currenBPM = model->bpm;
    IsGamePlaying = true;
    StartGame(*model);
    OnReadyForQuestion();
}

void BouncySumsChannel::ChooseMessages() {
    speedupMessage = model->speedup_message.empty() ? StaticTranslations::SpeedUp() : model->speedup_message;
    motivationalMessages = model->motivational_messages;
    if (motivationalMessages.empty()) motivationalMessages = StaticTranslations::Praise();
}

int BouncySumsChannel::Points() const { return Score > 0 ? std::max(1, static_cast<int>(Score)) : 0; }

float BouncySumsChannel::PercentageCompleted() const {
    if (!model) return 0;
    if (model->game_time <= 0) return 1;
    return std::clamp(static_cast<float>(clock->real - timeStarted) / model->game_time, 0.0f, 1.0f);
}

bool BouncySumsChannel::StopPlaying() {
    answeringMode = false;
    return std::exchange(IsGamePlaying, false);
}

void BouncySumsChannel::OnGameEnded() {
    if (!StopPlaying()) return;
    UpdateHighScore();
    GameEnded();
}

void BouncySumsChannel::OnGameLeft() {
    if (StopPlaying()) GameLeft();
}

void BouncySumsChannel::UpdateHighScore() {
    if (Score <= static_cast<float>(HighScore)) return;
    HighScore = static_cast<int>(Score);
    preferences->Set(BouncySumsGameModel::HighScoreKey, HighScore);
}

// ---- a question ----

// When the time is up, the sum that has been asked may still be answered.
void BouncySumsChannel::OnBeat(const BeatInfo& beat) {
    ++CurrentBeat;
    keysRest = false;
    currenBPM = beat.Bpm;
    Beat(beat);
    if (PercentageCompleted() >= 1 && CurrentBeat > LastBeatToAnswer()) OnGameEnded();
}

void BouncySumsChannel::OnReadyForQuestion() {
    currentQuestion = questionGenerator.GetQuestion();
    if (!currentQuestion) return OnGameEnded();
    currentQuestion->Reset();
    CurrentBeat = 0;
    ShowQuestion(*currentQuestion);
}

void BouncySumsChannel::OnAnsweringModeEnabled(bool on) {
    answeringMode = on;
    AnsweringModeEnabled(on);
}

void BouncySumsChannel::OnSlowDown(bool on) {
    slowDown = on;
    SlowDownChange(on);
}

// ---- its answer ----

void BouncySumsChannel::OnWrongNumberPressed(int digit) {
    keysRest = true;
    questionGenerator.AnsweredIncorrect(currentQuestion);
    WrongNumberPressed(digit);
}

void BouncySumsChannel::OnQuestionAnswered(Question& question) {
    ++AnsweredCount;
    if (EarnsSpeedUp(question)) question.SpeedChange = ESpeedChange::SpeedUp;
    Score += question.score * multiplier;
    slowDown ? questionGenerator.AnsweredIncorrect(question) : questionGenerator.AnsweredCorrect();
    Record(question);
    QuestionAnswered(question);
    if (PercentageCompleted() >= 1) OnGameEnded();
}

// The faster the game, the more fast answers it takes. Every third one of a streak does it, too.
bool BouncySumsChannel::EarnsSpeedUp(const Question& question) {
    const int answeredFastBeat = 2 * beatsPerBar + 2;
    const bool isFast = question.Answered && !slowDown && CurrentBeat < answeredFastBeat;
    speedupStreak = isFast ? speedupStreak + 1 : 0;
    const bool endsRunOfThree = !isFast && Streak > 0 && Streak % 3 == 0;
    if (!endsRunOfThree && speedupStreak < std::lrint(currenBPM / 50 - 1)) return false;
    speedupStreak = 0;
    return true;
}

void BouncySumsChannel::Record(const Question& question) {
    const double seconds = clock->real - std::exchange(lastTimeAnswered, clock->real);
    Answers.push_back({.answer_time_in_ms = static_cast<int>(std::lrint(seconds * 1000)),
                       .is_correct = question.Answered && !question.MadeMistake && CurrentBeat < LastBeatToAnswer(),
                       .table = question.table,
                       .question = question.RealPrompt()});
}

}  // namespace Kelmo::BouncySums
