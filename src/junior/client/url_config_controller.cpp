#include "junior/client/url_config_controller.h"
#include "core/platform/platform.h"
#include "junior/client/configuration.h"

namespace Kelmo::Junior {

void URLConfigController::OnLoaded() {
    using T = URLConfigController;
    static constexpr std::pair<std::string_view, std::string T::*> addresses[] = {
        {"loginUrl", &T::loginUrl},   {"tokenUrl", &T::tokenUrl}, {"baseUrl", &T::baseUrl},
        {"worldPath", &T::worldPath}, {"initPath", &T::initPath}, {"elementsPath", &T::elementsPath},
        {"eventUrl", &T::eventUrl},   {"errorUrl", &T::errorUrl},
    };
    const Ref<Resources> resources = stage.Shared<Platform>().resources;
    const Json document = resources->Document("JuniorConfiguration").value();
    for (const auto& [key, field] : addresses) this->*field = ValueAt<std::string>(document, key);

    const BuildSettings settings(resources);
    const bool isStaging = ReadConfiguration(stage)->IsStaging();
    client_id = settings.ClientId(isStaging);
    client_secret = settings.ClientSecret(isStaging);
}

}  // namespace Kelmo::Junior
