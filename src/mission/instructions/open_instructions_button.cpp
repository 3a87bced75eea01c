#include "mission/instructions/open_instructions_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(OpenInstructionsButton, child<&T::image>("icon"))

void OpenInstructionsButton::SetIsClickable(bool isClickable) {
    node->Get<IButton>()->SetInteractable(isClickable);
    image->color.a = isClickable ? 1 : 0.5f;
}

}  // namespace Kelmo::App::Mission
