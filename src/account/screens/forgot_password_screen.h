// Asks for the nickname, or else for the e-mail address, of whoever has forgotten how to log in.
#pragma once

#include "account/login/login_manager.h"
#include "account/login/recover_credentials_manager.h"
#include "core/i18n/babel.h"
#include "engine/text/input_field.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class ForgotPasswordScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ForgotPassword";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Route> ForgotPasswordRoute();
    static Ref<Route> ForgotNicknameRoute();

    std::string command;  // of the button
    bool isForgotPassword = false;
    std::function<bool(const std::string&)> validation;
};

class ForgotPasswordScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<ForgotPasswordScreenModel>&);

private:
    using Sending = void (RecoverCredentialsManager::*)(const std::string&, RecoverCredentialsManager::Answer);

    void SendPasswordRecovery() { Send(&RecoverCredentialsManager::SendRecoveryPassword); }
    void SendNicknameRecorvery() { Send(&RecoverCredentialsManager::SendRecoveryNickName); }
    void Send(Sending);
    void OnSuccess();
    void Explain(const std::string& text);
    std::string WhatIsWrong() const;
    void GoBack();

    Ref<Babel> babel;
    Ref<ILoginManager> loginManager;
    Ref<RecoverCredentialsManager> manager;
    Ref<Text> headerText, bodyText, explanation;
    Ref<InputField> inputField;
    Ref<TheButton> sendButton;
    Ref<ForgotPasswordScreenModel> model;
};

}  // namespace Kelmo
