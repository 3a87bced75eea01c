// A parent gives a child a nickname and a password of its own, with which the device then logs in.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "net/data/data_spec.h"
#include "parent/pages/form_field.h"
#include "parent/signup/signup_account_manager.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class StudentOnboardingModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "StudentOnboarding";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<ApiAction> editProfileAction;
    std::string childUsername;
};

// What the server finds wrong with each field.
class StudentEditProfileResponse : public Object {
    DESCRIBED
public:
    std::vector<std::string> username, parent_password, new_password;
};

class StudentOnboardingManager : public Object {
    DESCRIBED
public:
    StudentOnboardingManager(Ref<Bus> bus, Ref<IDataManager> dataManager)
        : bus(std::move(bus)), dataManager(std::move(dataManager)) {}

    void SaveCredentials(const Ref<ApiAction>&, const std::string& nickname, const std::string& newPassword,
                         const std::string& parentPassword);

private:
    const Ref<Bus> bus;
    const Ref<IDataManager> dataManager;
};

class StudentOnboardingScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentOnboardingModel>&);

private:
    void AfterAwake() override;
    void Save();
    void OnEndSuccess(const Json& reply);
    void ShowRefusal(const Json& reply);
    void ShowErrors(const StudentEditProfileResponse&);
    void Close();

    Ref<Babel> babel;
    Ref<SignupAccountManager> signupAccountManager;
    Ref<StudentOnboardingManager> manager;
    Ref<FormField> parentPasswordInput, nicknameInput, passwordInput;
    Ref<TheButton> confirmButton;
    Ref<ApiAction> editProfileAction;
};

}  // namespace Kelmo
