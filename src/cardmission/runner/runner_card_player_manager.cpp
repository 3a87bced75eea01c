#include "cardmission/runner/runner_card_player_manager.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/game_signals.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::App::CardMission {

DESCRIBE(RunnerCardPlayerManager,
    singleton(),
    inject<&T::bus, &T::screenHud, &T::modelizer, &T::dataManager>(),
    json<&T::end_card>(),
    on<&T::WhenSceneLoaded>(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory))

// It listens only during a card: missions load the runner too.
void RunnerCardPlayerManager::StartCard(const BaseCardModel& card) {
    level_index = card.level_index;
    continueTapped = endSuccess = hasResult = false;
    coinsCollected = 0;
    end_card = nullptr;
    bus->Register(*this);
    bus->Publish(SignalsThreeWayQ::cmd_Play_Game, level_index);

    const auto request = Make<POSTRequest>(card.start);
    request->onSuccess = Guarded(*this, [this](Json& reply) { modelizer->Modelize(*this, reply); });
    request->onAbort = [bus = bus] { bus->Publish(GameSignals::cmd_lane_chooser_next); };  // no run for nothing
    dataManager->POST(request);
}

// Unless the runner's bridge has heard of it first, and begun the level already.
void RunnerCardPlayerManager::WhenSceneLoaded() {
    if (!screenHud->HasRunningTransaction(SceneAdditiveSignals::txn_AdditiveLoader_Scene_Load)) return;
    bus->Publish(SignalsThreeWayQ::cmd_Activate_Scene_Parent, level_index);
    screenHud->EndTransaction({SceneAdditiveSignals::txn_AdditiveLoader_Scene_Load});
}

void RunnerCardPlayerManager::EndCard(bool levelWon) {
    if (std::exchange(hasResult, true)) return;
    bus->UnRegister(*this);
    const auto goOn = Guarded(*this, [this] {
        endSuccess = true;
        Fire();
    });
    if (!end_card) return goOn();

    const auto request = Make<POSTRequest>(end_card);
    request->postParameters = {{"coins_collected", std::to_string(coinsCollected)},
                               {"level_won", levelWon ? "True" : "False"}};
    request->onSuccess = [goOn](Json&) { goOn(); };
    request->onAbort = goOn;
    dataManager->POST(request);
}

void RunnerCardPlayerManager::Continue() {
    continueTapped = true;
    Fire();
}

void RunnerCardPlayerManager::Fire() {
    if (continueTapped && endSuccess) bus->Publish(CardMissionSignals::cmd_card_mission_runner_card_end);
}

}  // namespace Kelmo::App::CardMission
