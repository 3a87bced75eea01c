#include "core/config/url_configuration.h"

namespace Kelmo {

DESCRIBE(KelmoURLConfiguration, constructor<T, Ref<Resources>>(), singleton(),
         json<&T::logAppEvent, &T::metrics, &T::exceptions, &T::pushRegister, &T::appReview, &T::logging>(),
         json<&T::parentHome, &T::parentRegister, &T::parentRegisterEmailName>(),
         json<&T::webLogin, &T::loginMe, &T::init, &T::termsAndConditions>(),
         json<&T::home, &T::weekGoal, &T::playerData, &T::messages, &T::activity>(),
         json<&T::friends, &T::shop, &T::profile, &T::library, &T::liveBattleRooms, &T::recoverPassword,
              &T::recoverUsername>(),
         json<&T::wssNode, &T::testManager>())

KelmoURLConfiguration::KelmoURLConfiguration(const Ref<Resources>& resources) {
    resources->Fill(*this, "KelmoURLConfiguration");
}

}  // namespace Kelmo
