// The older page of a child, on the older stack of screens: what it has earned, and the way out.
#pragma once

#include "account/users/base_user.h"
#include "core/builders/screen_contracts.h"
#include "core/config/configuration.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

class ProfileChildScreen : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void WhenBack() override {}
    void WhenLogoutClicked();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void WhenUserChanged(const Ref<BaseUser>&);

    Ref<Babel> babel;
    Ref<IConfiguration> configuration;
    Ref<KelmoButtonContent> debugButton;
    Ref<Text> logoutText, versionText, profileTitle, badgeXpLevel, badgeXpText, badgeCoinsText;
};

}  // namespace Kelmo
