// An icon with a number beside it.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"

namespace Kelmo {

class IconLabel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<Sprite>& icon, const std::string& text);  // without a text, it says "0"

private:
    Ref<Text> label;
    Ref<Picture> img;
};

// The pictures of a button's icon, for components that choose between them.
class IconSprites : public Component {
    DESCRIBED
public:
    Ref<Picture> buttonIcon;
    Ref<Sprite> normal, highlighted, pressed, disabled;
};

}  // namespace Kelmo
