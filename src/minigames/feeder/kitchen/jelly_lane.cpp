/*
 * Fills one belt with cakes and keeps it filled. The first words come from the answer channel, as
 * many as it gives for the room there is, and each word eaten from this belt is replaced by a new
 * one in the same slot. SlotsFor works out the places from the widths of the cakes, and
 * CenterItems applies them again when a new cake lands or one returns with a hint.
 */
#include "minigames/feeder/kitchen/jelly_lane.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(JellyLane, property<&T::answerChannel, &T::feedableItemTemplate, &T::xLaneNotch>())

void JellyLane::ShowFirstItemsOnTheBelt() {
    answerChannel->AnsweredCorrectly.Add(*this, [this](const Ref<FeedableItemModel>& word, int) {
        AddItemIfNeeded(word);
    });
    std::vector<Ref<FeedableItem>> cakes;
    for (const Ref<FeedableItemModel>& word : answerChannel->GetFirstAnswers(RoomForCakes()))
        cakes.push_back(CreateNewItem(word));
    // The slots depend on all the widths together, so every cake is made before the first one
    // drops.
    const std::vector<Vec2> slots = SlotsFor(cakes);
    for (std::size_t i = 0; i < cakes.size(); ++i) cakes[i]->AnimateInToPosition(slots[i], static_cast<int>(i), false);
}

Ref<FeedableItem> JellyLane::CreateNewItem(const Ref<FeedableItemModel>& word) {
    const Ref<FeedableItem> cake = node->stage.templates.Instantiate(feedableItemTemplate, *node)->Get<FeedableItem>();
    cake->ApplyModel(word);
    return cake;
}

// The cakes are its children, from left to right.
void JellyLane::AddItemIfNeeded(const Ref<FeedableItemModel>& eaten) {
    const std::vector<Ref<FeedableItem>> cakes = node->GetAllBelow<FeedableItem>(false);
    // Compares the model itself and not its text. Each belt hears of each word eaten, and one that
    // does not hold it stops here.
    const auto gone = std::ranges::find_if(cakes, [&](const auto& cake) { return cake->GetAnswer() == eaten; });
    if (gone == cakes.end()) return;
    // When the words run out the eaten cake just goes, and the others keep their slots.
    if (const Ref<FeedableItemModel> word = answerChannel->GetNewAnswer()) {
        const Ref<FeedableItem> cake = CreateNewItem(word);
        // Order among the children is order on the belt, so the new cake takes over both place and
        // slot. The others move only once it has landed.
        cake->node->SetOrder((*gone)->node->Order());
        cake->ItemMovedToTheLane.Add(*this, [this] { CenterItems(); });
        cake->AnimateInToPosition((*gone)->InitialPosition(), 0, true);
    }
    (*gone)->node->DestroyNow();
}

// One that is being chewed keeps its slot, for the cake that will take its place.
void JellyLane::CenterItems() {
    const std::vector<Ref<FeedableItem>> cakes = node->GetAllBelow<FeedableItem>(false);
    const std::vector<Vec2> slots = SlotsFor(cakes);
    for (std::size_t i = 0; i < cakes.size(); ++i) cakes[i]->MoveSlot(slots[i]);
}

// With equal gaps. Words that are longer than those before them reach into the free ends rather than over each other.
std::vector<Vec2> JellyLane::SlotsFor(const std::vector<Ref<FeedableItem>>& cakes) const {
    // The widths must fit the words that were just set.
    node->LayOut();
    float taken = 0;
    for (const Ref<FeedableItem>& cake : cakes) taken += cake->node->size.x;
    const auto gaps = static_cast<float>(cakes.size() + 1);
    // There is a gap at both ends too, so three cakes have four. In a room of 1000 with cakes of
    // 200, each gap is 100, x starts at -500 and the middles come at -300, 0 and 300. If the cakes
    // take 1100 the gap is 0, and they stick out by 50 at each end.
    const float betweenItems = std::max(0.0f, (RoomForCakes() - taken) / gaps);

    std::vector<Vec2> slots;
    float x = -(taken + gaps * betweenItems) / 2;
    for (const Ref<FeedableItem>& cake : cakes) {
        x += betweenItems + cake->node->size.x;
        slots.push_back({x - cake->node->size.x / 2, 0});
    }
    return slots;
}

}  // namespace Kelmo
