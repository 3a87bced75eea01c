// The hints that a child has not seen yet.
#pragma once

#include "core/smart_logger.h"
#include "net/data/data_manager.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

class OnboardingManager : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("OnboardingTypes"); }

    bool NeedsOnboarding(const std::string& type) const;
    void OnOnboardingDone(const std::string& type);  // tells the server, which says what is left

    std::vector<std::string> needs_onboarding;
    Ref<ApiAction> onboarding_done;

private:
    SmartLogger& logger = SmartLogger::GetLogger<OnboardingManager>();
    Ref<IDataManager> dataManager;
};

}  // namespace Kelmo::App::Mission
