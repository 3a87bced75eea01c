// The badge with a child's level, which is small enough for headers and rows.
#pragma once

#include "engine/text/text.h"
#include "ui/effects/chromatic_effect.h"

namespace Kelmo {

struct XPIconModel {
    std::string level;
    bool unlocked = true;
    bool CanCollect = false;  // it shimmers
};

std::string LargeBadgeOf(int level);  // the picture for where there is room; it grows richer with the level

class XPIcon : public Component {
    DESCRIBED
public:
    void ApplyModel(const XPIconModel&);

private:
    struct ColorSet {
        Color text, foreground;
    };

    Ref<Picture> front;
    Ref<ChromaticAnimator> animator;
    Ref<Text> levelId;
    ColorSet futureSet, obtainedSet, collectSet;
};

}  // namespace Kelmo
