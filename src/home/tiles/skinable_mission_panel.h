// A panel that takes its colour from whichever skin it is given.
#pragma once

#include "engine/drawing/picture.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo::App::Mission {

class SkinableMissionPanel : public Component, public ISkinable {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>&, bool enabled) override;
    void SetDefaultSkin() { img->color = _skin->panel; }
    void SetDownSkin() { img->color = _skin->button_down; }

private:
    void OnCreated() override { ApplySkin(skin, true); }

    Ref<SkinModel> skin;  // unless it is given another one
    Ref<SkinModel> _skin;
    Ref<Picture> img;
};

}  // namespace Kelmo::App::Mission
