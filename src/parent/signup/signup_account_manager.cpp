#include "parent/signup/signup_account_manager.h"
#include "core/signals/login_signals.h"

namespace Kelmo {

DESCRIBE(ParentAccountFormErrors, json<&T::fullname, &T::email_address, &T::password, &T::education_class>())
DESCRIBE(SignupAccountManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<KelmoURLConfiguration>, Named<Ref<IApiService>, "SafeBasicAuth">,
                Named<Ref<IApiService>, "SafeOAuth2">>(),
    on<&T::SignupWithEmailAndNameOnly>(SignupSignals::cmd_EmailOnly_Create),
    on<&T::ForgetPassword>(SignupSignals::cmd_ChildHasLogin, LoginSignals::cmd_Logout, SignupSignals::cmd_Errored))

std::string ParentAccountFormErrors::ToString() const {
    std::string text;
    for (const std::string& message : email_address) text += (text.empty() ? "" : "\n") + message;
    for (const auto* messages : {&fullname, &password, &education_class})
        for (const std::string& message : *messages) text += "\n" + message;
    return text;
}

SignupAccountManager::SignupAccountManager(Ref<Bus> bus, Ref<KelmoURLConfiguration> urls,
                                           Named<Ref<IApiService>, "SafeBasicAuth"> asApp,
                                           Named<Ref<IApiService>, "SafeOAuth2"> asGuest)
    : bus(std::move(bus)), urls(std::move(urls)), apiService(asApp), guestsApiService(asGuest) {
    this->bus->Register(*this);
}

Ref<POSTRequest> SignupAccountManager::Form(const std::string& path, TextMap fields,
                                            const Command<Ref<ParentAccountFormErrors>>& errorCommand) const {
    const auto request = Make<POSTRequest>(Make<ApiAction>(path));
    request->postParameters = std::move(fields);
    request->onError = [bus = bus, errorCommand](int, const Json& reply) {
        const auto errors = Make<ParentAccountFormErrors>();
        if (reply.contains("form_errors")) Fill(*errors, reply.at("form_errors"));
        bus->Publish(errorCommand, errors);
    };
    return request;
}

void SignupAccountManager::SignupWithEmailAndNameOnly(const SignupData& data) {
    const TextMap fields{{"fullname", data.name},
                         {"email_address", data.email},
                         {"education_class", data.educationClass},
                         {"guest_user_id", data.user_id}};
    const Ref<POSTRequest> request = Form(urls->parentRegisterEmailName, fields, SignupSignals::cmd_EmailOnly_Errored);
    request->onSuccess = [bus = bus](const Json&) { bus->Publish(SignupSignals::cmd_EmailOnly_Success); };
    guestsApiService->POST(request);  // else anybody could name any guest
}

void SignupAccountManager::CreateParent(const ParentAccountFormData& data, const std::string& educationClass) {
    tempPassword = data.password;
    const TextMap fields{{"fullname", data.name},
                         {"email_address", data.email},
                         {"password", data.password},
                         {"education_class", educationClass},
                         {"anonymous_user_id", ""}};
    const Ref<POSTRequest> request = Form(urls->parentRegister, fields, SignupSignals::cmd_Errored);
    request->onSuccess = [bus = bus](Json& reply) { bus->Publish(SignupSignals::model_ParentCreated, reply["user"]); };
    request->onAbort = Guarded(*this, [this] { ForgetPassword(); });
    apiService->POST(request);
}

}  // namespace Kelmo
