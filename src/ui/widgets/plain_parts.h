// Components that only name something in a template, or hold its settings.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"
#include "engine/scene/node.h"

namespace Kelmo {

class BevelDropdown : public Component {
    DESCRIBED
};

// Every Picture can show vector art; this name says that it does.
class SVGImage2 : public Picture {
    DESCRIBED
};

class CircleGenerator : public Component {
    DESCRIBED
public:
    struct CircleGeneratorModel {
        Ref<Graphic> rend;  // the line that draws it
        int points = 5;
        float yScale = 1, radius = 0;
        Color color;
    };

    std::vector<CircleGeneratorModel> circles;
};

// Has its parent laid out anew when its own size has changed.
class DimensionChangeNotifier : public Component {
    DESCRIBED
    void OnResized() override { node->Parent()->LayOut(); }
};

}  // namespace Kelmo
