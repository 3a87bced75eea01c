// The reel of a slot machine, seen through the rectangle of its node. Several of its entries may share one slot.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"

namespace Kelmo::App::CardMission {

class Reel : public Component {
    DESCRIBED
public:
    void ApplyModel(std::vector<Ref<Node>> slots, std::function<void()> onDoneScrolling);  // a slot for each entry
    void Play();
    void UpdateScroll(float percentage);  // of one turn, in which the entries pass downwards: 0, the last one, … 1, 0

    int SlotWinner = 0;  // after so many entries it stops
    Event<int> onShowSlot, onHideSlot;
    Event<int, float> onShowUpdateSlot;  // from 0 below the window to 1 above it

private:
    void OnDisabled() override;
    void FindVisible(float place);
    void Shift(int entry, float windows);

    Ease reelMovement = ease::InOutQuad;
    float reelTime = 1, delay = 0;
    int loops = 0;  // whole turns before the one in which it stops

    std::vector<Ref<Node>> slotsList;
    std::vector<int> visible;
    float startingPercentage = 0;
    Ref<Sequence> reelingAnimation;
    std::function<void()> onDoneScrolling;
};

}  // namespace Kelmo::App::CardMission
