// What runs down while a child thinks: its lead over a boss, or the time of a card. A rule and its header share each.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "net/request/routine_manager.h"

namespace Kelmo::App::CardMission {

class DecayingProgress : public Object {
    DESCRIBED
public:
    void QuestionShown();  // a period begins anew
    void StopDecay();
    virtual bool IsEnded() const = 0;

    int progress_loss = 1;  // with each tick
    int progress_loss_interval_ms = 0;
    int progress_percentage = 0;
    Event<> Tick;
    Weak<Component> header;  // time passes only while a child can see it

protected:
    Ref<IRoutineManager> routines;  // a subclass lists it among its own injected fields

private:
    static Routine Decay(Ref<DecayingProgress>);
    bool IsSeen() const;

    Ref<RoutineJob> timeDecay;
};

// A tug of war: the child wins at 100, the boss at 0.
class BossBattleProgressModel : public DecayingProgress {
    DESCRIBED
public:
    BossBattleProgressModel() { Reset(); }

    void Reset();
    void QuestionAnswered(bool isCorrect);
    float Progress() const { return progress_percentage / 100.0f; }
    bool AmIWinner() const { return progress_percentage >= 100; }
    bool IsEnded() const override { return progress_percentage <= 0 || AmIWinner(); }

    int correct_answer_gain = 0, wrong_answer_loss = 0;
};

// The time that is left, in ticks. It runs on between questions.
class TimedHeaderProgressModel : public DecayingProgress {
    DESCRIBED
public:
    TimedHeaderProgressModel() { Reset(); }

    void Reset();
    void SetTime(int seconds);
    void QuestionAnswered(bool isCorrect) { correct_answers += isCorrect; }
    float Progress() const { return float(progress_percentage) / std::max(progress_max, 1); }
    bool IsEnded() const override { return progress_percentage <= 0; }

    std::string skin_code;
    int coins = 0, correct_answers = 0;
    int progress_max = 1000;
};

}  // namespace Kelmo::App::CardMission
