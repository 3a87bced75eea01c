// One turn of a splash battle: each question comes when the last one's balloon has landed, its reply is there and its
// own files are.
#pragma once

#include "battle/splash/data/splash_battle_api.h"
#include "core/behaviour_v2.h"
#include "mission/player/next_trigger.h"

namespace Kelmo::App::SplashBattle {

class SplashBattleMissionPlayerManager : public BehaviourV2 {
    DESCRIBED
public:
    void StartSplashBattle();
    void AnswerQuestion(const Ref<Mission::AnswerActionParameters>&);
    void NextQuestion();
    void ShowEnd();
    void ResetState();
    bool IsPlaying() const { return !sessionEnded; }

private:
    void OnFirstQuestionReady();
    void RenderCurrentQuestion();
    void WhenShown(Mission::MissionContext&, std::function<void()> step);
    void OnAnswerAPIResponse(const AnswerOutcome&);
    void OnNextQuestion();
    void GiveUp();

    Ref<ScreenHUD> screenHUD;
    Ref<Mission::MissionPlaylist> playlist;
    Ref<SplashBattleState> state;
    Ref<SplashBattleAPI> api;
    Ref<SplashBattleProgressManager> progress;

    std::string questionId;  // that is on screen
    bool sessionEnded = true;
    Ref<Mission::NextTrigger> nextTrigger;
    std::chrono::milliseconds questionStartTime{};
};

}  // namespace Kelmo::App::SplashBattle
