#include "ui/scroll/scroll_checkers.h"
#include "core/builders/screen_contracts.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(VisibilityScrollChecker, property<&T::scroll, &T::enableCheckDelay, &T::delayTime>())
DESCRIBE(ScrollLazyLoadingItems, property<&T::checker, &T::list>())
DESCRIBE(ShadowScrollChecker, property<&T::scrollContent, &T::shadow, &T::distanceToShadow>())

// ---- items in sight ----

void VisibilityScrollChecker::AfterAwake() {
    if (!scroll) scroll = node->Get<ScrollRectPro>();
    scroll->onValueChanged.Add(*this, [this](Vec2 position) { OnScrollChange(position); });
}

void VisibilityScrollChecker::OnDisabled() {
    SafeKill(checker);
    SafeKill(firstCheck);
    for (VisibleRect& item : items) Tell(item, false);
}

void VisibilityScrollChecker::AddChild(Node& child) {
    if (std::ranges::count(items, Ref<Node>(child), &VisibleRect::rt))
        return logger->Error("Tyring to add the same child");
    items.push_back({child});
    CheckSoon();
}

void VisibilityScrollChecker::CheckSoon() {
    SafeKill(firstCheck);
    firstCheck = Animate().Wait(0.2f).Call([this] { CheckVisibility(); });
}

void VisibilityScrollChecker::RemoveChild(const Node& child) {
    const auto found = std::ranges::find_if(items, [&](const VisibleRect& item) { return item.rt.Get() == &child; });
    if (found == items.end()) return;
    VisibleRect removed = *found;
    items.erase(found);
    Tell(removed, false);
}

void VisibilityScrollChecker::OnScrollChange(Vec2 position) {
    constexpr float visibiltyScrollSpeedSensibility = 0.000001f;
    const float height = scroll->content->rect.Size().y;
    const bool isAsLong = std::exchange(oldHeight, height) == height;  // else the same position shows other items
    if (isAsLong && std::abs(oldY - position.y) < visibiltyScrollSpeedSensibility) return;
    oldY = std::clamp(position.y, 0.0f, 1.0f);
    CheckVisibility();
}

void VisibilityScrollChecker::CheckVisibility() {
    if (!enableCheckDelay) return CheckItems();
    SafeKill(checker);
    checker = Animate().Wait(delayTime).Call([this] { CheckItems(); });
}

void VisibilityScrollChecker::CheckItems() {
    const auto placeOf = [](const Node& box) { return box.ToStage().BoundsOf(box.rect); };
    const Rect view = placeOf(scroll->Viewport());
    std::erase_if(items, [](const VisibleRect& item) { return !item.rt; });
    for (std::size_t i = 0; i < items.size(); ++i)  // whoever is told may add more
        Tell(items[i], items[i].rt->IsActive() && placeOf(*items[i].rt).Overlaps(view));
}

void VisibilityScrollChecker::Tell(VisibleRect& item, bool visible) {
    if (std::exchange(item.visible, visible) == visible || !item.rt) return;
    if (const Ref<IVisibility> visibility = item.rt->Get<IVisibility>()) visibility->OnVisibleChange(visible);
}

// A list hides the children that it has left over and shows them again without a word, so these stay with the checker.
void ScrollLazyLoadingItems::OnStarted() {
    list->OnChildAdded.Add(*this, [this](Node& child) { checker->AddChild(child); });
    list->OnChildRemoved.Add(*this, [this](Node&, std::size_t) { checker->CheckVisibility(); });
    list->OnChildrenCleared.Add(*this, [this] { checker->ClearChildren(); });
    for (std::size_t i = 0; i < list->ChildCount(); ++i) checker->AddChild(*(*list)[i]);
}

// ---- the shadow ----

void ShadowScrollChecker::OnStarted() {
    scrollContent->GetAbove<ScrollRectPro>()->onValueChanged.Add(*this, [this](Vec2) { CheckIfShadowIsNeeded(); });
    CheckIfShadowIsNeeded();
}

void ShadowScrollChecker::CheckIfShadowIsNeeded() {
    const auto edgeOf = [](const Node& box, float share) {
        return (box.ToStage() * Vec2{0, (share - box.pivot.y) * box.RealSize().y}).y;
    };
    ActivateShadow(edgeOf(*shadow, 0) < edgeOf(*scrollContent, 1) - distanceToShadow * worldUnit);
}

}  // namespace Kelmo
