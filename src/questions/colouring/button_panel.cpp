#include "questions/colouring/button_panel.h"
#include "engine/scene/setting.h"
#include "questions/colouring/coloring_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(ButtonPanel,
    child<&T::clearButton>("ClearButton"),
    child<&T::hintButton>("HintButton"),
    child<&T::nextButton>("NextButton"),
    property<&T::clearIcon, &T::undoIcon, &T::hintIcon, &T::nextIcon>())
DESCRIBE(OverlayInputDetector)

void GiveCommand(ActionButtonIcon& button, const Ref<Sprite>& icon, const Command<>& command) {
    const auto model = Make<ButtonModel>();
    model->image = icon;
    model->SetCommand(command);
    button.ApplyModel(model);
}

void ButtonPanel::ApplyModel(const ColoringPictureModel& model) {
    OfferUndo(false);
    OfferNext(true);
    GiveCommand(*hintButton, hintIcon, ColoringSignals::cmd_ShowHideHint);
    GiveCommand(*nextButton, nextIcon, ColoringSignals::cmd_Next);
    hintButton->node->SetActive(model.IsFreedraw() && model.image_url_sprite);
}

void ButtonPanel::OfferUndo(bool on) {
    GiveCommand(*clearButton, on ? undoIcon : clearIcon, ColoringSignals::cmd_ClearCanvas);
}

void ButtonPanel::OfferNext(bool on) { nextButton->node->Get<IButton>()->SetInteractable(on); }

void OverlayInputDetector::OnClick(Pointer&) { bus->Publish(ColoringSignals::cmd_ClickedToolOverlay); }

}  // namespace Kelmo::App::Mission
