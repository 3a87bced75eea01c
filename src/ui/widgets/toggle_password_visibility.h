// The eye in a field for passwords, which shows and hides what is typed: the template `password_field`.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/text/input_field.h"

namespace Kelmo::App::UI {

// It takes the press, which would otherwise move the caret of the field.
class TogglePasswordVisibility : public BehaviourV2, public PressHandler, public ClickHandler {
    DESCRIBED
public:
    void TogglePassword();

private:
    void AfterAwake() override;
    void OnClick(Pointer&) override { TogglePassword(); }
    void ShowIcon();

    Ref<KelmoColors> colors;
    Ref<InputField> passwordField;  // the nearest one above
    Ref<Picture> icon;
    Ref<Sprite> openPasswordImage, closedPasswordImage;
    EKelmoColor visibleColor = EKelmoColor::KelmoJRPrimary, notVisibleColor = EKelmoColor::KelmoJRVeryDark;
};

}  // namespace Kelmo::App::UI
