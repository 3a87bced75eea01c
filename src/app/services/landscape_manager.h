// Holds the device upright or on its side, as the child has chosen where its school allows a choice.
// Phones stay upright unless their user wants them otherwise.
#pragma once

#include "account/users/base_user.h"
#include "app/services/dynamic_optimizer.h"
#include "engine/database/preferences.h"

namespace Kelmo {

class LandscapeManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr const char* SCREEN_ORIENTATION_KEY = "screen_orientation";
    static constexpr const char* PORTRAIT = "portrait";
    static constexpr const char* LANDSCAPE = "landscape";
    static constexpr const char* NOT_APPLICABLE = "not_applicable";

    static void Remember(Preferences&, bool isLandscape);

    std::string LandscapeFeature() const;  // one of the above
    void ChangeLandscapeFeature(const std::string& feature) { landscapeFeature = feature; }

private:
    void AfterAwake() override;
    void WhenWelcomeModelAvailable(const Ref<BaseUser>&);
    void CheckScreenOrientation();
    void ScaleScreen(const std::string& orientation);
    void ScalePhoneLandscape(ScreenOrientation);
    void ChangeScreenOrientation(const std::string& orientation);
    Ref<LandscapeManager> Provide() { return *this; }

    bool isTablet = false;
    Ref<Device> device;
    Ref<Preferences> preferences;
    Ref<DynamicOptimizer> dynamicOptimizer;
    Ref<Sequence> orientationSequence;
    std::string landscapeFeature = NOT_APPLICABLE;
};

}  // namespace Kelmo
