// Changes the code of the login page into the child's token.
#pragma once

#include "junior/client/user_model_controller.h"

namespace Kelmo::Junior {

class UserManagerApiController : public Service {
public:
    using Service::Service;

    void FetchUser();

    Event<> OnUserLoaded;
    Event<bool> OnUserFailed;  // whether the server has refused the code, which will then never do

private:
    void OnLoginSuccess(const Ref<OAuth2Token>&);
    void OnLoginError(const std::string& error);
};

}  // namespace Kelmo::Junior
