// The board after a card has been played.
#include "cardmission/board/card_mission_screen.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

// The coins fly first; when the last has landed, goOn removes the card or has Replace put the new
// one in its place. A null newCard means that there is no successor.
void CardMissionScreen::CardAnimateOut(const Ref<CardProxy>& played, const Ref<BaseCardModel>& newCard) {
    SafeKill(animate, true);
    BringIntoSight(played);
    const Ref<ICardUI> view = played->currentCard;
    const int earnedCoins = view->Model()->bonus_coins;
    // Until a boss card is on the board, coins go to the bar, afterwards to the boss.
    const bool isRunner = view->Model()->IsRunner(), feedsBar = !bossCard, callsBoss = newCard && newCard->IsBoss();
    scroll->scrollingEnabled = false;
    view->SetInputEnable(false);
    played->isBeingPlayed = false;
    // The label still holds the old score, so the popup comes only when the target has just been
    // reached, not on every later card.
    const bool hasNewPoints = std::exchange(pointsLabel->text, model->adaptive_score) != model->adaptive_score;
    if (hasNewPoints && model->adaptive_score == model->adaptive_score_target) ShowCrownPopup();
    // The first coin lands after 0.5 seconds, so the head starts to bite shortly before.
    if (feedsBar && earnedCoins > 0) bossBar->StartBiting(0.4f);

    // Runs after this method has returned, or within it if there are no coins, and therefore holds
    // copies.
    const auto goOn = [=, this] {
        if (feedsBar && !isRunner) bossBar->StopBiting(earnedCoins > 0 ? 2 : 0);
        SafeKill(animate, true);
        scroll->scrollingEnabled = true;
        if (!newCard) return Remove(played);
        // Asked only now that all coins have landed and been counted. Without coins the bar is
        // never told of the progress and sends no head, so Replace must show the boss itself.
        const bool barBringsBoss = callsBoss && feedsBar && earnedCoins > 0 && bossBar->IsFull();
        animate = Animate()
            .Wait(isRunner ? 0 : callsBoss ? 3 : 1.75f)
            .Append(view->AnimateOut())
            .Wait(0.25f)
            .Call([=, this] { Replace(played, newCard, barBringsBoss); });
    };
    const Ref<Picture> coin = view->CoinIcon();
    // Each flight copies coinStart, so the number left is shared by pointer: three coins report 2,
    // 1 and 0. A card without a coin icon lets them start from its rectangle.
    flyingRewardManager->Animate(
        {.count = earnedCoins,
         .offsetTime = 0.15f,
         .flyTime = 0.5f,
         .start = (coin ? *coin->node : view->CardRect()).StagePosition(),
         .end = feedsBar ? bossBar->Mouth() : bossCard->CoinIcon()->node->StagePosition(),
         .coinStart = [this, view, left = std::make_shared<int>(earnedCoins)] { OnCoinLeaves(*view, --*left); },
         .coinEnd = [=, this] { OnCoinArrives(played, callsBoss); },
         .onComplete = goOn});
}

// At once, since the board is only just seen again. A card that was played on it is there already.
void CardMissionScreen::BringIntoSight(const Ref<CardProxy>& card) {
    if (IsWhollySeen(*card)) return;
    const int place = PlaceOf(card);
    if (cardsOnBoard.size() > 1) scroll->SetHorizontalNormalizedPosition(float(place) / (cardsOnBoard.size() - 1));
    snapper->SnapToIndex(place);
    // The coins start from the card's place on the stage, so the row has to be posed for its new
    // position first.
    scrollAnimator->UpdateChildren();
}

void CardMissionScreen::Pulse(Node& pulsing, float scale, Ease ease) {
    const auto resize = [target = Ref<Node>(pulsing)](float now) { target->scale = Evenly(now); };
    Animate().Append(FromTo(scale, 1, 0.1f, resize, std::move(ease)));
}

void CardMissionScreen::OnCoinLeaves(ICardUI& played, int coinsLeft) {
    played.SetNewCoinValue(coinsLeft);
    const Ref<Picture> coin = played.CoinIcon();
    if (!coin) return;
    // The last coin takes the icon with it; Replace turns it on again before the card gets its
    // next model.
    if (coinsLeft == 0) coin->SetEnabled(false);
    Pulse(*coin->node->Parent(), 1.05f, ease::OutBack);
    if (IsRunning()) bus->Publish(AudioSignals::cmd_Sfx_Play, AudioCardMission::CoinEarned);
}

void CardMissionScreen::OnCoinArrives(const Ref<CardProxy>& played, bool callsBoss) {
    if (bossCard) {
        bossCard->SetNewCoinValue(++bossCard->BonusCoins);
        return Pulse(*bossCard->node, 1.02f, ease::OutQuad);
    }
    ++bossProgressModel->earned_bonus_coins;
    if (!callsBoss) return bossBar->ApplyModel_Progress(bossProgressModel);
    // The bar uses target and callback only once it is full. The callback comes 5.1 seconds after
    // the prefill has arrived, and looks up currentCard only then, so that it finds the boss that
    // Replace has put there in the meantime.
    bossBar->ApplyModel_Progress(bossProgressModel, &played->currentCard->CardRect(),
                                 [played] { played->currentCard->SpecialAnimateIn(); });
}

void CardMissionScreen::Replace(const Ref<CardProxy>& proxy, const Ref<BaseCardModel>& newCard, bool barBringsBoss) {
    if (const Ref<Picture> coin = proxy->currentCard->CoinIcon()) coin->SetEnabled(true);
    proxy->ApplyModel(newCard);
    scrollAnimator->UpdateChildren();
    ICardUI& view = *proxy->currentCard;
    if (newCard->IsBoss()) {
        bossCard = proxy->currentCard.As<BossCard>();
        bossCardProxy = proxy;
    }
    proxy->node->SetActive(true);
    // Stays hidden until its entrance, which is started here or by the head when it lands.
    view.SetVisible(false);
    view.SetInputEnable(true);
    if (!barBringsBoss) animate = newCard->IsBoss() ? view.SpecialAnimateIn() : view.AnimateIn();
}

void CardMissionScreen::Remove(const Ref<CardProxy>& proxy) {
    // The null keeps the other indices in cards as they are. The place on the board is given up
    // only when the card has gone from view, and the row snaps once the gap is closed.
    std::ranges::replace(cards, proxy, Ref<CardProxy>());
    animate = Animate()
        .Append(proxy->currentCard->AnimateOut())
        .Call([this, proxy] {
            std::erase(cardsOnBoard, proxy);
            scrollAnimator->UpdateChildren();
        })
        .Append(proxy->ShowSpace(false, true))
        .Call([this, proxy] {
            bossCard ? snapper->SnapToIndex(PlaceOf(bossCardProxy)) : snapper->SnapScroll();
            proxy->currentCard->SetInputEnable(true);
        });
}

}  // namespace Kelmo::App::CardMission
