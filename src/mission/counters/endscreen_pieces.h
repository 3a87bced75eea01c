// What stands in a burst of light, one after the other, at the end of a card mission: its name, its experience and its
// coins. Their animations say when things happen, and each tells when it is done.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/drawing/picture.h"
#include "mission/counters/score_counter.h"
#include "mission/session/mission_progress_state.h"
#include "net/assets/downloaders.h"

namespace Kelmo::App::Mission {

namespace EndscreenPieceSignals {
inline constexpr Command<> cmd_CloudVink_Done{"cmd://mission-endscreen/cloud-vink/done"};
inline constexpr Command<> cmd_Coins_Done{"cmd://mission-endscreen/coins/done"};
inline constexpr Command<bool> model_Show_XP{"model://current/mission-endscreen/show/xp"};
inline constexpr Command<bool> model_Show_Coin{"model://current/mission-endscreen/show/coin"};
inline constexpr Command<bool> model_Show_NextMission{"model://current/mission-endscreen/show/next-mission"};
}  // namespace EndscreenPieceSignals

class EndscreenPiece : public BehaviourV2 {
    DESCRIBED
public:
    void Showbeams();
    void Hidebeams();
    void DisableObject() { node->SetActive(false); }

private:
    Ref<Node> Beams;  // may be missing, and so:
    Ref<Animator> beamsAnimator;
};

class MissionEndscreenCloudVinkManager : public EndscreenPiece {
    DESCRIBED
public:
    void ApplyModel(const std::string& levelTitle, const std::string& imageUrl);  // before it is switched on
    void ShowCustomMessages() { MissionNameContainer->SetActive(true); }
    void StartNextOne();

private:
    void OnEnabled() override;

    Ref<IImageDownloader> imageDownloader;
    Ref<Text> MissionName;
    Ref<Node> MissionNameContainer;
    Ref<Picture> MissionSpriteImage;
    std::string imageUrl;
};

class MissionEndscreenCoinsManager : public EndscreenPiece {
    DESCRIBED
public:
    void ApplyModel_CoinsOnly(int coins);  // switches it on
    void ApplyModel(const Ref<MissionProgressState>&);
    void Activate();     // counts the coins, and then each bonus
    void ShowMessage();  // the next of the template's own
    void StartNextOne();

private:
    void OnDisabled() override;
    void InstantiateCustomMessages();
    UpdateScoreAnimatedHelper& TextScoreAnimated() const { return *node->Get<UpdateScoreAnimatedHelper>(); }

    Ref<ListBuilder> bonusListBuilder;
    std::vector<Ref<Node>> MessageList;
    int Score = 0;
    std::vector<Ref<BonusModel>> BonusList;
    std::size_t msg_index = 0;
    Ref<MissionProgressState> model;
    Ref<Sequence> updateScoreTween;
};

class MissionEndscreenXPManager : public EndscreenPiece {
    DESCRIBED
public:
    void ApplyModel(const Ref<MissionProgressState>&);
    void Activate();
    void StartNextOne() { bus->Publish(EndscreenPieceSignals::model_Show_Coin, true); }

private:
    Ref<Text> CurrentLevelNumber;
    Ref<UpdateScoreAnimatedHelper> TextXPAnimated;
    int session_points = 0;
};

}  // namespace Kelmo::App::Mission
