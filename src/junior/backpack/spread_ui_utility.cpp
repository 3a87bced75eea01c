#include "junior/backpack/spread_ui_utility.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(SpreadUIUtility, extends<Component>(),
    property<&T::container, &T::forbidden, &T::shapePadding, &T::spreadEase, &T::recollectEase>(),
    property<&T::spreadMinDuration, &T::spreadMaxDuration, &T::spreadMaxStagger>())

void SpreadUIUtility::OnEnabled() {
    if (!container) container = *node;
}

void SpreadUIUtility::OnDisabled() { SafeKill(spreadTween, true); }

// ---- measures ----

static Vec2 DirectionOf(float degrees) { return {std::cos(Radians(degrees)), std::sin(Radians(degrees))}; }

float SpreadUIUtility::GetMaxRadiusInAngle(Rect rect, float degrees) {
    const Vec2 toEdges = rect.Size() * 0.5f / DirectionOf(degrees);
    return std::min(std::abs(toEdges.x), std::abs(toEdges.y));
}

static Rect OwnRect(const Node& node) {
    return {node.RealSize() * node.pivot * -1, node.RealSize() * (Vec2{1, 1} - node.pivot)};
}

Rect SpreadUIUtility::GetRectRelativeTo(const Node& target, const Node& parent) {
    return (parent.ToStage().Inverse() * target.ToStage()).BoundsOf(OwnRect(target));
}

std::vector<Ref<Node>> SpreadUIUtility::CollectItems() const {
    if (!container) return {};
    std::vector<Ref<Node>> items = container->Children();
    std::erase_if(items, [&](const Ref<Node>& item) { return !item->IsShown() || item == forbidden; });
    return items;
}

void SpreadUIUtility::CacheRects() {
    allowedRect = OwnRect(*container);
    forbiddenRect = forbidden ? std::optional(GetRectRelativeTo(*forbidden, *container)) : std::nullopt;
}

// The short way off it, towards the middle.
Vec2 SpreadUIUtility::BesideObstacle(Vec2 place, const Node& item) const {
    if (!obstacle) return place;
    const Vec2 reach = item.RealSize() * 0.5f + Vec2{shapePadding, shapePadding};
    const auto [min, max] = GetRectRelativeTo(*obstacle, *container);
    const Rect taken{min - reach, max + reach};
    if (!taken.Contains(place)) return place;
    const Vec2 middle = allowedRect.Centre();
    const Vec2 free{place.x < middle.x ? taken.max.x : taken.min.x, place.y < middle.y ? taken.max.y : taken.min.y};
    const bool goesSideways = std::abs(free.x - place.x) < std::abs(free.y - place.y);
    return goesSideways ? Vec2{free.x, place.y} : Vec2{place.x, free.y};
}

void SpreadUIUtility::BringIntoReach(Node& item) {
    CacheRects();
    const Vec2 half = item.RealSize() * 0.5f, min = allowedRect.min + half, max = allowedRect.max - half;
    item.position = BesideObstacle(
        {std::clamp(item.position.x, min.x, max.x), std::clamp(item.position.y, min.y, max.y)}, item);
}

float SpreadUIUtility::DurationOf(float shareOfLongest) const {
    return Between(spreadMinDuration, spreadMaxDuration, std::clamp(shareOfLongest, 0.0f, 1.0f));
}

// ---- out ----

void SpreadUIUtility::Spread() {
    if (std::exchange(spread, true)) return;
    const std::vector<Ref<Node>> items = CollectItems();
    if (items.empty()) return;
    SafeKill(spreadTween, true);
    CacheRects();
    canvasGroup->interactable = false;
    canvasGroup->alpha = 1;

    spreadTween = Animate().WhenDone([this] { canvasGroup->interactable = canvasGroup->blocksTouches = true; });
    for (std::size_t i = 0; i < items.size(); ++i)
        AddFlightOut(*items[i], 360.0f / items.size() * (i + 1) + Random::Between(-5, 5), i % 2 == 0);
}

void SpreadUIUtility::AddFlightOut(Node& item, float degrees, bool isInner) {
    const float outer = GetMaxRadiusInAngle(allowedRect, degrees) - shapePadding;
    const float free = (forbiddenRect ? GetMaxRadiusInAngle(*forbiddenRect, degrees) : 0) + shapePadding;
    const float inner = std::min(free, outer), mid = (inner + outer) / 2;
    const float radius = isInner ? Random::Between(inner, mid) : Random::Between(mid, outer);
    const Vec2 target = BesideObstacle(allowedRect.Centre() + DirectionOf(degrees) * radius, item);
    const float duration = DurationOf((target - BottomLeft()).Length() / outer);
    const float delay = Random::Between(0, spreadMaxStagger);

    item.scale = {};
    item.position = BottomLeft();
    spreadTween->Insert(delay, To<&Node::position>(item, target, duration, spreadEase))
        .Insert(0, To<&Node::scale>(item, {1, 1, 1}, duration, spreadEase))
        .Delay(delay);
}

// ---- and back ----

void SpreadUIUtility::Recollect(std::function<void()> callback) {
    if (!spread) return;
    SafeKill(spreadTween, true);
    canvasGroup->interactable = false;
    spread = false;
    const std::vector<Ref<Node>> items = CollectItems();
    if (items.empty()) return callback();

    CacheRects();
    spreadTween = Animate().Delay(Random::Between(0, spreadMaxStagger)).WhenDone(std::move(callback));
    for (const Ref<Node>& item : items) {
        const float duration = DurationOf((item->position - BottomLeft()).Length());
        item->scale = {1, 1, 1};
        spreadTween->Insert(0, To<&Node::position>(*item, BottomLeft(), duration, recollectEase))
            .Insert(0, To<&Node::scale>(*item, {}, duration, recollectEase));
    }
}

}  // namespace Kelmo::Junior
