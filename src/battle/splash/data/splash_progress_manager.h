// What an answer is worth, and the opponent's answer to the same question, which is shown beside it.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "mission/playlist/score_calculators.h"

namespace Kelmo::App::SplashBattle {

class SplashBattleProgressManager : public Object {
    DESCRIBED
public:
    SplashBattleProgressManager(Ref<Bus>, Ref<SplashBattleState>);

    void ShowCompletedProgress();  // of an earlier visit
    void MockAnsweringScenarioMeAndGhost(int question);
    void ShowQuestion(const Json& question);
    void Answered(SplashBattleAnswerActionParameters&);
    void ShowAnswer();  // the last one

private:
    SmartLogger& logger = SmartLogger::GetLogger<SplashBattleProgressManager>();
    const Ref<Bus> bus;
    const Ref<SplashBattleState> state;

    Ref<Mission::FixedCalculator> coins_calculator = Make<Mission::FixedCalculator>();
    Ref<Mission::TimeBasedCalculator> points_calculator = Make<Mission::TimeBasedCalculator>();
    int maxAnswerTimeInMs = 0;
};

}  // namespace Kelmo::App::SplashBattle
