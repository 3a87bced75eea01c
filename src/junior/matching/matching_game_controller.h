// The rules of the matching game: which selection is a group, which can still become one, and when all are found.
#pragma once

#include "junior/matching/matching_board.h"

namespace Kelmo::Junior {

class MatchingGameController : public JuniorComponent {
    DESCRIBED
public:
    void Initialize(const Ref<MatchingGameModel>&, const Ref<Node>& rewardBox);
    const std::vector<Ref<MatchItemModel>>& AllMatchingItems() const { return allMatchingItems; }  // one a spot
    const std::vector<Ref<MatchItemSetModel>>& ItemSets() const { return itemSets; }

    void AddSelectedSpot(MatchingGameSpot&);
    void RemoveSelectedSpot(MatchingGameSpot& spot) { std::erase(selectedSpots, Ref<MatchingGameSpot>(spot)); }

    // The first group that is just these spots, or that holds them; null when there is none.
    using Spots = std::vector<Ref<MatchingGameSpot>>;
    Ref<MatchItemSetModel> DoItemsFullMatch(const Spots& spots) const { return DoItemsMatch(spots, true); }
    Ref<MatchItemSetModel> DoItemsPartiallyMatch(const Spots& spots) const { return DoItemsMatch(spots, false); }

    Ref<Sprite> GetMatchItemSprite(int itemId) const;  // both report an unknown item, and give nothing for it
    std::string GetMatchItemText(int itemId) const;
    EMatchingLogic CurrentMatchingLogic() const { return gameData->Type(); }
    float CompletionCoefficient() const;  // wrong selections do not lower it

    Event<float> OnWon;  // once, with the seconds for which the last group's line is still to be heard

private:
    void PopulateItemsBasedOnSets();
    Ref<MatchItemSetModel> DoItemsMatch(const Spots&, bool requireFullMatch) const;
    Ref<MatchItemModel> FindItem(int itemId) const;
    void FullMatch(const Ref<MatchItemSetModel>&, MatchingGameSpot& lastSelectedSpot);
    void DeSelectAllSpots();

    Ref<MatchingGameModel> gameData;
    Ref<Node> rewardBox;
    std::vector<Ref<MatchItemSetModel>> itemSets;
    std::vector<Ref<MatchItemModel>> allMatchingItems;
    Spots selectedSpots;
    std::size_t matched = 0;  // spots
    int matchesCompleted = 0, totalMatches = 0;
};

}  // namespace Kelmo::Junior
