#include "ui/scroll/scroll_cards.h"
#include "engine/scene/setting.h"

#include <numbers>

namespace Kelmo {

DESCRIBE(ScrollChildAnimationBase)
DESCRIBE(ScrollCardAnimation, json<&T::angleRange, &T::transitionOutScale, &T::scrollOvershootLimit>())
DESCRIBE(ScrollChildAnimator, extends<Component>(), property<&T::scrollAnimation>())

void ScrollCardAnimation::Animate(float scrollPercent, Node& parent, LayoutGroup*, Node& child) const {
    const Rect content = parent.rect;
    const auto visual = std::ranges::find_if(child.Children(), &Node::IsActive, &Ref<Node>::operator*);
    if (content.Size().x == 0 || visual == child.Children().end()) return;

    constexpr float radians = std::numbers::pi_v<float> / 180;
    const float scrolled = std::clamp(scrollPercent, -scrollOvershootLimit, scrollOvershootLimit);
    const float place = (parent.ToStage().Inverse() * child.StagePosition()).x;
    const float share = (place - content.min.x) / content.Size().x;
    const float angle = angleRange * share - angleRange / 2 * (scrolled + 0.5f);
    const float wheel = std::abs(content.max.x) / std::sin(angleRange / 2 * radians);
    const float reach = wheel + (0.5f - child.pivot.y) * child.RealSize().y;
    (*visual)->rotation = {0, 0, -angle};
    (*visual)->position = {0, reach * std::cos(angle * radians) - wheel};
    const float scale = 1 + std::min(std::abs(share - scrolled), 1.0f) * (transitionOutScale - 1);
    child.scale = {scale, scale, scale};
}

void ScrollChildAnimator::OnCreated() {
    scroll = node->Get<ScrollRectPro>();
    scroll->onValueChanged.Add(*this, [this](Vec2) {
        if (IsRunning()) UpdateChildren();
    });
}

void ScrollChildAnimator::UpdateChildren() {
    if (!scrollAnimation) return;
    Node& content = *scroll->content;
    std::vector<Ref<Node>> shown;
    std::ranges::copy_if(content.Children(), std::back_inserter(shown), &Node::IsActive, &Ref<Node>::operator*);
    const float place = shown.size() == 1 || !IsRunning() ? 0.5f : scroll->HorizontalNormalizedPosition();
    for (const Ref<Node>& child : shown)
        scrollAnimation->Animate(place, content, content.Get<LayoutGroup>().Get(), *child);
}

}  // namespace Kelmo
