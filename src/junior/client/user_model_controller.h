// The child that plays.
#pragma once

#include "junior/common/service.h"
#include "net/request/oauth2_token.h"

namespace Kelmo::Junior {

struct UserModel {
    std::string id;  // names its saved worlds
    std::string name;
    bool isNew = false;
    Ref<OAuth2Token> token;
};

class UserModelController : public Service {
public:
    using Service::Service;

    void SetOAuthToken(const Ref<OAuth2Token>& token) { userModel.token = token; }
    bool HasUserModel() const { return userModel.token != nullptr; }

    UserModel userModel;
};

}  // namespace Kelmo::Junior
