#include "ui/widgets/toggle_password_visibility.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(TogglePasswordVisibility,
    inject<&T::colors>(),
    property<&T::icon, &T::openPasswordImage, &T::closedPasswordImage, &T::visibleColor, &T::notVisibleColor>())

void TogglePasswordVisibility::AfterAwake() {
    passwordField = node->GetAbove<InputField>();
    ShowIcon();
}

void TogglePasswordVisibility::TogglePassword() {
    passwordField->Focus();
    passwordField->showsPassword = !passwordField->showsPassword;
    ShowIcon();
}

// It shows what a tap would do.
void TogglePasswordVisibility::ShowIcon() {
    const bool isShown = passwordField->showsPassword;
    icon->sprite = isShown ? closedPasswordImage : openPasswordImage;
    icon->color = (*colors)[isShown ? notVisibleColor : visibleColor];
}

}  // namespace Kelmo::App::UI
