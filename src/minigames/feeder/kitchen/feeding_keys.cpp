/*
 * Turns key presses into the same clicks that a finger would make on cakes and monsters, so
 * selecting and feeding follow the usual way through the pairing. While a cake is dragged the keys
 * do nothing.
 */
#include "minigames/feeder/kitchen/feeding_keys.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "minigames/feeder/kitchen/feedable_item.h"
#include "ui/pairing/pairable_items.h"

namespace Kelmo {

DESCRIBE(FeedingKeys, child<&T::monsters>(), child<&T::table>(), property<&T::pairingChannel>())

void FeedingKeys::OnUpdate(float) {
    if (pairingChannel->Dragged) return;
    for (const KeyPress& press : node->stage.keyboard.presses) {
        if (press.key == Key::Left) PickCake(-1);
        if (press.key == Key::Right) PickCake(1);
        // '1' becomes 0. A character below it, such as '0', wraps to a huge index, which Feed
        // turns down.
        if (press.key == Key::Text && press.text.size() == 1) Feed(press.text[0] - '1');
    }
}

void FeedingKeys::PickCake(int step) {
    std::vector<Ref<FeedableItem>> cakes = table->GetAllBelow<FeedableItem>();
    std::erase_if(cakes, [](const Ref<FeedableItem>& cake) { return !cake->CanBeFed(); });
    if (step < 0) std::ranges::reverse(cakes);
    auto next = std::ranges::find(cakes, pairingChannel->SelectedItem.As<FeedableItem>());
    // Goes round: after the last cake, or with none selected, it takes the first in the direction
    // of the step. With no cakes, next is still the end.
    if (next == cakes.end() || ++next == cakes.end()) next = cakes.begin();
    if (next != cakes.end()) (*next)->node->Get<TappablePairItem>()->OnPointerClick();
}

void FeedingKeys::Feed(std::size_t monster) {
    const std::vector<Ref<Monster>> all = monsters->Monsters();
    if (monster < all.size() && !all[monster]->IsFull()) all[monster]->node->Get<TappablePairItem>()->OnPointerClick();
}

}  // namespace Kelmo
