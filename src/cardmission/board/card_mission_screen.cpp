/*
 * Builds the board from a mission and runs its entrance. ApplyModel either lays all cards anew and
 * lets AnimateIn bring in cards, bar and top, or, when the model says that a card has to be
 * exchanged, passes straight on to CardAnimateOut. Two lists hold the cards: one keeps a null
 * where a card has left for good, the other has just those that still take up room and gives their
 * places for scrolling. The main steps share one sequence, and AnimateIn and CardAnimateOut
 * complete whatever still runs there before they start their own.
 */
#include "cardmission/board/card_mission_screen.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardFan, json<&T::distance, &T::scale, &T::drop, &T::lean>())
DESCRIBE(CardMissionScreen,
    applies<&T::ApplyModel>(),
    inject<&T::skinSet>(),
    child<&T::table>(), child<&T::header>("Header"), child<&T::bossBar>("BossBar"),
    child<&T::topContainer>(), child<&T::crown>("Points"), child<&T::crownPopup>("CrownPopup"),
    child<&T::scroll>(), child<&T::snapper>("scroll"), child<&T::scrollAnimator>("scroll"), child<&T::cardBuilder>(),
    child<&T::flyingRewardManager>(), child<&T::snot>(), child<&T::snotBackground>(),
    property<&T::cardAnimator>(),
    on<&T::ShowSnot>(CardMissionSignals::cmd_card_mission_effects_snot_show))

void CardFan::Animate(float, Node& parent, LayoutGroup*, Node& child) const {
    // Measured in the space of the row's parent, which does not scroll along: 0 is its origin, and
    // 1 or -1 is one distance to the right or left.
    const float away = (parent.Parent()->ToStage().Inverse() * child.StagePosition()).x / distance;
    child.scale = Evenly(Between(1.0f, scale, std::min(std::abs(away), 1.0f)));
    // The views are moved, not the slot, so the pose does not change the position it is computed
    // from. Unlike the scale, drop and lean go on beyond one distance: at 2, the drop is four
    // times as large and the lean twice.
    for (const Ref<Node>& view : child.Children()) {
        view->position.y = -drop * away * away;
        view->rotation.z = -lean * away;
    }
}

void CardMissionScreen::AfterAwake() {
    pointsLabel = crown->TxtCoins();
    crown->node->Get<IButton>()->onClick.Add(*this, [this] { ShowCrownPopup(); });
}

void CardMissionScreen::OnEnabled() {
    // OnDisabled kills the effect midway without finishing it, so either node may still be active
    // from the last time.
    snot->SetActive(false);
    snotBackground->SetActive(false);
}

void CardMissionScreen::OnDisabled() {
    SafeKill(snotCallback);
    // Unless the flag is set again, the next ApplyModel then lays the whole board instead of
    // animating a single card.
    if (model) model->animateNewCard = false;
}

void CardMissionScreen::OnDestroyed() { bus->Publish(NotificationSignals::cmd_Resume); }

// One card at a time, and in sight: a reel that stopped behind another card's questions would end those.
void CardMissionScreen::OnUpdate(float) {
    const auto playing = std::ranges::find_if(cardsOnBoard, &CardProxy::isBeingPlayed);
    const Ref<CardProxy> card = playing == cardsOnBoard.end() ? nullptr : *playing;
    cardBuilder->node->Get<CanvasGroup>()->blocksTouches = !card;
    // The exchange makes this happen once, when another card comes into play, and not on every
    // frame. When play ends, the card is null and nothing scrolls.
    if (std::exchange(cardInPlay, card) != card && card && !IsWhollySeen(*card)) snapper->SnapToIndex(PlaceOf(card));
}

// Wide screens have room for all.
bool CardMissionScreen::IsWhollySeen(const CardProxy& card) const {
    const Rect slot = card.node->Bounds(), screen = node->Bounds();
    return slot.min.x >= screen.min.x && slot.max.x <= screen.max.x;
}

int CardMissionScreen::PlaceOf(const Ref<CardProxy>& card) const {
    // Counts only what is on the board: if the second of three cards has left, the third is at
    // place 1. For a card that is not there the result is the size of the list, so callers must
    // pass one that is.
    return static_cast<int>(std::ranges::find(cardsOnBoard, card) - cardsOnBoard.begin());
}

// ---- The whole board

