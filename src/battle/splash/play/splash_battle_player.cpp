#include "battle/splash/play/splash_battle_player.h"

#include "battle/splash/data/battle_notices.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::SplashBattle {

using namespace BattleSignals;

DESCRIBE(SplashBattleMissionPlayer,
    inject<&T::battleState, &T::babel>(),
    property<&T::manager>(),
    child<&T::missionHeader>(), child<&T::workflow>("screenWorkflow"), child<&T::answerResult>("answerResultAnimation"),
    child<&T::infoPanel>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::WhenReady>(MissionSignals::PLAYLIST_READY),
    on<&T::WhenHomeAnswered>(cmd_Home_Answered),
    on<&T::WhenAwayAnswered>(cmd_Away_Answered),
    on<&T::WhenWinnerUpdated>(WINNER_UPDATED),
    on<&T::ThrowBalloon>(MissionSignals::cmd_mission_playlist_splash_battle_baloon_throw),
    on<&T::WhenBalloonLanded>(cmd_Baloon_Animation_End),
    on<&T::Close>(cmd_Halftime_Exit, cmd_BattleExpired_Screen_Ok, "cmd://splash-battle-header/close",
                  MissionSignals::cmd_mission_aborted))
DESCRIBE(BattleLoadingScript, inject<&T::babel>())

void SplashBattleMissionPlayer::ApplyModel(const Ref<SplashBattleMissionPlayerModel>&) {
    workflow->SetCoinTravelAnimation(false);
    workflow->SetAudioFeedback(true);
    if (replay) replay->Stop();
    isCounting = false;
    bus->Publish(HomeSignals::cmd_flush);
    missionHeader->ApplyModel_Avatar(*battleState);
    if (!battleState->battle->IsCompleted()) return manager->StartSplashBattle();

    infoPanel->SetActive(false);
    replay = Start(ReplayResults());
    manager->ShowEnd();
}

// Another screen has covered the battle while its points were counted: they are counted again.
void SplashBattleMissionPlayer::OnEnabled() {
    if (!isCounting) return;
    missionHeader->ApplyModel_Avatar(*battleState);
    replay = Start(ReplayResults());
}

Routine SplashBattleMissionPlayer::ReplayResults() {
    isCounting = true;
    bus->Publish(NotificationSignals::cmd_Pause);
    for (int i = 0; i < std::ssize(battleState->your_answer_stats->quiz_results); ++i) {
        co_await Seconds(0.7f);
        bus->Publish(cmd_Mock_MeAndGhost, i);
    }
    isCounting = false;
    WhenWinnerUpdated();
}

void SplashBattleMissionPlayer::OnAppResume() {
    if (!manager->IsPlaying() || battleState->expires_at > Now()) return;
    manager->ResetState();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, TurnHasExpired(*babel, cmd_BattleExpired_Screen_Ok));
}

// With whatever lies above it.
void SplashBattleMissionPlayer::Close() {
    bus->Publish(ScreenStackSignals::cmd_BackTo, SplashBattleMissionPlayerModel::Type);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void SplashBattleMissionPlayer::OnDestroyed() {
    if (manager) manager->ResetState();
    bus->Publish(NotificationSignals::cmd_Resume);
}

}  // namespace Kelmo::App::SplashBattle
