// Opens accounts for parents: a light one from the address that a guest leaves, or a full one with a password.
#pragma once

#include "core/bus.h"
#include "core/config/url_configuration.h"
#include "net/api/api_service.h"

namespace Kelmo {

class ParentAccountFormErrors;
struct SignupData;

namespace SignupSignals {
inline constexpr Command<SignupData> cmd_EmailOnly_Create{"cmd://iap/signup-accounts/email-only/create"};
inline constexpr Command<> cmd_EmailOnly_Success{"cmd://iap/signup-accounts/parent-success/email-only"};
inline constexpr Command<Ref<ParentAccountFormErrors>> cmd_EmailOnly_Errored{
    "cmd://iap/signup-accounts/email-only/errored"};
inline constexpr Command<Json> model_ParentCreated{"model://parent-account/created"};  // the user
inline constexpr Command<Ref<ParentAccountFormErrors>> cmd_Errored{"cmd://iap/signup-accounts/errored"};
inline constexpr Command<> cmd_ChildHasLogin{"cmd://studentonboarding/save-success/done"};
}  // namespace SignupSignals

struct SignupData {
    std::string name, email, educationClass, user_id;
};

struct ParentAccountFormData {
    std::string name, email, password;
};

// Goes with both commands for errors.
class ParentAccountFormErrors : public Object {
    DESCRIBED
public:
    std::string ToString() const;  // a message a line

    std::vector<std::string> fullname, email_address, password, education_class;
};

class SignupAccountManager : public Object {
    DESCRIBED
public:
    SignupAccountManager(Ref<Bus>, Ref<KelmoURLConfiguration>, Named<Ref<IApiService>, "SafeBasicAuth">,
                         Named<Ref<IApiService>, "SafeOAuth2">);

    void SignupWithEmailAndNameOnly(const SignupData&);
    void CreateParent(const ParentAccountFormData&, const std::string& educationClass);
    void ForgetPassword() { tempPassword.clear(); }

    std::string tempPassword;  // of the parent who has just signed up, until the child has its own; in memory only

private:
    Ref<POSTRequest> Form(const std::string& path, TextMap fields,
                          const Command<Ref<ParentAccountFormErrors>>& errorCommand) const;

    const Ref<Bus> bus;
    const Ref<KelmoURLConfiguration> urls;
    const Ref<IApiService> apiService, guestsApiService;
};

}  // namespace Kelmo
