// A level of the runner that is played as a card. It is over when the server has its result and the child goes on.
#pragma once

#include "cardmission/models/card_models.h"
#include "core/modelizer.h"
#include "net/data/data_manager.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::CardMission {

class RunnerCardPlayerManager : public Object {
    DESCRIBED
public:
    void StartCard(const BaseCardModel&);
    void CollectCoin() { ++coinsCollected; }
    void EndCard(bool levelWon);  // only the first result of a run counts
    bool HasResult() const { return hasResult; }
    void Continue();
    void Fire();  // ends the card if both have happened

    int level_index = 0;
    int coinsCollected = 0;
    bool continueTapped = false;

private:
    void WhenSceneLoaded();

    Ref<Bus> bus;
    Ref<ScreenHUD> screenHud;
    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;

    Ref<ApiAction> end_card;
    bool hasResult = false;
    bool endSuccess = false;  // the server has answered, or the child has given up waiting
};

}  // namespace Kelmo::App::CardMission
