// The board: the cards of a mission side by side, its score, and the bar that leads to the boss. After a card has been
// played, its coins fly to the bar or to the boss, and the next card takes its place.
#pragma once

#include "cardmission/board/boss_bar.h"
#include "cardmission/board/flying_reward_manager.h"
#include "cardmission/cards/card_faces.h"
#include "cardmission/cards/card_proxy.h"
#include "cardmission/models/card_mission_model.h"
#include "cardmission/widgets/card_table.h"
#include "core/builders/list_builder.h"
#include "navigation/screen_interfaces.h"
#include "ui/pager/scroll_snapper.h"
#include "ui/scroll/scroll_cards.h"
#include "ui/widgets/header.h"

namespace Kelmo::App::CardMission {

// The farther a card is from the middle, the smaller and lower it is, and the more it leans.
class CardFan : public ScrollChildAnimationBase {
    DESCRIBED
public:
    void Animate(float scrollPercent, Node& parent, LayoutGroup*, Node& child) const override;

private:
    float distance = 1;  // at which a card has this pose:
    float scale = 1, drop = 0, lean = 0;
};

class CardMissionScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<CardMissionModel>&);
    void AnimateIn();
    void CenterCards();
    void ScrollTo(int cardIndex);
    void CardAnimateOut(const Ref<CardProxy>& played, const Ref<BaseCardModel>& newCardModel);
    void ShowSnot(Vec3 position);
    void ShowCrownPopup();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnUpdate(float) override;

    void LayCards();
    void DealCards();
    int PlaceOf(const Ref<CardProxy>&) const;  // among those on the board
    bool IsWhollySeen(const CardProxy&) const;

    void BringIntoSight(const Ref<CardProxy>&);
    void OnCoinLeaves(ICardUI& played, int coinsLeft);
    void OnCoinArrives(const Ref<CardProxy>& played, bool callsBoss);
    void Replace(const Ref<CardProxy>&, const Ref<BaseCardModel>& newCard, bool barBringsBoss);
    void Remove(const Ref<CardProxy>&);
    void Pulse(Node&, float scale, Ease);

    Ref<SkinSetData> skinSet;
    Ref<CardTable> table;
    Ref<Header> header;
    Ref<GenericCoinsCounter> crown;
    Ref<Text> pointsLabel;
    Ref<Popup> crownPopup;
    Ref<CanvasGroup> topContainer;
    Ref<BossBar> bossBar;
    Ref<ListBuilder> cardBuilder;
    Ref<ScrollRectPro> scroll;
    Ref<ScrollSnapper> snapper;
    Ref<ScrollChildAnimator> scrollAnimator;
    Ref<CardAnimator> cardAnimator;
    Ref<FlyingRewardManager> flyingRewardManager;
    Ref<Node> snot, snotBackground;

    Ref<CardMissionModel> model;
    Ref<SkinModel> skin;
    std::vector<Ref<CardProxy>> cards;  // null where a card has left without a successor
    std::vector<Ref<CardProxy>> cardsOnBoard;
    Ref<CardProxy> cardInPlay;  // on the board itself
    Ref<BossCard> bossCard;
    Ref<CardProxy> bossCardProxy;
    const Ref<BossBarModel> bossProgressModel = Make<BossBarModel>();
    Ref<Sequence> animate, snotCallback;
};

}  // namespace Kelmo::App::CardMission