void CardMissionScreen::ApplyModel(const Ref<CardMissionModel>& mission) {
    // The order matters. Coins that arrive now run their callbacks, which may start a new sequence
    // in animate, and the next line completes that one too, all before the model changes.
    flyingRewardManager->StopAllAnimations();
    SafeKill(animate, true);
    model = mission;
    // Taking the flag back makes sure that a card is exchanged once. If its proxy no longer
    // exists, the whole board is laid instead.
    if (std::exchange(model->animateNewCard, false) && model->cardProxy.Get())
        return CardAnimateOut(model->cardProxy.Lock(), model->newCardModel);

    skin = skinSet->NameToSkin(model->skin_code);
    table->Paint(*skin);
    header->ApplyModel({.title = model->title, .rightButtonType = HeaderModel::CLOSE});
    pointsLabel->text = model->adaptive_score;
    LayCards();

    // The bar gets a copy of its own, because OnCoinArrives counts it up coin by coin: with 5
    // earned and 3 flying, it shows 6, 7 and 8 as they land.
    const BossBarModel& progress = *model->boss_progress;
    bossProgressModel->skin_code = model->skin_code;
    bossProgressModel->boss_id_name = progress.boss_id_name;
    bossProgressModel->target_bonus_coins = progress.target_bonus_coins;
    bossProgressModel->earned_bonus_coins = progress.earned_bonus_coins;
    bossProgressModel->instant = true;
    bossBar->ApplyModel(bossProgressModel);

    AnimateIn();
    bus->Publish(MissionSignals::cmd_adaptive_loaded);
}

void CardMissionScreen::LayCards() {
    cardBuilder->Ensure(model->cards.size());
    cards.clear();
    // bossCardProxy may keep an old value, since it is read only while bossCard is set.
    bossCard = nullptr;
    for (const Ref<BaseCardModel>& card : model->cards) {
        // The size is read before the list grows, so it is the index of the new card: 0 for the
        // first.
        const Ref<CardProxy> proxy = cards.emplace_back(cardBuilder->Resolve<CardProxy>(cards.size()));
        card->skin_code = model->skin_code;
        proxy->ApplyModel(card);
        proxy->currentCard->SetVisible(false);
        proxy->currentCard->SetInputEnable(false);
        if (!card->IsBoss()) continue;
        bossCard = proxy->currentCard.As<BossCard>();
        bossCardProxy = proxy;
    }
    cardsOnBoard = cards;
    scrollAnimator->SetEnabled(cards.size() > 1);
}

// With an odd number, 0.5 is exactly a card: the third of five is at 2/4. With an even number no
// card is there, so the row starts at the first.
void CardMissionScreen::CenterCards() { scroll->SetHorizontalNormalizedPosition(cards.size() % 2 == 1 ? 0.5f : 0); }

void CardMissionScreen::ScrollTo(int cardIndex) {
    // A single card would mean a division by zero.
    if (cards.size() > 1) scroll->SetHorizontalNormalizedPosition(float(cardIndex) / (cards.size() - 1));
}

void CardMissionScreen::AnimateIn() {
    // Completing an earlier entrance also puts the bar back at its place, which is read from its
    // position below.
    SafeKill(animate, true);
    CenterCards();
    scroll->scrollingEnabled = false;
    topContainer->alpha = 0;
    topContainer->node->scale = Evenly(0.4f);
    Node& bar = *bossBar->node;
    const float barPlace = std::exchange(bar.position, {0, -400}).y;

    animate = Animate()
        .Wait(0.5f)
        .Call([this] { DealCards(); })
        .Wait(0.2f)
        .Append(To<&Node::position, &Vec2::y>(bar, barPlace, cardAnimator->transitionInTime,
                                              cardAnimator->animationInCurve))
        .Wait(0.25f)
        .Call([this] { topContainer->alpha = 1; })
        .Append(To<&Node::scale>(*topContainer->node, Evenly(1), 0.5f, ease::OutElastic))
        .Call([this] { scroll->scrollingEnabled = true; });
}

void CardMissionScreen::DealCards() {
    CenterCards();  // the row has found its width meanwhile
    scrollAnimator->UpdateChildren();
    for (std::size_t i = 0; i < cards.size(); ++i) {
        if (!cards[i]) continue;
        // The third card starts 0.3 seconds after the first, but all take input from now on.
        cards[i]->currentCard->AnimateIn().Delay(i * 0.15f);
        cards[i]->currentCard->SetInputEnable(true);
    }
}

// ---- Asides

void CardMissionScreen::ShowSnot(Vec3 position) {
    // A second call starts over from the beginning, so all that the first has moved, scaled or
    // shown is set back here.
    SafeKill(snotCallback);
    snotBackground->SetActive(false);
    snotBackground->position = {};
    snot->scale = Evenly(1);
    snot->SetStagePosition(position);
    snot->SetActive(true);
    snotCallback = Animate()
        .Append(To<&Node::scale>(*snot, Evenly(40), 1, ease::OutQuart))
        .Call([this] {
            snot->SetActive(false);
            snotBackground->rotation = {};
            snotBackground->SetActive(true);
        })
        .Append(To<&Node::StagePosition, &Node::SetStagePosition>(*snotBackground, {0, -40 * worldUnit, 0}, 4))
        .Call([this] { snotBackground->SetActive(false); });
}

void CardMissionScreen::ShowCrownPopup() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, AudioCardMission::Plop);
    crownPopup->ApplyModel({.value = model->adaptive_score,
                            .max_value = model->adaptive_score_target,
                            .backgroundColor = skin->track,
                            .pointDirection = Direction::Up});
}

}  // namespace Kelmo::App::CardMission
