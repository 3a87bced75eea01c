/*
 * Shows the standing of a battle from an injected progress model and reports a loss once the bar
 * has shown it. ApplyModel sets the scene and lets the figures slide in, QuestionAnswered moves
 * the bar to the model's new progress, and ticks move it in between. WhenLost only leaves a mark,
 * which is read when the bar's animation ends, so it has to arrive before that.
 */
#include "cardmission/headers/boss_battle_header.h"
#include "cardmission/bosses/boss_view.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossBattleHeader,
    inject<&T::model, &T::bossManager>(),
    child<&T::progressBar>(), child<&T::avatar>(), child<&T::avatarIcon>(), child<&T::boss>(),
    on<&T::ApplyModel>(CardMissionSignals::cmd_card_mission_boss_card_started),
    on<&T::QuestionAnswered>(CardMissionSignals::cmd_card_mission_boss_card_answered),
    on<&T::WhenLost>(CardMissionSignals::cmd_card_mission_boss_card_lost_progressBar),
    on<&T::Exit>(CardMissionSignals::cmd_card_mission_boss_card_exit))

// Both hang on the edge of the bar, and wait as far beyond it as they will stand within.
void BossBattleHeader::AfterAwake() {
    bossManager->AddReference();
    // Saved before anything is moved, since ComeIn brings all three back to these places.
    avatarPlace = avatarIcon->position;
    bossPlace = boss->node->position;
    headerPlace = node->position;
    avatarIcon->position.x = -avatarPlace.x;
    boss->node->position.x = -bossPlace.x;
    node->position = {0, 170};
}

void BossBattleHeader::OnEnabled() {
    model->header = Ref<Component>(*this);
    model->Tick.Add(*this, [this] { OnTick(); });
    // OnDisabled has killed the animation whose end reports the loss, so the answer is played
    // again.
    if (isLost) ExecuteInNextFrame([this] { QuestionAnswered(); });  // covered before the bar had told of it
}

void BossBattleHeader::OnDisabled() {
    SafeKill(entrance);
    SafeKill(animation);
    model->Tick.Remove(*this);
}

void BossBattleHeader::OnDestroyed() {
    if (model) model->Reset();
    if (bossManager) bossManager->RemoveReference();
}

void BossBattleHeader::ApplyModel(const Ref<BossBattleHeaderModel>& started) {
    headerModel = started;
    isLost = false;
    progressBar->SetPercentage(model->Progress());
    // Without a boss, the defaults of BossModel supply scale and height. ComeIn animates only x,
    // so the height set here lasts through the entrance.
    const Ref<BossModel> monster = started->boss ? started->boss : Make<BossModel>();
    boss->node->position = {-bossPlace.x, bossPlace.y + monster->header_y};
    boss->node->scale = Evenly(monster->header_scale);
    ComeIn();
    avatar->ApplyModel(started->avatar_url);
    bossManager->ApplySkeletonAsset(*boss, monster);
    ActThenIdle(*boss, EBossAnimation::Taunt);
}

void BossBattleHeader::ComeIn() {
    SafeKill(entrance);
    // The header takes 0.3 seconds, the avatar starts at 0.6 and the boss at 1.1.
    entrance = Animate()
        .Append(To<&Node::position>(*node, headerPlace, 0.3f, ease::OutQuart))
        .Wait(0.3f)
        .Append(To<&Node::position, &Vec2::x>(*avatarIcon, avatarPlace.x, 0.75f, ease::OutExpo))
        .Join(To<&Node::position, &Vec2::x>(*boss->node, bossPlace.x, 0.75f, ease::OutExpo).Delay(0.5f));
}

void BossBattleHeader::QuestionAnswered() {
    SafeKill(entrance, true);
    SafeKill(animation);
    if (!progressBar || !model)
        return logger->Error("Boss battle header wrong state - progressBar: \"{0}\", model: \"{1}\"",
                             progressBar ? progressBar->Class().name : "", model ? model->Class().name : "");
    // The bar still shows the old share: if it is to fall from 0.6 to 0.5, the child has lost
    // ground and the boss is happy. No change counts as sad.
    ActThenIdle(*boss, progressBar->Percentage() > model->Progress() ? EBossAnimation::Happy : EBossAnimation::Sad);
    animation = progressBar->AnimateValue(model->Progress()).WhenDone([this] {
        // Read at the end, so a loss that is reported while the bar slides still counts.
        // quizCardSessionModel is set along with it and is not touched otherwise.
        if (!isLost) return;
        bus->Publish(CardMissionSignals::cmd_card_mission_boss_card_lost, quizCardSessionModel->currentCardModel);
    });
}

void BossBattleHeader::WhenLost(const Ref<QuizCardSessionModel>& session) {
    quizCardSessionModel = session;
    isLost = true;
}

void BossBattleHeader::OnTick() {
    // An answer's animation owns the bar while it plays; a tick that wrote to it as well would
    // make it jump.
    if (!IsPlayingCheck(animation)) progressBar->SetPercentage(model->Progress());
    bus->Publish(AudioSignals::cmd_Sfx_Play, AudioCardMission::BossBattleTick);
}

void BossBattleHeader::Exit() { bus->Publish(ScreenStackSignals::cmd_BackTo, CardMissionModel::Type); }

}  // namespace Kelmo::App::CardMission
