#include "ui/widgets/explanation_box.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ExplanationBox, property<&T::canvasGroup, &T::messageText>())

void ExplanationBox::Show(const std::string& message, EMessageType) {
    messageText->text = message;
    SetVisible(true);
    SafeKill(tween, true);
    node->scale = {0.75f, 0.75f, 0.75f};
    tween = Animate().Append(To<&Node::scale>(*node, {1, 1, 1}, 0.25f, ease::OutBack));
}

void ExplanationBox::SetVisible(bool visible) {
    if (!canvasGroup) return node->SetActive(visible);
    canvasGroup->alpha = visible ? 1 : 0;
    canvasGroup->interactable = canvasGroup->blocksTouches = visible;
}

}  // namespace Kelmo
