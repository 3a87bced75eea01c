// Takes the place of the app's bootstrap in a test scene: the same services, the scene's own modules, and the settings
// of the run. Nothing of a real start happens.
#pragma once

#include "core/builders/screen_contracts.h"
#include "core/module_model.h"
#include "core/utilities/canvas_size_notifier.h"
#include "engine/canvas/camera.h"
#include "navigation/screen_stack.h"
#include "tools/scene/test_suite_data_set.h"
#include "ui/layout/screen_scale_helper.h"

namespace Kelmo::TDD {

class TDDInitializer : public Component, public IScreenTemplateChooser, public IBusDelegate {
    DESCRIBED

public:
    static constexpr Vec2 PortraitScreenResolution{1080, 1920}, LandscapeScreenResolution{1920, 1080};
    static constexpr float RoomForSteppers = 240;  // below the screen, in a run by hand

    ScreenSize WhichOne() const override { return screenSize; }
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;

private:
    void Prepare() override;  // before any other component of the scene
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void SetUpScreen();
    void ProvidePlaces();
    Routine LoadModules();
    std::map<std::string, Ref<ModuleModel>> ReadOverrides() const;

    Ref<IScreenTemplateChooser> Chooser() { return Ref<TDDInitializer>(*this); }
    bool IsTablet() { return screenSize == ScreenSize::Size_3x4; }
    bool IsLandscape() { return screenOriginalSize.max.x > screenOriginalSize.max.y; }
    float DragThreshold() { return dragThreshold; }
    Rect OriginalScreenSize() { return screenOriginalSize; }
    Ref<ScreenScaleHelper> ScaleHelper();
    Ref<TestSuiteDataSet> Suite() { return testSuiteDataSet; }
    std::string TestTemplate() { return testTemplate; }
    bool ManualRun() { return manualRun; }
    bool CreateScreenshots() { return createScreenshots; }
    bool OverrideScreenshots() { return overrideScreenshots; }
    float ScreenshotAcceptance() { return screenshotAcceptance; }

    Ref<ModuleModelSet> launchConfiguration;
    Ref<Camera> mainCamera;
    Ref<Node> uiTarget, animationTarget, overlayTarget, keyboardTarget;
    Ref<ScreenStack> screenEffectsTarget;
    Ref<CanvasSizeNotifier> canvasSizeNotifier;
    Ref<BootstrapTargetsChannel> bootstrapTargetsChannel;

    Ref<TestSuiteDataSet> testSuiteDataSet;  // in place of those of the runner
    std::string testTemplate;                // one tester in place of all suites
    bool manualRun = false;
    float screenshotAcceptance = 1;
    bool createScreenshots = false, overrideScreenshots = false;
    float timeScale = 1;
    ScreenSize screenSize = ScreenSize::Size_9x16;

    std::unique_ptr<ObjectGraph> graph;
    Ref<Bus> bus;
    float originalTimeScale = 1;
    float dragThreshold = 0;
    Rect screenOriginalSize;
    bool hasBegunLoading = false;
};

}  // namespace Kelmo::TDD
