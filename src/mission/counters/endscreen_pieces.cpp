#include "mission/counters/endscreen_pieces.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::Mission {

DESCRIBE(EndscreenPiece, property<&T::Beams, &T::beamsAnimator>())
DESCRIBE(MissionEndscreenCloudVinkManager,
    extends<EndscreenPiece>(),
    action<&T::Showbeams>(), action<&T::Hidebeams>(),
    inject<&T::imageDownloader>(CacheNames::Navigation),
    property<&T::MissionName, &T::MissionNameContainer, &T::MissionSpriteImage>(),
    action<&T::ShowCustomMessages>(), action<&T::StartNextOne>())
DESCRIBE(MissionEndscreenCoinsManager,
    extends<EndscreenPiece>(),
    action<&T::Showbeams>(), action<&T::Hidebeams>(),
    property<&T::bonusListBuilder, &T::MessageList>(),
    action<&T::Activate>(), action<&T::ShowMessage>(), action<&T::StartNextOne>())
DESCRIBE(MissionEndscreenXPManager,
    extends<EndscreenPiece>(),
    action<&T::Showbeams>(), action<&T::Hidebeams>(),
    property<&T::CurrentLevelNumber, &T::TextXPAnimated>(),
    action<&T::Activate>(), action<&T::StartNextOne>())

void EndscreenPiece::Showbeams() {
    if (Beams) Beams->SetActive(true);
}

void EndscreenPiece::Hidebeams() {
    if (beamsAnimator) beamsAnimator->Play("BeamHide");
}

// ---- the mission's name ----

void MissionEndscreenCloudVinkManager::ApplyModel(const std::string& levelTitle, const std::string& url) {
    MissionName->text = levelTitle;
    imageUrl = url;
}

void MissionEndscreenCloudVinkManager::OnEnabled() {
    imageDownloader->GetImage(imageUrl, *node, [this](const std::string&, const Ref<Sprite>& sprite) {
        if (sprite) MissionSpriteImage->sprite = sprite;
    });
}

void MissionEndscreenCloudVinkManager::StartNextOne() {
    bus->Publish(EndscreenPieceSignals::model_Show_XP, true);
    bus->Publish(EndscreenPieceSignals::cmd_CloudVink_Done);
}

// ---- its coins ----

void MissionEndscreenCoinsManager::ApplyModel_CoinsOnly(int coins) {
    node->SetActive(true);
    TextScoreAnimated().UpdateScore(0, coins);
}

void MissionEndscreenCoinsManager::ApplyModel(const Ref<MissionProgressState>& state) {
    model = state;
    BonusList = state->bonusses;
    Score = state->session->coins_sqp;
}

void MissionEndscreenCoinsManager::Activate() {
    ApplyModel_CoinsOnly(Score);
    InstantiateCustomMessages();
}

void MissionEndscreenCoinsManager::InstantiateCustomMessages() {
    bonusListBuilder->Ensure(BonusList.size());
    SafeKill(updateScoreTween);
    updateScoreTween = Animate().Wait(0.75f);
    int total = Score;
    for (std::size_t i = 0; i < BonusList.size(); total += BonusList[i++]->coins) {
        const int coins = BonusList[i]->coins;
        const Ref<RichMessageScript> message = bonusListBuilder->Resolve<RichMessageScript>(i);
        message->ApplyModel(coins);
        updateScoreTween->Call([message] { message->RunAnimation(); }).Wait(0.6f).Call([=, this] {
            TextScoreAnimated().UpdateScore(total, total + coins);
            message->ApplyModel(0);
            model->AddBonusCoinsAtIndex(i);
            bus->Publish(MissionSignals::cmd_mission_progress_updated, model);
        });
    }
}

void MissionEndscreenCoinsManager::ShowMessage() {
    if (msg_index >= std::min(MessageList.size(), BonusList.size())) return;
    MessageList[msg_index]->SetActive(true);
    TextScoreAnimated().UpdateScore(Score, Score + BonusList[msg_index++]->coins);
}

void MissionEndscreenCoinsManager::StartNextOne() {
    bus->Publish(EndscreenPieceSignals::model_Show_NextMission, true);
    bus->Publish(EndscreenPieceSignals::cmd_Coins_Done);
}

// No bonus is lost to a child who leaves early.
void MissionEndscreenCoinsManager::OnDisabled() { SafeKill(updateScoreTween, true); }

// ---- its experience ----

void MissionEndscreenXPManager::ApplyModel(const Ref<MissionProgressState>& state) {
    session_points = state->session->points;
    CurrentLevelNumber->text = state->formatted_xp_level();
}

void MissionEndscreenXPManager::Activate() {
    node->SetActive(true);
    TextXPAnimated->UpdateScore(0, session_points);
}

}  // namespace Kelmo::App::Mission
