// The bar of a tug of war: the child's side at the left, the boss's at the right, and a spark where they meet.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::CardMission {

class BossBattleBar : public Component {
    DESCRIBED
public:
    float Percentage() const { return value; }
    void SetPercentage(float);
    void UpdateBar();
    Sequence& AnimateValue(float target);  // what is won or lost flashes first

private:
    void OnCreated() override { UpdateBar(); }
    Color ColorAtValue() const;

    float value = 0.5f;
    Ref<Node> centerIcon, rightBar;
    Ref<Picture> highlightBar, leftBar;
    std::vector<Color> colorGradient;  // from the first to the second, between these values:
    Vec2 gradientRange;
    float slantValue = 0;
    int sorting = 0;  // 1 when the right side is drawn first, -1 when the left one is
};

}  // namespace Kelmo::App::CardMission
