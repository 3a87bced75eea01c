// A text or a picture in the same place.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"

namespace Kelmo {

class TextImageLabelManager : public Component {
    DESCRIBED
public:
    void ShowImageOnly(const Ref<Sprite>&);
    void ShowTextOnly();

private:
    Ref<Text> text;
    Ref<Picture> image;
};

}  // namespace Kelmo
