// Brings the main scene to life: the object graph and the bus first, then the startup modules, one a frame.
#pragma once

#include "core/config/kelmo_configuration.h"
#include "core/module_model.h"
#include "core/platform/platform.h"
#include "core/utilities/canvas_size_notifier.h"
#include "engine/canvas/camera.h"
#include "navigation/navigation_stack.h"
#include "navigation/screen_stack.h"
#include "net/metrics/metric_manager.h"
#include "ui/layout/screen_scale_helper.h"

namespace Kelmo {

class BootstrapTheApp : public Component, public IScreenTemplateChooser, public IBusDelegate {
    DESCRIBED
public:
    ~BootstrapTheApp() override;

    bool ModulesLoaded() const { return modulesLoaded; }
    ScreenSize WhichOne() const override { return isTablet ? ScreenSize::Size_3x4 : ScreenSize::Size_9x16; }
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;
    void Notify(const std::string& command, const Payload&) const;  // tells the metrics what the user does

    static void SetupScreenPhoneScale(Stage&, bool isPhoneLandscape);

private:
    void Prepare() override;  // before any other component of the scene
    void OnStarted() override;
    void OnDestroyed() override;

    void CheckEnvironment(Preferences&) const;
    void ProvidePlaces();
    Routine LoadModules();
    void Load(const ModuleModel&);

    Ref<IScreenTemplateChooser> Chooser() { return Ref<BootstrapTheApp>(*this); }
    bool IsTablet() { return isTablet; }
    bool IsLandscape();
    float DragThreshold() { return dragThreshold; }
    Ref<ScreenScaleHelper> ScaleHelper();

    Ref<Camera> mainCamera, animationCamera;
    Ref<Node> uiTarget, animationTarget, startupTarget, HUD_Target, screensTarget, KeyboardTarget;
    Ref<Node> overlayTarget, notificationsTarget, debugTarget;
    Ref<ScreenStack> screenEffectsTarget;
    Ref<CanvasSizeNotifier> canvasSizeNotifier;
    Ref<ModuleModelSet> startupModules;
    Ref<BootstrapTargetsChannel> bootstrapTargetsChannel;

    bool isTablet = false;
    bool modulesLoaded = false;
    float dragThreshold = 0;
    std::unique_ptr<ObjectGraph> graph;
    Ref<Bus> bus;
    Ref<KelmoConfiguration> config;
    Ref<NavigationStackV2> navStack;
};

}  // namespace Kelmo
