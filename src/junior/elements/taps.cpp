#include "junior/elements/taps.h"
#include "engine/scene/setting.h"
#include "junior/colliders/colliders.h"

#include <ranges>

namespace Kelmo::Junior {

DESCRIBE(ElementTapHandler, extends<Component>())
DESCRIBE(ElementTapRouter, extends<Component>())
DESCRIBE(GroundTapHandler, extends<Component>(), property<&T::groundLayer>())

bool IsSlip(const Pointer& pointer) {
    constexpr float farthest = 20;
    return (pointer.position - pointer.pressedAt).Length() < farthest;
}

void ElementTapHandler::OnPointerUp(Pointer& pointer) {
    if (!pointer.isDragging) Tap();
}

void ElementTapHandler::Tap() {
    std::erase_if(tapHandlers, [](const Handler& handler) { return !handler.owner.Get(); });
    if (tapHandlers.empty()) return;
    const Handler top = tapHandlers.back();  // it may remove itself
    top.call();
}

void ElementTapHandler::Remove(const RefTarget& owner, std::string_view method) {
    const auto topmost = std::ranges::find_if(tapHandlers | std::views::reverse, [&](const Handler& handler) {
        return handler.owner.Refers(owner) && handler.method == method;
    });
    if (topmost != tapHandlers.rend()) tapHandlers.erase(std::prev(topmost.base()));
}

void ElementTapRouter::OnEnabled() {
    node->Get<ElementTapHandler>()->PushTapHandler<&ElementTapRouter::HandleTap>(*this);
}

void ElementTapRouter::OnDisabled() {
    node->Get<ElementTapHandler>()->RemoveTapHandler<&ElementTapRouter::HandleTap>(*this);
}

void ElementTapRouter::HandleTap() { Use<TapController>().TriggerTap(node->Get<ElementBehaviourManager>()); }

void GroundTapHandler::OnPointerUp(Pointer& pointer) {
    if (pointer.isDragging || !pointer.over || !groundLayer.Has(pointer.over->LayerInEffect())) return;
    const std::optional<Ray> ray = RayUnderFinger(*node, pointer.position);
    if (const auto ground = ray ? RaycastGround(*node, *ray, INFINITY, groundLayer) : std::nullopt)
        Use<TapController>().TriggerPositionTap(ground->point);
}

}  // namespace Kelmo::Junior
