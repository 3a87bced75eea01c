// Spares the device: fewer frames when it is weak or nothing happens, and fewer pixels than its display has.
#pragma once

#include "core/frame_rate_adjuster.h"
#include "engine/device/device.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo {

class DynamicOptimizer : public BehaviourV2, public IFrameRateAdjuster {
    DESCRIBED
public:
    static constexpr float DefaultResolutionScale = 0.85f;
    static constexpr int GfxMemoryThreshold = 1024, SystemMemoryThreshold = 1024;  // in megabytes

    bool EnableFrameRateAdjuster() const { return enableIdle30FPS; }
    void SetEnableFrameRateAdjuster(bool) override;
    void FireActivity();
    void SetupResolution(float scaleFactor);  // of the display
    bool IsDeviceOld() const;

    Event<ScreenOrientation> OnOrientationChanged;

private:
    void AfterAwake() override;
    void OnStarted() override;
    void OnUpdate(float) override;

    Ref<DynamicOptimizer> Provide() { return *this; }
    Ref<IFrameRateAdjuster> ProvideAdjuster() { return Provide(); }
    ScreenOrientation Orientation() const;
    bool IsAnythingHappening();
    bool IsCalm();

    Ref<Device> device;
    int targetFrameRate = 60, lowestFrameRate = 30;
    float secondsToLowerFrameRate = 10;

    double lastTimeActivity = 0, lastTimeMuchMoved = 0;
    int totalPlayingTweens = 0;
    bool enableIdle30FPS = true;
    bool isDeviceOld = false;
    ScreenOrientation currentOrientation = ScreenOrientation::Portrait;
};

}  // namespace Kelmo
