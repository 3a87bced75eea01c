// Takes the eyes and the tail's light out of whichever pose of Kelmo the picture beside it shows, so that they can
// move. Tells his animation of each touch, as "Touched".
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class LivingKelmo : public Component {
    DESCRIBED
    void OnCreated() override { picture = node->Get<Picture>(); }
    void OnEnabled() override { ShowParts(); }
    void OnUpdate(float) override;
    void OnLateUpdate(float) override { ShowParts(); }
    void ShowParts();

    Ref<Picture> picture, eyes, light;
    Ref<Sprite> pose;  // whose parts are shown
};

}  // namespace Kelmo
