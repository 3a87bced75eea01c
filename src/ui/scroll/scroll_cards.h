// Poses the children of a horizontal scroll view anew whenever it moves, such as a hand of cards:
//
//     ScrollChildAnimator scrollAnimation=card_fan
#pragma once

#include "ui/scroll/scroll_rect_pro.h"
#include "engine/canvas/layout.h"
#include "engine/scene/assets.h"

namespace Kelmo {

class ScrollChildAnimationBase : public Asset {
    DESCRIBED
public:
    virtual void Animate(float scrollPercent, Node& parent, LayoutGroup*, Node& child) const = 0;
};

// As if they were fixed to a wheel, whose upper edge is in sight. Those away from the middle are smaller.
class ScrollCardAnimation : public ScrollChildAnimationBase {
    DESCRIBED
public:
    void Animate(float scrollPercent, Node& parent, LayoutGroup*, Node& child) const override;

    float angleRange = 60;           // degrees, across the whole content
    float transitionOutScale = 0.8f;  // of a card that is one content's width away
    float scrollOvershootLimit = 1;
};

class ScrollChildAnimator : public Component {
    DESCRIBED
public:
    void UpdateChildren();  // also after some have come or gone

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateChildren(); }

    Ref<ScrollChildAnimationBase> scrollAnimation;
    Ref<ScrollRectPro> scroll;
};

}  // namespace Kelmo
