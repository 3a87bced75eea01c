/*
 * Chooses one of four views for a card and fills it, and opens or closes the space that the card
 * takes on the board.
 */
#include "cardmission/cards/card_proxy.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardProxy, property<&T::missionCard, &T::bossCard, &T::chanceCard, &T::runnerCard>())

void CardProxy::ApplyModel(const Ref<BaseCardModel>& card) {
    ShowSpace(true, false);
    isBeingPlayed = false;
    LaizyComponent& chosen = card->IsBoss()     ? bossCard
                             : card->IsChance() ? chanceCard
                             : card->IsRunner() ? runnerCard
                                                : missionCard;
    // The other three are turned down first, so that a place that is used again does not go on
    // showing its former card.
    for (LaizyComponent* const slot : {&missionCard, &bossCard, &chanceCard, &runnerCard})
        if (slot != &chosen) slot->Get<ICardUI>(false);
    currentCard = chosen.Get<ICardUI>(true);
    currentCard->ApplyModel(card);
}

// Opening activates the node before it widens; closing narrows it to 0 first and deactivates it
// last, or the shrinking would not be seen. The height stays the same throughout.
Sequence& CardProxy::ShowSpace(bool show, bool animated) {
    constexpr float seconds = 0.25f;
    const auto activate = [this, show] { node->SetActive(show); };
    if (!animated) return Animate().Call(activate).Call([this] { node->preferred = preferredSize; });
    if (show) return Animate().Call(activate).Append(To<&Node::preferred>(*node, preferredSize, seconds));
    return Animate().Append(To<&Node::preferred>(*node, {0, preferredSize.y}, seconds)).Call(activate);
}

}  // namespace Kelmo::App::CardMission
