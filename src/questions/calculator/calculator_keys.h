// The keys of the calculator, each of which publishes its command.
#pragma once

#include "ui/buttons/the_button.h"
#include "ui/images/image_set.h"

namespace Kelmo::App::Mission {

class ButtonsController : public BehaviourV2 {
    DESCRIBED
public:
    void SetConfirmButtonState(bool isUsable) { confirm->Button()->SetInteractable(isUsable); }

private:
    void OnStarted() override;

    Ref<IImageSetManager> images;
    std::vector<Ref<TheButton>> numberButtons;  // from zero to nine
    Ref<TheButton> comma, clear, confirm;
};

}  // namespace Kelmo::App::Mission
