// The three-lane runner as a reward within a mission: whether it may be played, and what comes of it.
#pragma once

#include "mission/minigames/mini_game_signals.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::Mission {

struct CollectDataPackage {  // of one run
    int percentageCompleted = 0, coinsCollected = 0;
};

class RunnerManager : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    RunnerManager(Ref<IDataManager>, Ref<Bus>, Ref<ScreenHUD>);

    static DataSpec ProvideSpec() { return DataSpec("Runner"); }

    void Play();
    void PostLaneChooserLevelCompleted(bool isWin);
    void CopyState();  // when a question is shown: what holds until the next one

    void BeginQuiz() { WrongAnswersQuiz = WrongAnswersQuizRow = 0; }
    void CountAnswer(bool isCorrect, bool isNoFeedback);

    bool CanPlayRunner = false;
    int RunnerLevel = 0;
    int WrongAnswersQuiz = 0, WrongAnswersQuizRow = 0;  // in a row
    bool AnsweredWrong = false;
    bool IsLoaded = false;  // the game is in memory

    // From the server.
    int level_index = -1;
    bool skip_allowed = false, collect_stats = false, can_play_runner = false, skipped = false;
    Ref<ApiAction> level_completed;

private:
    void OnModelized(const Json&) override { earned_coins = isRunning ? earned_coins : 0; }  // it may come late
    void CollectCoins() { ++earned_coins; }
    void OnSceneLoadedInMemory(const std::string& sceneName);
    void OnRunLeft();
    void CollectPlayerData(const CollectDataPackage&);

    SmartLogger& logger = SmartLogger::GetLogger<RunnerManager>();
    const Ref<IDataManager> dataManager;
    const Ref<Bus> bus;
    const Ref<ScreenHUD> hud;
    bool isRunning = false;
    int earned_coins = 0;  // in this run
};

}  // namespace Kelmo::App::Mission
