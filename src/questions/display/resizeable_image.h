// A picture as wide as what it lies in, and as high as that makes it.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class ResizeableImage : public Component {
    DESCRIBED
public:
    void ApplyModel(const Ref<Sprite>&);

private:
    Routine FitWidth();
    void SetHeight(float);

    Ref<Picture> image;
    Ref<Node> parentLayoutElement;  // gets the same height; only where nothing else governs it
};

}  // namespace Kelmo
