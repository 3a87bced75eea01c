// The table in the colours of a subject, with the band that a header stands on.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::CardMission {

class CardTable : public Component {
    DESCRIBED
public:
    void Paint(const SkinModel&);

private:
    Ref<Picture> panelImage, pattern, band, bandEdge;
    Ref<Text> title;
};

}  // namespace Kelmo::App::CardMission
