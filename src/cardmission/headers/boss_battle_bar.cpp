/*
 * Draws a share from 0 to 1 as two bars that meet at an icon, and animates changes of it. The
 * slide in AnimateValue goes through SetPercentage, so that UpdateBar adjusts widths, icon, colour
 * and drawing order together at each step.
 */
#include "cardmission/headers/boss_battle_bar.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossBattleBar,
    property<&T::value, &T::centerIcon, &T::highlightBar, &T::leftBar, &T::rightBar>(),
    property<&T::colorGradient, &T::gradientRange, &T::slantValue>())

// The last answer may go beyond an end; the bar does not.
void BossBattleBar::SetPercentage(float share) {
    value = std::clamp(share, 0.0f, 1.0f);
    UpdateBar();
}

Color BossBattleBar::ColorAtValue() const {
    const float share = std::clamp(Remap(value, gradientRange.x, gradientRange.y, 0, 1), 0.0f, 1.0f);
    return Between(colorGradient.front(), colorGradient.back(), share);
}

void BossBattleBar::UpdateBar() {
    const float width = node->RealSize().x;
    leftBar->node->size.x = width * value;
    rightBar->size.x = width * (1 - value);
    centerIcon->position = {width * value + slantValue * 0.5f, 0};
    leftBar->color = ColorAtValue();

    const int lead = (value > 0.5f) - (value < 0.5f);
    // The order changes only when the lead does: from 0.6 to 0.7 nothing happens, and at exactly
    // 0.5 the last order stays, because the exchange is not reached.
    if (lead == 0 || std::exchange(sorting, lead) == lead) return;
    (lead > 0 ? *rightBar : *leftBar->node).SetOrder(0);
}

Sequence& BossBattleBar::AnimateValue(float goal) {
    constexpr float blink = 0.1f, slide = 1.5f;
    const float width = node->RealSize().x, target = std::clamp(goal, 0.0f, 1.0f);
    Node& highlight = *highlightBar->node;
    highlight.size.x = std::abs(value - target) * width;
    // The pivot sits at the target, so the strip shrinks towards it: from 0.5 to 0.7 at width 400
    // it is 80 wide and ends at 280, plus the slant.
    highlight.pivot = {target > value ? 1.0f : 0.0f, 0};
    highlight.position.x = width * target + slantValue * 1.25f;
    highlightBar->color = {1, 1, 1, 0.5f};

    Sequence& sequence = Animate();
    for (const float alpha : {1.1f, 0.3f, 1.0f, 0.5f, 1.0f, 0.6f})
        sequence.Append(To<&Picture::color, &Color::a>(*highlightBar, alpha, blink));
    // The value moves only now, after six fades of 0.1 seconds; until then Percentage still gives
    // the old share.
    return sequence.Append(To<&Node::size, &Vec2::x>(highlight, 0, slide, ease::OutQuart))
        .Join(To<&BossBattleBar::Percentage, &BossBattleBar::SetPercentage>(*this, target, slide, ease::OutQuart));
}

}  // namespace Kelmo::App::CardMission
