#include "mission/session/onboarding_manager.h"

namespace Kelmo::App::Mission {

DESCRIBE(OnboardingManager,
    singleton(),
    inject<&T::dataManager>(),
    tells<&T::ProvideSpec>(),
    json<&T::needs_onboarding, &T::onboarding_done>())

bool OnboardingManager::NeedsOnboarding(const std::string& type) const {
    return std::ranges::find(needs_onboarding, type) != needs_onboarding.end();
}

void OnboardingManager::OnOnboardingDone(const std::string& type) {
    std::erase(needs_onboarding, type);  // the next question may come before the reply
    const auto request = Make<POSTRequest>(onboarding_done);
    request->postParameters = {{"onboarding_type", type}};
    dataManager->POST(request, [this](const Json&, bool) { logger.Debug("Post Done"); });
}

}  // namespace Kelmo::App::Mission
