// Where on the server things are, relative to the address of its API.
#pragma once

#include "core/engine.h"
#include "engine/files/resources.h"

namespace Kelmo {

class KelmoURLConfiguration : public Object {
    DESCRIBED
public:
    KelmoURLConfiguration() = default;
    explicit KelmoURLConfiguration(const Ref<Resources>&);

    std::string logAppEvent, metrics, exceptions, pushRegister, appReview, logging;
    std::string parentHome, parentRegister, parentRegisterEmailName;
    std::string webLogin, loginMe, init;
    std::string termsAndConditions;  // for the browser
    std::string home, weekGoal, playerData, messages, activity;
    std::string friends, shop, profile, library, liveBattleRooms, recoverPassword, recoverUsername;
    std::string wssNode, testManager;
};

}  // namespace Kelmo
