#include "mission/minigames/climber_manager.h"
#include "core/signals/game_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(ClimberManager,
    singleton(),
    constructor<T, Ref<IDataManager>, Ref<Bus>, Ref<ScreenHUD>, Ref<QuizSessionManager>>(),
    tells<&T::ProvideSpec>(),
    json<&T::level_index, &T::level_height, &T::level_completed>(),
    json<&T::level_index>("level"),
    on<&T::IncreaseLevel>(ClimberSignals::cmd_NextLevel),
    on<&T::OnSceneLoadedInMemory>(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory),
    on<&T::OnSceneClose>(ClimberSignals::cmd_Close),
    on<&T::OnClimbEnded>(ClimberSignals::cmd_Game_Finished))

static constexpr const char* climberLoading = "txn://climber/scene-loading";

ClimberManager::ClimberManager(Ref<IDataManager> dataManager, Ref<Bus> bus, Ref<ScreenHUD> hud,
                               Ref<QuizSessionManager> quizSessionManager)
    : dataManager(std::move(dataManager)), bus(std::move(bus)), hud(std::move(hud)),
      quizSessionManager(std::move(quizSessionManager)) {
    this->bus->Register(*this);
}

void ClimberManager::Play(bool replayable) {
    if (IsLoaded) {
        bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
        bus->Publish(GameSignals::cmd_climber_question_proxy_show);
        bus->Publish(ClimberSignals::cmd_LoadGeoRandom, level_index);
    } else {
        const auto goOn = [bus = bus] {
            bus->Publish(ClimberSignals::cmd_Close);
            bus->Publish(GameSignals::cmd_lane_chooser_next);
        };
        hud->BeginTransaction(climberLoading, true).OnAbort(goOn);  // without the game
        bus->Publish(ClimberSignals::cmd_Play, replayable);
    }
    bus->Publish(ClimberSignals::cmd_InitialCoinCount, quizSessionManager->session->coins_sqp);
}

void ClimberManager::OnSceneLoadedInMemory(const std::string& sceneName) {
    if (sceneName != "IceClimberScene") return;
    IsLoaded = true;
    if (!hud->HasRunningTransaction(climberLoading)) return;
    hud->EndTransaction({climberLoading});
    Play(false);
}

void ClimberManager::PostClimberLevelCompleted(const IClimberGame& game) {
    const auto request = Make<POSTRequest>(level_completed);
    request->postParameters = {{"level_height", std::to_string(game.Metres())},
                               {"level", std::to_string(level_index)},
                               {"coins", std::to_string(game.CoinCount())}};
    dataManager->POST(request, [bus = bus](const Json&, bool) {
        bus->Publish(ClimberSignals::cmd_Level_Ended_Posted);
    });
}

}  // namespace Kelmo::App::Mission
