// The buttons below the palette: begin again, show the picture to trace, go on.
#pragma once

#include "questions/colouring/coloring_picture_model.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::Mission {

class ButtonPanel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ColoringPictureModel&);
    void OfferUndo(bool);  // in place of the bin, which has just been used
    void OfferNext(bool);

private:
    Ref<ActionButtonIcon> clearButton, hintButton, nextButton;
    Ref<Sprite> clearIcon, undoIcon, hintIcon, nextIcon;
};

// The veil behind the open menu of tools.
class OverlayInputDetector : public BehaviourV2, public ClickHandler {
    DESCRIBED
    void OnClick(Pointer&) override;
};

void GiveCommand(ActionButtonIcon&, const Ref<Sprite>& icon, const Command<>& command);

}  // namespace Kelmo::App::Mission
