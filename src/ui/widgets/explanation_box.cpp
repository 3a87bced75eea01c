#include "ui/widgets/explanation_box.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo {

DESCRIBE(ExplanationBox, property<&T::canvasGroup, &T::messageText>())

void ExplanationBox::Show(const std::string& message, EMessageType) {
    messageText->text = message;
    Appear(true);
    SafeKill(tween, true);
    node->scale = {0.75f, 0.75f, 0.75f};
    tween = Animate().Append(To<&Node::scale>(*node, {1, 1, 1}, 0.25f, ease::OutBack));
}

void ExplanationBox::Appear(bool visible) {
    if (!canvasGroup) return node->SetActive(visible);
    UIExtension::SetVisible(*canvasGroup, visible);
}

}  // namespace Kelmo
