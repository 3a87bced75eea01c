// The messages of Lexora, the programme that helps children with their language.
#pragma once

#include "core/i18n/babel.h"
#include "core/utilities/kelmo_colors.h"
#include "home/content/route_models.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/the_button.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class MissionContext;

// Nothing can be played until the parents have chosen a provider. The child may wait for that here.
class ChooseProviderScreen : public RouteScreen, public IScreenBack, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<ChooseProviderScreenModel>&);
    bool IsBackDisabled() const override { return true; }
    void OnAppResume() override { LookAgain(); }

private:
    void LookAgain();

    Ref<Babel> babel;
    Ref<Text> titleLabel, descriptionLabel;
    Ref<TheButton> logoutButton;
};

// A word of the provider, before its test or after a mission. With nothing below it, its buttons are the only way on.
class ProviderMessageScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<ProviderMessageScreenModel>&);
    void ApplyModel(const Payload& model, const Ref<MissionContext>&);  // as missions call their screens
    bool IsBackDisabled() const override { return true; }
    void ClickLogout();

private:
    void AfterAwake() override;
    void OnDestroyed() override;

    Ref<KelmoColors> kelmoColors;
    Ref<ContentImage> backgroundImage, providerMainImage;
    Ref<Text> titleLabel, descriptionLabel;
    Ref<TheButton> actionButton;
    Ref<IButton> logout;
    EKelmoColor textColor = EKelmoColor::KelmoSRDark;
};

}  // namespace Kelmo::App::Mission
