#include "app/services/landscape_manager.h"
#include "app/bootstrap/bootstrap_the_app.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(LandscapeManager,
    singletonModule(),
    inject<&T::isTablet>("isTablet"),
    inject<&T::device, &T::preferences, &T::dynamicOptimizer>(),
    providesSingleton<&T::Provide>(),
    on<&T::WhenWelcomeModelAvailable>(UserSignals::model_CurrentUser),
    on<&T::CheckScreenOrientation>(ScreenStackSignals::cmd_CheckOrientation),
    on<&T::ScaleScreen>(ScreenStackSignals::cmd_ScaleScreen),
    on<&T::ScalePhoneLandscape>(ScreenStackSignals::cmd_ScaleScreenPhone),
    on<&T::ChangeScreenOrientation>(ScreenStackSignals::cmd_ChangeScreenOrientation))

void LandscapeManager::Remember(Preferences& preferences, bool isLandscape) {
    preferences.Set(SCREEN_ORIENTATION_KEY, std::string(isLandscape ? LANDSCAPE : PORTRAIT));
}

void LandscapeManager::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    dynamicOptimizer->OnOrientationChanged.Add(*this, [this](ScreenOrientation now) { ScalePhoneLandscape(now); });
    CheckScreenOrientation();
}

std::string LandscapeManager::LandscapeFeature() const {
    if (device->facts.staysOnItsSide) return LANDSCAPE;
    return isTablet ? landscapeFeature : PORTRAIT;
}

void LandscapeManager::CheckScreenOrientation() {
    const std::string stored = preferences->Text(SCREEN_ORIENTATION_KEY, PORTRAIT);
    device->Turn(isTablet && stored == LANDSCAPE);
    ScaleScreen(stored);
}

void LandscapeManager::WhenWelcomeModelAvailable(const Ref<BaseUser>& user) {
    if (!user) return;
    landscapeFeature = user->landscape_feature;
    const std::string wanted = LandscapeFeature();
    if (preferences->Text(SCREEN_ORIENTATION_KEY) != wanted) preferences->Set(SCREEN_ORIENTATION_KEY, wanted);
    CheckScreenOrientation();
}

// Whoever chooses this way up in the app holds the device so.
void LandscapeManager::ChangeScreenOrientation(const std::string& orientation) {
    device->facts.staysOnItsSide &= orientation == LANDSCAPE;
    preferences->Set(SCREEN_ORIENTATION_KEY, orientation);
    CheckScreenOrientation();
    device->Turn(orientation == LANDSCAPE);
}

// A display that turns has its new size only when it has turned.
void LandscapeManager::ScaleScreen(const std::string& orientation) {
    if (orientationSequence) orientationSequence->Stop();
    const auto scale = [this] { dynamicOptimizer->SetupResolution(DynamicOptimizer::DefaultResolutionScale); };
    if (orientation == PORTRAIT) return scale();
    orientationSequence = Animate().Wait(2).Call(scale);
}

void LandscapeManager::ScalePhoneLandscape(ScreenOrientation orientation) {
    const bool isOnItsSide = device->facts.staysOnItsSide || orientation == ScreenOrientation::Landscape;
    if (!isTablet) BootstrapTheApp::SetupScreenPhoneScale(node->stage, isOnItsSide);
}

}  // namespace Kelmo
