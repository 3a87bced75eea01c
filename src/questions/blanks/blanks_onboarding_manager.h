// Shows a child who fills in blanks for the first time how that is done.
#pragma once

#include "core/i18n/babel.h"
#include "engine/skeleton/skeleton_graphic.h"
#include "mission/session/onboarding_manager.h"
#include "questions/onboarding/onboarding_qt.h"

namespace Kelmo::App::Mission {

class FillInBlanksOnboardingManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& onboarding_type);  // shows it when it is needed

private:
    void ShowExample();
    void OnStart();

    Ref<Babel> babel;
    Ref<OnboardingManager> onboardingManager;
    Ref<ILocaleManager> localeManager;
    Ref<SkeletonGraphic> animation;
    Ref<Text> exampleText;  // which the animation completes
    std::string onboarding_type;
};

}  // namespace Kelmo::App::Mission
