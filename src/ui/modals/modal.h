// The frame of a popup, which grows in while the screen behind it darkens. A tap beside the popup closes it.
//
//     veil: anchors=fill
//         Picture catchesTouches=false color=TonesBlack
//     frame: anchors=fill
//         Graphic
//         Modal background=veil modalContainer=popup closeButton=close
//         popup: ...
#pragma once

#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::UI {

class Modal : public Component, public ClickHandler {
    DESCRIBED
public:
    void EnableCloseButton(bool enabled);  // without it, taps beside the popup do nothing

private:
    void OnCreated() override { enabledCloseButton = closeButton && closeButton->node->IsSwitchedOn(); }
    void OnEnabled() override;
    void OnClick(Pointer&) override;

    Ref<Picture> background;
    Ref<Node> modalContainer;
    Ref<CommandButton> closeButton;
    Ref<Sequence> scaleIn;
    bool enabledCloseButton = false;
};

}  // namespace Kelmo::App::UI

namespace Kelmo {
using App::UI::Modal;
}
