/*
 * Decides what each selected spot means for the matching game. A selection either completes a
 * group, may still grow into one, or is turned back as a whole. Completed spots leave the
 * selection and are counted, and the game is won when the count reaches the number of items dealt.
 * Initialize must come first, since it supplies the groups and items that the rest relies on.
 */
#include "junior/matching/matching_game_controller.h"
#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

DESCRIBE(MatchingGameController)

static std::map<int, int> CountIds(const MatchingGameController::Spots& spots) {
    std::map<int, int> counts;
    for (const Ref<MatchingGameSpot>& spot : spots) ++counts[spot->GetItemModel().id];
    return counts;
}

void MatchingGameController::Initialize(const Ref<MatchingGameModel>& model, const Ref<Node>& box) {
    gameData = model;
    rewardBox = box;
    itemSets = model->matches;
    // A group with an unknown id or fewer than two items is dropped here, so later code can look
    // up the remaining ids without checking.
    std::erase_if(itemSets, [&](const Ref<MatchItemSetModel>& group) {  // nobody could find these
        return !std::ranges::all_of(group->items, [&](int id) { return FindItem(id) != nullptr; }) ||
               group->items.size() < 2;
    });
    if (itemSets.empty()) Log().Error("No item sets found in matching game");
    PopulateItemsBasedOnSets();
}

// Each group is dealt match_count times: 3 ids with a count of 2 make 6 items and 2 matches.
void MatchingGameController::PopulateItemsBasedOnSets() {
    for (const Ref<MatchItemSetModel>& group : itemSets)
        for (int time = 0; time < group->match_count; ++time, ++totalMatches)
            for (const int id : group->items) allMatchingItems.push_back(gameData->GetMatchItemByID(id));
}

Ref<MatchItemModel> MatchingGameController::FindItem(int itemId) const {
    const Ref<MatchItemModel> item = gameData->GetMatchItemByID(itemId);
    if (!item) Log().Error("Matching item with id {0} not found", itemId);
    return item;
}

Ref<Sprite> MatchingGameController::GetMatchItemSprite(int itemId) const {
    const Ref<MatchItemModel> item = FindItem(itemId);
    return item ? item->image : nullptr;
}

std::string MatchingGameController::GetMatchItemText(int itemId) const {
    const Ref<MatchItemModel> item = FindItem(itemId);
    return item ? item->text : "";
}

float MatchingGameController::CompletionCoefficient() const {
    // The lower limit of 1 gives 0 rather than a division by zero when nothing was dealt.
    return static_cast<float>(matchesCompleted) / static_cast<float>(std::max(1, totalMatches));
}

void MatchingGameController::AddSelectedSpot(MatchingGameSpot& spot) {
    selectedSpots.push_back(spot);
    if (selectedSpots.size() == 1) return spot.PlayItemAudio();
    // The full match is tried first, because a complete group would pass the partial test as well.
    if (const Ref<MatchItemSetModel> group = DoItemsFullMatch(selectedSpots)) return FullMatch(group, spot);
    DoItemsPartiallyMatch(selectedSpots) ? spot.PlayItemAudio() : DeSelectAllSpots();
}

Ref<MatchItemSetModel> MatchingGameController::DoItemsMatch(const Spots& spots, bool requireFullMatch) const {
    if (spots.empty()) {
        Log().Error("No spots found in matching game");
        return nullptr;
    }
    const std::map<int, int> selected = CountIds(spots);
    for (const Ref<MatchItemSetModel>& group : itemSets) {
        // Compares counts, not just ids: a group of 1, 1, 2 holds two selected spots with id 1,
        // but not three.
        const bool holdsThem = std::ranges::all_of(selected, [&](const auto& entry) {
            return std::ranges::count(group->items, entry.first) >= entry.second;
        });
        // Once the group holds all of them, equal sizes mean that nothing is missing.
        if (holdsThem && (!requireFullMatch || group->items.size() == spots.size())) return group;
    }
    return nullptr;
}

void MatchingGameController::FullMatch(const Ref<MatchItemSetModel>& group, MatchingGameSpot& lastSelectedSpot) {
    matched += selectedSpots.size();
    ++matchesCompleted;
    // The selection is emptied before the spots fly off, so the next tap starts a new group.
    for (const Ref<MatchingGameSpot>& spot : std::exchange(selectedSpots, {})) spot->SpotMatched(*rewardBox);
    // Settled now and not in the callback, since another group may be completed while the voice is
    // still speaking.
    const bool isLast = matched == allMatchingItems.size();
    lastSelectedSpot.PlayItemAudio(Guarded(*this, [this, group, isLast] {
        Use<AudioController>().PlayVoice(this, group->match_audio, nullptr, EAudioPriorityType::Important);
        if (isLast) OnWon(SecondsOf(group->match_audio));
    }));
}

void MatchingGameController::DeSelectAllSpots() {
    // DeSelectSpot raises no event, so the list has to be emptied here.
    for (const Ref<MatchingGameSpot>& spot : std::exchange(selectedSpots, {})) spot->DeSelectSpot();
}

}  // namespace Kelmo::Junior
