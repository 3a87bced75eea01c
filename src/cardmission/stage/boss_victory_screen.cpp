#include "cardmission/stage/boss_victory_screen.h"
#include "cardmission/bosses/boss_view.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/notification_signals.h"
#include "engine/animation/particle_system.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossVictoryScreen,
    applies<&T::ApplyModel>(),
    inject<&T::babel, &T::bossManager, &T::imageSet>(),
    child<&T::boss>(), child<&T::title>(), child<&T::vinkScreen>("cloudVink"), child<&T::coinsScreen>("coins"),
    child<&T::endScreen>(), child<&T::confetti>(),
    child<&T::skipButton>(), child<&T::continueButton>(), child<&T::backButton>(),
    on<&T::CloudVinkDone>(EndscreenPieceSignals::cmd_CloudVink_Done),
    on<&T::CoinsScreensDone>(EndscreenPieceSignals::cmd_Coins_Done, T::cmd_Skip))

void BossVictoryScreen::AfterAwake() {
    bossManager->AddReference();
    DisableAllScreen();
    title->text.clear();
    confetti->SetParent(*node->Find("behind"));
}

void BossVictoryScreen::OnDisabled() {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    bus->Publish(NotificationSignals::cmd_Resume);
}

void BossVictoryScreen::OnDestroyed() {
    if (bossManager) bossManager->RemoveReference();
}

void BossVictoryScreen::ApplyModel(const Ref<BossVictoryModel>& victory) {
    DisableAllScreen();
    bus->Publish(NotificationSignals::cmd_Pause);  // toasts would cover the title
    model = victory;
    if (model->boss) title->text = babel->GetText("You have beaten {0}", model->boss->title);
    bossManager->ApplySkeletonAsset(*boss, model->boss, NameOf(EBossAnimation::EntryDrop));
    QueueIfPresent(*boss, EBossAnimation::Sad, Plays::InALoop);
    confetti->Get<ParticleSystem>()->Play();
    bus->Publish(AudioSignals::cmd_Music_Play, AudioCardMission::VictoryMusic);

    skipButton->ApplyModel(ButtonFor(babel->GetText("Skip"), cmd_Skip));
    const auto goOn =
        ButtonFor(babel->GetText("Continue playing"), CardMissionSignals::cmd_card_mission_boss_card_end);
    goOn->image = (*imageSet)[ImagesEnum::Play];
    goOn->skin_code = SkinModel::SKIN_CTA_ORANGE;
    goOn->parent_skin_code = SkinModel::SKIN_UX_DEFAULT;
    continueButton->ApplyModel(goOn);
    backButton->SetCommand(CardMissionSignals::cmd_card_mission_boss_card_end);

    vinkScreen->ApplyModel(model->title, model->image_url);
    vinkScreen->node->SetActive(true);
}

void BossVictoryScreen::DisableAllScreen() {
    vinkScreen->node->SetActive(false);
    coinsScreen->node->SetActive(false);
    endScreen->SetActive(false);
}

void BossVictoryScreen::CloudVinkDone() {
    vinkScreen->node->SetActive(false);
    coinsScreen->ApplyModel_CoinsOnly(model->coin_reward);
}

void BossVictoryScreen::CoinsScreensDone() {
    skipButton->node->SetActive(false);
    DisableAllScreen();
    endScreen->SetActive(true);
    bus->Publish(AudioSignals::cmd_Music_Switch,
                 AudioSwitchModel{std::string(AudioCardMission::VictoryMusic),
                                  std::string(AudioCardMission::MenuMusic), 4});
}

}  // namespace Kelmo::App::CardMission
