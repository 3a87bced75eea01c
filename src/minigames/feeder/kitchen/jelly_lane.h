// One belt. It takes as many words as it has room for, and a new one for each that has been eaten.
#pragma once

#include "minigames/feeder/kitchen/feedable_item.h"
#include "minigames/feeder/round/answer_channel.h"

namespace Kelmo {

class JellyLane : public Component {
    DESCRIBED
public:
    void ShowFirstItemsOnTheBelt();

private:
    static constexpr float Padding = 32;

    void AddItemIfNeeded(const Ref<FeedableItemModel>& eaten);
    Ref<FeedableItem> CreateNewItem(const Ref<FeedableItemModel>&);
    void CenterItems();
    std::vector<Vec2> SlotsFor(const std::vector<Ref<FeedableItem>>&) const;
    float RoomForCakes() const { return node->RealSize().x - xLaneNotch - 2 * Padding; }

    Ref<MonsterFeederAnswerChannel> answerChannel;
    std::string feedableItemTemplate;
    float xLaneNotch = 600;  // of its width, which it keeps free
};

}  // namespace Kelmo
