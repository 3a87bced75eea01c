// On a WideScreen, the text on its node has another size, or stands at the left, beside a picture.
#pragma once

#include "engine/text/text.h"

namespace Kelmo {

using namespace Engine;

class TextOnWideScreen : public Component {
    DESCRIBED
    void OnCreated() override { otherwise = node->Get<Text>()->style; }
    void FitNode(Axis) override;

    float size = 0;
    bool isLeft = false;
    TextStyle otherwise;
};

}  // namespace Kelmo
