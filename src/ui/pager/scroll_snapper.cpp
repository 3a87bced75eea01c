#include "ui/pager/scroll_snapper.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(ScrollSnapper,
    property<&T::snapAxis, &T::snapThreshold, &T::minimumFollowThroughSpeed, &T::scaleSnap>(),
    property<&T::velocityMagnitudeDelay, &T::edgeSnapTime>())

void ScrollSnapper::OnCreated() {
    scroll = node->Get<ScrollRectPro>();
    scroll->onDraggingEvent.Add(*this, [this](bool on) { OnDragging(on); });
}

void ScrollSnapper::OnDisabled() { SafeKill(snapping); }

void ScrollSnapper::OnPointerDown(Pointer&) { SafeKill(snapping); }

void ScrollSnapper::OnDragging(bool on) {
    if (std::exchange(dragging, on) == on) return;
    if (on) SafeKill(snapping);
    else CheckSnap(true);  // a finger that has come to rest leaves no speed to notice
}

void ScrollSnapper::OnUpdate(float) {
    const float size = scroll->content->rect.Size().*Along();
    if (std::exchange(contentSize, size) != size) SetupSpacing();
    if (!dragging && !snapping) CheckSnap(false);
}

void ScrollSnapper::OnResized() { SetupSpacing(); }

// So that the first and the last child can stand in the middle too.
void ScrollSnapper::SetupSpacing() {
    if (scroll->content->Children().empty()) return;
    const Vec2 spare = node->rect.Size() - scroll->content->Children()[0]->rect.Size();
    const float side = std::nearbyint(spare.*Along() / 2);
    scroll->content->Get<LayoutGroup>()->padding =
        snapAxis == SnapAxis::X ? Edges{.left = side, .right = side} : Edges{.bottom = side, .top = side};
    if (!snapping) SnapScroll();
}

void ScrollSnapper::CheckSnap(bool overrideSpeedCheck) {
    const bool isAtRest = scroll->velocity.Length() < 1e-5f;
    if ((overrideSpeedCheck || !isAtRest) && std::abs(scroll->velocity.*Along()) < snapThreshold) SnapScroll();
}

int ScrollSnapper::ActiveChildren() const {
    const auto isActive = [](const Ref<Node>& child) { return child->IsActive(); };
    return static_cast<int>(std::ranges::count_if(scroll->content->Children(), isActive));
}

int ScrollSnapper::ChooseChild(int count) const {
    const float place = scroll->NormalizedPosition().*Along() * static_cast<float>(count - 1);
    const float speed = scroll->velocity.*Along();
    const int nearest = std::clamp(static_cast<int>(std::nearbyint(place)), 0, count - 1);
    if (std::abs(speed) < minimumFollowThroughSpeed) return nearest;
    if (speed > 0) return place > static_cast<float>(nearest) ? nearest : std::max(nearest - 1, 0);
    return place < static_cast<float>(nearest) ? nearest : std::min(nearest + 1, count - 1);
}

void ScrollSnapper::SnapScroll() {
    if (const int count = ActiveChildren(); count > 0 && !dragging) SnapToIndex(ChooseChild(count));
}

void ScrollSnapper::SnapToIndex(int index) {
    const int last = ActiveChildren() - 1;
    SnapTo(last > 0 ? static_cast<float>(index) / static_cast<float>(last) : 0.5f);
    onChildSnapIndex(index);
}

// It keeps the speed that it has, unless that would take ages.
void ScrollSnapper::SnapTo(float targetNormalizedPosition) {
    constexpr float longest = 1;
    SafeKill(snapping);
    const float start = scroll->NormalizedPosition().*Along(), speed = scroll->velocity.*Along();
    const float pace = speed == 0 ? 1 : scroll->content->rect.Size().*Along() / speed * scaleSnap;
    const bool isOverscrolled = start < 0 || start > 1;
    const float seconds =
        std::min(std::abs((start - targetNormalizedPosition) * pace), isOverscrolled ? edgeSnapTime : longest);
    const auto move = [this](float position) {
        scroll->StopMovement();
        scroll->SetNormalizedPosition(position, Along());
    };
    snapping = Animate()
        .Wait(isOverscrolled ? velocityMagnitudeDelay : 0)
        .Append(FromTo(start, targetNormalizedPosition, seconds, move, ease::OutBack));
}

}  // namespace Kelmo
