// Loads a board: the mission, its cards, and the bosses that these show. The spinner turns until all of it is there.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/models/card_mission_model.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::CardMission {

class CardMissionManager : public Object {
    DESCRIBED
public:
    using OnReady = std::function<void(const Ref<CardMissionModel>&)>;

    void GET(const std::string& href, OnReady);
    void GET(const Ref<CardMissionModel>& partialModel, OnReady);  // only what it links to
    void Sync(OnReady);                                            // from what replies have brought along, if they have
    void OnboardingEnd(const OnboardingMessages& steps, OnReady);  // with their sounds

    bool IsLoading() const { return screenHud->HasRunningTransaction(transaction); }

private:
    using Cards = std::vector<Ref<BaseCardModel>>;

    void Aim(const std::string& href);
    void Begin(std::string key);
    void LoadMission(OnReady);
    void LoadCards(const Ref<CardMissionModel>&, OnReady);
    void LoadBosses(const Cards&, OnReady);

    SmartLogger& logger = SmartLogger::GetLogger<CardMissionManager>();
    Ref<IDataManager> dataManager;
    Ref<ScreenHUD> screenHud;
    Ref<IAudioDownloader> audioDownloader;
    Ref<IBossManager> bossManager;

    Ref<GETRequest> cardMissionRequest;  // null for a mission that was handed over
    Ref<CardMissionModel> model;
    std::string transaction;
};

}  // namespace Kelmo::App::CardMission
