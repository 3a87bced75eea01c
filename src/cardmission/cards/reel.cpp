/*
 * Scrolls a closed ring of slots past one window by turning a share of a turn into vertical
 * offsets. ApplyModel comes first, SlotWinner must be set before Play, and Play then animates
 * UpdateScroll. Handlers of the events must not start another scroll, as the list of visible
 * entries is being walked.
 */
#include "cardmission/cards/reel.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(Reel, property<&T::reelMovement, &T::reelTime, &T::delay, &T::loops>())

void Reel::ApplyModel(std::vector<Ref<Node>> slots, std::function<void()> onDone) {
    slotsList = std::move(slots);
    visible.clear();
    startingPercentage = 0;
    UpdateScroll(0);
    onDoneScrolling = std::move(onDone);
}

void Reel::Play() {
    visible.clear();
    // With 4 slots, SlotWinner 1 and 2 loops this is 2.25; fmod leaves 0.25, so place is 0.75 and
    // entry 3 fills the window.
    const float turns = float(SlotWinner) / std::max<std::size_t>(slotsList.size(), 1) + loops;
    const auto turn = [this](float value) { UpdateScroll(std::fmod(value, 1.0f)); };
    reelingAnimation = Animate()
        .Delay(delay)
        .Append(FromTo(startingPercentage, turns, reelTime, turn, reelMovement))
        .WhenDone(onDoneScrolling);
}

void Reel::OnDisabled() { SafeKill(reelingAnimation, true); }

void Reel::UpdateScroll(float percentage) {
    if (slotsList.empty()) return;
    const int count = int(slotsList.size());
    const float share = 1.0f / count, place = 1 - percentage;
    FindVisible(place);
    for (const int i : visible) {
        // Entry 0 also stands at the far end of the ring: with 4 slots and place 0.9 it counts as
        // 1.0, so it is 0.4 windows below while entry 3 is 0.6 above.
        const bool wrapsUp = i == 0 && place >= 1 - share, wrapsDown = i == count - 1 && place <= share / 2;
        const float own = share * (wrapsUp ? count : wrapsDown ? -1 : i);
        const float windows = (place - own) / share;
        Shift(i, windows);
        onShowUpdateSlot(i, (windows + 1) / 2);
    }
}

void Reel::FindVisible(float place) {
    const int count = int(slotsList.size());
    const float share = 1.0f / count;
    for (int i = 0; i < count; ++i) {
        if (!slotsList[i]) continue;
        const bool isNear = std::abs(place - share * i) <= share;
        if (!isNear && !(i == 0 && place >= 1 - share) && !(i == count - 1 && place < 0)) {
            // Parks the slot outside. If a visible entry shares it, the loop in UpdateScroll puts
            // it back, and so has to run afterwards.
            Shift(i, 1);
            if (std::erase(visible, i) > 0) onHideSlot(i);
        } else if (std::ranges::count(visible, i) == 0) {
            visible.push_back(i);
            onShowSlot(i);
        }
    }
}

void Reel::Shift(int entry, float windows) {
    const Vec2 offset{0, node->RealSize().y * windows};
    slotsList[entry]->SetOffsets({offset, offset});
}

}  // namespace Kelmo::App::CardMission
