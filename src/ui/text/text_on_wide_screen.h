// On a WideScreen, the text on its node has another size or colour, or stands at the left, beside a picture.
#pragma once

#include "engine/text/text.h"

namespace Kelmo {

using namespace Engine;

class TextOnWideScreen : public Component {
    DESCRIBED
    void OnCreated() override;
    void FitNode(Axis) override;

    float size = 0, lineSpacing = 0;
    float fromHeight = 0;  // only on screens that have it: those of phones are lower
    bool isLeft = false;
    Color color{0, 0, 0, 0};  // as ever
    TextStyle otherwise;
    Color otherColor;
};

}  // namespace Kelmo
