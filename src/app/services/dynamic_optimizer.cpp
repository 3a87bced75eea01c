#include "app/services/dynamic_optimizer.h"
#include "core/platform/platform.h"
#include "engine/scene/movement.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(DynamicOptimizer,
    singletonModule(),
    inject<&T::device>(),
    property<&T::targetFrameRate, &T::lowestFrameRate, &T::secondsToLowerFrameRate>(),
    providesSingleton<&T::Provide>(),
    providesSingleton<&T::ProvideAdjuster>(),
    providesSingleton<&T::Provide>("dynamicOptimizer"))

void DynamicOptimizer::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    currentOrientation = Orientation();
}

void DynamicOptimizer::OnStarted() {
    isDeviceOld = IsDeviceOld();
    node->stage.frameRate = static_cast<float>(isDeviceOld ? lowestFrameRate : targetFrameRate);
    lastTimeActivity = node->stage.clock.real;
    if (!isDeviceOld) return;
    const Engine::DeviceFacts& facts = device->facts;
    logger->Warning("DynamicOptimizer Considering the device old - capping at 30 frames per second, "
                    "Device info: {0}MB VRAM, {1}MB RAM, Graphics API: {2}, vsync count is: {3}CPU: {4}, GPU: {5}",
                    facts.graphicsMegabytes, facts.megabytes, facts.graphicsApi, 1, facts.processor, facts.gpu);
}

bool DynamicOptimizer::IsDeviceOld() const {
    return device->facts.graphicsMegabytes < GfxMemoryThreshold || device->facts.megabytes < SystemMemoryThreshold;
}

void DynamicOptimizer::OnUpdate(float) {
    if (const ScreenOrientation now = Orientation(); now != std::exchange(currentOrientation, now)) {
        logger->Info("Device orientation changed to {0}", NameOf(now));
        logger->Info("New native resolution: {0}x{1}", device->facts.display.width, device->facts.display.height);
        OnOrientationChanged(now);
    }
    if (isDeviceOld || !enableIdle30FPS) return;
    if (IsAnythingHappening()) return FireActivity();
    node->stage.frameRate = static_cast<float>(IsCalm() ? lowestFrameRate : targetFrameRate);
}

// Sooner where little moves, such as Kelmo, who breathes while a child thinks.
bool DynamicOptimizer::IsCalm() {
    constexpr float much = 0.25f, secondsOfLittle = 2;
    const double now = node->stage.clock.real;
    if (node->stage.Shared<Engine::Movement>().share > much) lastTimeMuchMoved = now;
    return now - lastTimeActivity > secondsToLowerFrameRate ||
           now - std::max(lastTimeActivity, lastTimeMuchMoved) > secondsOfLittle;
}

ScreenOrientation DynamicOptimizer::Orientation() const {
    return device->facts.display.IsLandscape() ? ScreenOrientation::Landscape : ScreenOrientation::Portrait;
}

bool DynamicOptimizer::IsAnythingHappening() {
    const Stage& stage = node->stage;
    const int tweens = stage.jobs.PlayingTweens();
    const bool haveTweensChanged = tweens != std::exchange(totalPlayingTweens, tweens);
    return haveTweensChanged || !stage.keyboard.presses.empty() ||
           std::ranges::any_of(stage.pointers.All(),
                               [](const Pointer& pointer) { return pointer.isDown || pointer.wentUp; });
}

void DynamicOptimizer::FireActivity() {
    lastTimeActivity = node->stage.clock.real;
    if (!isDeviceOld) node->stage.frameRate = static_cast<float>(targetFrameRate);
}

void DynamicOptimizer::SetEnableFrameRateAdjuster(bool enabled) {
    FireActivity();
    enableIdle30FPS = enabled;
}

// A window may grow at any time, and its pixels are not as small as those of a phone.
void DynamicOptimizer::SetupResolution(float scaleFactor) {
    if (node->stage.Shared<Platform>().isInWindow) return;
    const Engine::Display& native = device->facts.display;
    logger->Info("Original resolution: {0}x{1}", native.width, native.height);
    const int width = static_cast<int>(native.width * scaleFactor),
              height = static_cast<int>(native.height * scaleFactor);
    node->stage.screen.finest = static_cast<float>(std::max(width, height));
    logger->Info("----- new device resolution [{0},{1}], scale from original: {2}", width, height, scaleFactor);
}

}  // namespace Kelmo
