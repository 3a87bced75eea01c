// Changes the code of the login page into the child's token.
#pragma once

#include "junior/client/user_model_controller.h"

namespace Kelmo::Junior {

class UserManagerApiController : public Service {
public:
    using Service::Service;

    void FetchUser();

    Event<> OnUserLoaded;
    Event<> OnUserFailed;

private:
    void OnLoginSuccess(const Ref<OAuth2Token>&);
    void OnLoginError(const std::string& error);
};

}  // namespace Kelmo::Junior
