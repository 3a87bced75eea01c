#include "junior/matching/matching_game_controller.h"
#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

DESCRIBE(MatchingGameController)

void MatchingGameController::Initialize(const Ref<MatchingGameModel>& model, const Ref<Node>& box) {
    gameData = model;
    rewardBox = box;
    itemSets = model->matches;
    std::erase_if(itemSets, [&](const Ref<MatchItemSetModel>& group) {  // nobody could find these
        const auto unknown = std::ranges::find_if(group->items, [&](int id) { return !model->GetMatchItemByID(id); });
        if (unknown != group->items.end()) Log().Error("Matching item with id {0} not found", *unknown);
        return unknown != group->items.end() || group->items.size() < 2;
    });
    if (itemSets.empty()) Log().Error("No item sets found in matching game");
    PopulateItemsBasedOnSets();
}

void MatchingGameController::PopulateItemsBasedOnSets() {
    for (const Ref<MatchItemSetModel>& group : itemSets)
        for (int time = 0; time < group->match_count; ++time, ++totalMatches)
            for (const int id : group->items) allMatchingItems.push_back(gameData->GetMatchItemByID(id));
}

float MatchingGameController::CompletionCoefficient() const {
    return static_cast<float>(matchesCompleted) / static_cast<float>(std::max(1, totalMatches));
}

void MatchingGameController::AddSelectedSpot(MatchingGameSpot& spot) {
    selectedSpots.push_back(spot);
    if (selectedSpots.size() == 1) return spot.PlayItemAudio();
    if (const Ref<MatchItemSetModel> group = DoItemsMatch(true)) return FullMatch(group, spot);
    DoItemsMatch(false) ? spot.PlayItemAudio() : DeSelectAllSpots();
}

// The first group that holds the selection, or that is just the selection.
Ref<MatchItemSetModel> MatchingGameController::DoItemsMatch(bool requireFullMatch) const {
    std::map<int, int> selected;  // how many of each item
    for (const Ref<MatchingGameSpot>& spot : selectedSpots) ++selected[spot->GetItemModel().id];
    for (const Ref<MatchItemSetModel>& group : itemSets) {
        const bool holdsThem = std::ranges::all_of(selected, [&](const auto& entry) {
            return std::ranges::count(group->items, entry.first) >= entry.second;
        });
        if (holdsThem && (!requireFullMatch || group->items.size() == selectedSpots.size())) return group;
    }
    return nullptr;
}

void MatchingGameController::FullMatch(const Ref<MatchItemSetModel>& group, MatchingGameSpot& lastSelectedSpot) {
    matched += selectedSpots.size();
    ++matchesCompleted;
    for (const Ref<MatchingGameSpot>& spot : std::exchange(selectedSpots, {})) spot->SpotMatched(*rewardBox);
    const bool isLast = matched == allMatchingItems.size();
    lastSelectedSpot.PlayItemAudio(Guarded(*this, [this, group, isLast] {
        Use<AudioController>().PlayVoice(this, group->match_audio);
        if (isLast) OnWon(SecondsOf(group->match_audio));
    }));
}

void MatchingGameController::DeSelectAllSpots() {
    for (const Ref<MatchingGameSpot>& spot : std::exchange(selectedSpots, {})) spot->DeSelectSpot();
}

}  // namespace Kelmo::Junior
