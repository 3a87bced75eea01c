#include "mission/minigames/runner_manager.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/game_signals.h"
#include "mission/minigames/runner_records.h"

namespace Kelmo::App::Mission {

DESCRIBE(RunnerManager,
    singleton(),
    constructor<T, Ref<IDataManager>, Ref<Bus>, Ref<ScreenHUD>>(),
    tells<&T::ProvideSpec>(),
    json<&T::level_index, &T::skip_allowed, &T::collect_stats, &T::can_play_runner, &T::level_completed, &T::skipped>(),
    on<&T::CollectCoins>(SignalsThreeWayQ::cmd_Coin_Collected),
    on<&T::OnSceneLoadedInMemory>(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory),
    on<&T::OnRunLeft>(SignalsThreeWayQ::cmd_Disable_Game),
    on<&T::CollectPlayerData>(SignalsThreeWayQ::cmd_Collect_Data_Params))

static constexpr const char* runnerLoading = "txn://3wayq/scene-loading";

RunnerManager::RunnerManager(Ref<IDataManager> dataManager, Ref<Bus> bus, Ref<ScreenHUD> hud)
    : dataManager(std::move(dataManager)), bus(std::move(bus)), hud(std::move(hud)) {
    this->bus->Register(*this);
}

void RunnerManager::CopyState() {
    CanPlayRunner = can_play_runner;
    RunnerLevel = std::max(level_index, 0);
}

void RunnerManager::CountAnswer(bool isCorrect, bool isNoFeedback) {
    AnsweredWrong = !isCorrect && !isNoFeedback;
    WrongAnswersQuiz += AnsweredWrong;
    WrongAnswersQuizRow = AnsweredWrong ? WrongAnswersQuizRow + 1 : 0;
}

void RunnerManager::Play() {
    if (!IsLoaded) {
        const auto goOn = [bus = bus] { bus->Publish(GameSignals::cmd_lane_chooser_next); };
        hud->BeginTransaction(runnerLoading, true).OnAbort(goOn);  // without the game
        return bus->Publish(GameSignals::cmd_lane_chooser_load);
    }
    isRunning = true;
    earned_coins = 0;
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    bus->Publish(GameSignals::cmd_lane_chooser_question_proxy_show);
    bus->DelayedPublish(GameSignals::cmd_mission_header_minigame_show, false);
}

void RunnerManager::OnSceneLoadedInMemory(const std::string& sceneName) {
    if (sceneName != "RunnerGame") return;
    IsLoaded = true;
    if (!hud->HasRunningTransaction(runnerLoading)) return;
    hud->EndTransaction({runnerLoading});
    Play();
}

void RunnerManager::CollectPlayerData(const CollectDataPackage& run) {
    if (!collect_stats) return;
    logger.Info("ThreeWayQ Level End, level={0}, percCompletion={1}", RunnerLevel, run.percentageCompleted);
    const ThreeWayQLogInGameStatsModel stats(RunnerLevel, run.coinsCollected, run.percentageCompleted);
    bus->Publish(AnalyticsSignals::cmd_LogEvent, stats.AsDictionary());
}

// The header has counted the coins of a run that the child breaks off, so the server has to hear of them.
void RunnerManager::OnRunLeft() {
    if (std::exchange(isRunning, false) && earned_coins > 0) PostLaneChooserLevelCompleted(false);
}

void RunnerManager::PostLaneChooserLevelCompleted(bool isWin) {
    can_play_runner = false;  // once for each time that the server offers it
    const auto request = Make<POSTRequest>(level_completed);
    request->postParameters = {{"level_index", std::to_string(RunnerLevel)},
                               {"level_won", std::string(TextOf(isWin))},
                               {"earned_coins", std::to_string(std::exchange(earned_coins, 0))}};
    dataManager->POST(request, [bus = bus](const Json&, bool) {
        bus->Publish(SignalsThreeWayQ::cmd_EndOfLevel_Level_Ended_Posted);
    });
}

}  // namespace Kelmo::App::Mission
