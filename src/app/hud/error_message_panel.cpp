#include "app/hud/error_message_panel.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ErrorMessagePanel,
    inject<&T::babel>(),
    child<&T::firstButton>("abort"),
    child<&T::secondButton>("retry"),
    child<&T::messageText>("message"),
    property<&T::dizzyQ, &T::satelliteQ, &T::QIcon, &T::background, &T::backgroundImage, &T::panel>(),
    on<&T::HideAction>(ScreenHUDSignals::Button),
    on<&T::SocketConnected>(WebSocketSignals::cmd_WebSocket_Got_Welcome))

static constexpr Anchors belowTheScreen{{0, -1}, {1, 0}}, onTheScreen{{0, 0}, {1, 1}};

void ErrorMessagePanel::OnEnabled() {
    delayRetry = 1;
    ApplyButton(*firstButton, "HUD_STOP", std::string(ScreenHUDSignals::SpinnerAbort), SkinModel::SKIN_UX_DEFAULT);
    ApplyButton(*secondButton, "HUD_RETRY", std::string(ScreenHUDSignals::Retry), SkinModel::SKIN_CTA_ORANGE);
    SetIsFirstEnabled(isFirstEnabled);
    SetIsSecondEnabled(isSecondEnabled);
}

void ErrorMessagePanel::SetIsFirstEnabled(bool on) {
    isFirstEnabled = on;
    firstButton->node->SetActive(on);
}

void ErrorMessagePanel::SetIsSecondEnabled(bool on) {
    isSecondEnabled = on;
    secondButton->node->SetActive(on);
}

void ErrorMessagePanel::ApplyButton(ModelButton& button, std::string_view text, const std::string& command,
                                    std::string_view skin) {
    const auto model = ButtonFor(babel->GetText(text), ScreenHUDSignals::Button, command);
    model->skin_code = skin;
    button.ApplyModel(model);
}

void ErrorMessagePanel::Show(const std::string& message, const std::string& first_command,
                             const std::string& second_command) {
    if (!message.empty()) SetMessageText(message);
    if (!first_command.empty()) ApplyButton(*firstButton, "HUD_STOP", first_command, SkinModel::SKIN_UX_DEFAULT);
    if (!second_command.empty()) ApplyButton(*secondButton, "HUD_RETRY", second_command, SkinModel::SKIN_CTA_ORANGE);
    SafeKill(showSequence);
    SafeKill(hideSequence, true);  // or the end of the last message would hide this one
    background->SetActive(true);
    panel->anchors = belowTheScreen;
    showSequence = Animate()
        .Append(To<&Picture::color, &Color::a>(*backgroundImage, 0.3f, 0.3f))
        .Join(To<&Node::anchors>(*panel, onTheScreen, 0.5f, ease::OutBack));
}

void ErrorMessagePanel::HideAction(const std::string& source) {
    SafeKill(hideSequence, true);
    Sequence& hide = Animate().InRealTime();
    hide.Append(To<&Picture::color, &Color::a>(*backgroundImage, 0, 0.3f).Delay(0.2f))
        .Join(To<&Node::anchors>(*panel, belowTheScreen, 0.5f, ease::InBack));
    if (source == ScreenHUDSignals::Retry) {
        if (delayRetry <= 3) ++delayRetry;
        hide.Call([this] { bus->Publish(ScreenHUDSignals::SpinnerShow); });
        hide.Wait(std::exp2(static_cast<float>(delayRetry)));
    }
    hideSequence = hide.Call([this, source] {
        background->SetActive(false);
        if (!source.empty()) bus->Publish(source);
    });
}

void ErrorMessagePanel::SocketConnected() { SafeKill(hideSequence, true); }

}  // namespace Kelmo
