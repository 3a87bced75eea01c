// The state of a game of bouncy sums and its rules. All parts of the game share it, and hear of each other through it.
#pragma once

#include "engine/database/preferences.h"
#include "engine/drawing/color.h"
#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "engine/time/clock.h"
#include "minigames/bouncy/rules/question_generator.h"
#include "minigames/trainer/answer_batch.h"

namespace Kelmo::BouncySums {

struct BeatInfo {
    float BeatTime() const { return 60 / Bpm; }

    int BeatCount = 0;  // since the start of the game
    float Bpm = BouncySumsGameModel::Bpm;
    float late = 0;  // seconds between the beat and the frame that tells of it
};

class BouncySumsChannel : public Asset {
    DESCRIBED
public:
    using Question = BouncySumsQuestion;
    static constexpr int MaxBars = 3;  // of a question, until the slow-down

    void Connect(const Clock&, const Ref<Preferences>&);  // before any game
    void ClearEvents();

    void OnStartGame(const Ref<BouncySumsGameModel>&);
    void OnGameEnded();  // these two do nothing unless a game is being played
    void OnGameLeft();

    void OnBeat(const BeatInfo&);
    void OnReadyForQuestion();
    void OnAnsweringModeEnabled(bool);
    void OnSlowDown(bool);

    void OnQuestionUpdated(const Question& question) { QuestionUpdated(question); }
    void OnWrongNumberPressed(int digit);
    void OnQuestionAnswered(Question&);

    const Ref<BouncySumsGameModel>& GameModel() const { return model; }
    const Ref<Question>& CurrentQuestion() const { return currentQuestion; }
    std::string NumberListText() const { return model->TrainedNumbersComma(); }
    int Points() const;  // as the child sees its score: a single easy sum is worth one, too
    float PercentageCompleted() const;
    float BPM() const { return currenBPM; }
    bool IsAnswering() const { return answeringMode && !keysRest; }
    bool IsSlowedDown() const { return slowDown; }

    bool IsGamePlaying = false;
    int Streak = 0;       // answers in a row without a wrong digit or a slow-down
    int CurrentBeat = 0;  // since the question was shown
    int AnsweredCount = 0;
    float Score = 0;
    int HighScore = 0;
    std::vector<AnswerModel> Answers;
    std::string speedupMessage;
    std::vector<std::string> motivationalMessages;
    int beatsPerBar = 4, beatsBeforeShowingAnswer = 4;
    Color textColor;  // of the sum

    Event<const BouncySumsGameModel&> StartGame;
    Event<> GameEnded;  // its time is up
    Event<> GameLeft;   // before that
    Event<const Question&> ShowQuestion, QuestionAnswered, QuestionUpdated;
    Event<int> WrongNumberPressed;
    Event<const BeatInfo&> Beat;
    Event<bool> AnsweringModeEnabled, SlowDownChange;

private:
    void ChooseMessages();
    bool StopPlaying();  // false when it has stopped before
    bool EarnsSpeedUp(const Question&);
    void Record(const Question&);
    void UpdateHighScore();
    int LastBeatToAnswer() const { return beatsBeforeShowingAnswer + MaxBars * beatsPerBar; }

    const Clock* clock = nullptr;
    Ref<Preferences> preferences;
    Ref<BouncySumsGameModel> model;
    MultiplicationQuestionGenerator questionGenerator;
    Ref<Question> currentQuestion;
    bool answeringMode = false, slowDown = false;
    bool keysRest = false;  // from a wrong digit until the next beat, so that trying them all is no way to win
    double timeStarted = 0, lastTimeAnswered = 0;  // real time
    float multiplier = 1;
    float currenBPM = 0;
    int speedupStreak = 0;  // fast answers in a row
};

}  // namespace Kelmo::BouncySums
