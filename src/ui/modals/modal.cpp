#include "ui/modals/modal.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(Modal, extends<Component>(), property<&T::background, &T::modalContainer, &T::closeButton>())

void Modal::OnEnabled() {
    SafeKill(scaleIn, true);
    const Color shade = std::exchange(background->color, {0, 0, 0, 0});
    modalContainer->scale = {0.8f, 0.8f, 1};
    scaleIn = Animate()
        .Append(To<&Node::scale>(*modalContainer, {1, 1, 1}, 0.2f, ease::OutQuart))
        .Join(To<&Picture::color>(*background, shade, 0.4f));
}

void Modal::OnClick(Pointer& pointer) {
    const bool isBeside = pointer.over.Get() == node;
    if (pointer.id <= 0 && enabledCloseButton && isBeside) closeButton->WhenClicked();
}

void Modal::EnableCloseButton(bool enabled) {
    enabledCloseButton = enabled && closeButton;
    if (closeButton) closeButton->node->SetActive(enabled);
}

}  // namespace Kelmo::App::UI
