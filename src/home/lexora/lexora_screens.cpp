#include "home/lexora/lexora_screens.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/websocket_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChooseProviderScreen,
    inject<&T::babel>(),
    property<&T::titleLabel, &T::descriptionLabel, &T::logoutButton>(),
    applies<&T::ApplyModel>(),
    on<&T::LookAgain>(UserSignals::cmd_FamilyChanged, WebSocketSignals::cmd_WebSocket_Got_Welcome))
DESCRIBE(ProviderMessageScreen,
    inject<&T::kelmoColors>(),
    property<&T::backgroundImage, &T::providerMainImage, &T::titleLabel, &T::descriptionLabel>(),
    property<&T::actionButton, &T::logout, &T::textColor>(),
    applies<static_cast<void (T::*)(const Ref<ProviderMessageScreenModel>&)>(&T::ApplyModel)>())

void ChooseProviderScreen::ApplyModel(const Ref<ChooseProviderScreenModel>&) {
    titleLabel->text = babel->GetText("Welcome to Lexora!");
    descriptionLabel->text = babel->GetText(
        "Your parents haven't chosen a Lexora provider. Make sure they choose a provider on their account.");
    logoutButton->ApplyModel(ButtonFor(babel->GetText("Log out"), LoginSignals::cmd_Logout));
}

void ChooseProviderScreen::LookAgain() { bus->Publish(HomeSignals::cmd_start_root_api); }

void ProviderMessageScreen::AfterAwake() {
    logout->onClick.Add(*this, [this] { ClickLogout(); });
}

void ProviderMessageScreen::ApplyModel(const Ref<ProviderMessageScreenModel>& model) {
    backgroundImage->ApplyModel(model->background_image_url);
    providerMainImage->ApplyModel(model->provider_ident_image_url);
    titleLabel->text = model->title;
    descriptionLabel->text = model->description;
    descriptionLabel->color = (*kelmoColors)[textColor];
    const auto action = Make<ButtonModel>();
    action->text = model->button_text;
    action->command = model->command;
    action->source = model->source;
    actionButton->ApplyModel(action);
}

void ProviderMessageScreen::ApplyModel(const Payload& model, const Ref<MissionContext>&) {
    ApplyModel(model.As<Ref<ProviderMessageScreenModel>>());
}

// Messages were held back, so that none disturbs the child before its test or during it.
void ProviderMessageScreen::OnDestroyed() { bus->Publish(NotificationSignals::cmd_Resume); }

void ProviderMessageScreen::ClickLogout() { bus->Publish(LoginSignals::cmd_Logout); }

}  // namespace Kelmo::App::Mission
