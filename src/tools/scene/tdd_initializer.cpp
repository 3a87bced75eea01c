/*
 * Builds the object graph, bus and services of a test scene, then creates its modules and takes
 * everything down again at the end. Prepare does the groundwork, and the first OnEnabled starts
 * LoadModules, which merges the scene's launch configuration with the overrides and instantiates
 * what is enabled below uiTarget. Values such as the screen size and the drag threshold are kept
 * in fields and handed out through the getters listed under provides. The time scale is set while
 * the component is enabled and given back when it is disabled.
 */
#include "tools/scene/tdd_initializer.h"

#include "app/bootstrap/scene_services.h"
#include "app/network/downloader_module.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/navigation_stack.h"
#include "net/storage/database_manager.h"

namespace Kelmo::TDD {

DESCRIBE(TDDInitializer,
    singletonModule(),
    property<&T::launchConfiguration, &T::mainCamera, &T::canvasSizeNotifier, &T::bootstrapTargetsChannel>(),
    property<&T::uiTarget, &T::animationTarget, &T::overlayTarget, &T::keyboardTarget, &T::screenEffectsTarget>(),
    property<&T::testSuiteDataSet, &T::testTemplate, &T::manualRun, &T::timeScale, &T::screenSize>(),
    property<&T::screenshotAcceptance, &T::createScreenshots, &T::overrideScreenshots>(),
    provides<&T::Chooser>(),
    provides<&T::ScaleHelper>(),
    provides<&T::IsTablet>("isTablet"),
    provides<&T::IsLandscape>("isLandscape"),
    provides<&T::DragThreshold>("dragThreshold"),
    provides<&T::OriginalScreenSize>("originalScreenSize"),
    provides<&T::Suite>(),
    provides<&T::TestTemplate>("OverridingTestTemplate"),
    provides<&T::ManualRun>("ManualRun"),
    provides<&T::CreateScreenshots>("CreateScreenshots"),
    provides<&T::OverrideScreenshots>("OverrideScreenshots"),
    provides<&T::ScreenshotAcceptance>("ScreenshotAcceptance"))

static SmartLogger& InitializerLog() { return SmartLogger::GetLogger<TDDInitializer>(); }

void TDDInitializer::Prepare() {
    const Platform& platform = node->stage.Shared<Platform>();
    DownloaderModule::ClearAssetCache(*platform.device);
    SetUpScreen();

    graph = ObjectGraph::Create(*this);
    // A plain pointer to what the unique_ptr owns, so OnDestroyed clears it before the graph goes.
    ObjectGraph::main = graph.get();
    bus = Make<Bus>(*this);
    graph->Provide(bus);
    ProvideServices(*graph, platform, IsTablet());
    ProvidePlaces();
    graph->RegisterModules<DatabaseManager>();
    graph->Get<NavigationStackV2>();  // it listens from here on
}

void TDDInitializer::SetUpScreen() {
    InitializerLog().Info("----- the device is {0}", IsTablet() ? "tablet" : "phone");
    // The rectangle starts at zero, so its max is the width and height that IsLandscape compares.
    screenOriginalSize = {{}, node->stage.screen.pixels};
    // A reference: the assignments below change the stage itself.
    Vec2& canvas = node->stage.screen.reference;
    if (IsTablet()) canvas = {1536, 2048};
    if (!manualRun) return;
    // By hand, a tablet gets 1536 by 2048 + 240 = 2288, and a phone 1080 by 1920 + 240 = 2160. The
    // offsets below then keep the lowest 240 free for the steppers.
    canvas = (IsTablet() ? canvas : PortraitScreenResolution) + Vec2{0, RoomForSteppers};
    node->SetOffsets({{0, RoomForSteppers}, {0, 0}});
}

void TDDInitializer::ProvidePlaces() {
    // Several names share one node here; notifications and HUD, for instance, both go to
    // overlayTarget.
    const std::pair<const char*, Ref<Node>> places[] = {
        {"go://ui-target", uiTarget},
        {"go://main-screens", uiTarget},
        {"go://notifications-target", overlayTarget},
        {"go://hud-target", overlayTarget},
        {"go://keyboard-target", keyboardTarget},
        {"go://animation-target", animationTarget},
        {"mainCanvas", *node},
        {"mainCanvasRect", *node},
    };
    for (const auto& [name, place] : places) graph->Provide(place, name);
    for (const char* name : {"mainCamera", "backgroundCamera", "animationCamera"}) graph->Provide(mainCamera, name);
    graph->Provide(screenEffectsTarget, "effectScreenStack");
    graph->Provide(canvasSizeNotifier, "canvasSizeNotifier");
    // OnDestroyed resets this, or the channel would go on naming a node of a scene that is gone.
    bootstrapTargetsChannel->overlayTarget = overlayTarget;
}

Ref<ScreenScaleHelper> TDDInitializer::ScaleHelper() {
    return Make<ScreenScaleHelper>(node->stage.Root().rect, screenOriginalSize);
}

void TDDInitializer::OnEnabled() {
    // Remembers the scale found at each enabling, which OnDisabled then puts back.
    originalTimeScale = std::exchange(node->stage.clock.scale, timeScale);
    // The exchange returns the old value, so loading starts at the first enabling only and no
    // module is created twice.
    if (!std::exchange(hasBegunLoading, true)) Start(LoadModules());
}

void TDDInitializer::OnDisabled() { node->stage.clock.scale = originalTimeScale; }

// A developer's own list, which can switch a module on or give it another template, but never switch it off.
std::map<std::string, Ref<ModuleModel>> TDDInitializer::ReadOverrides() const {
    const auto set = Make<ModuleModelSet>();
    // Without the document the set stays empty and nothing is overridden.
    if (const auto document = graph->Get<Resources>()->Document("LaunchConfig/Override")) Fill(*set, *document);
    std::map<std::string, Ref<ModuleModel>> overrides;
    // Disabled entries are left out here, so they can't replace anything. Where a name occurs
    // twice, emplace keeps the first.
    for (const Ref<ModuleModel>& module : set->dataSet)
        if (module->enabled) overrides.emplace(module->name, module);
    return overrides;
}

Routine TDDInitializer::LoadModules() {
    const auto overrides = ReadOverrides();
    co_await EndOfFrame();
    Stage& stage = node->stage;
    // Works on a copy of the reference, so putting an override in its place leaves
    // launchConfiguration unchanged. The configuration sets the order, and an override whose name
    // it lacks has no effect.
    for (Ref<ModuleModel> module : launchConfiguration->dataSet) {
        if (const auto other = overrides.find(module->name); other != overrides.end()) {
            InitializerLog().Debug("using override config: {0}", module->name);
            module = other->second;
        }
        if (!module->enabled) continue;
        InitializerLog().Debug("Creating module: '{0}'", module->name);
        Attempt(module->name, [&] { stage.templates.Instantiate(module->moduleTemplate, *uiTarget); });
    }
    // DragThreshold() gives 0 until the loop is through. With a pointer threshold of 10 and 1.5
    // pixels per unit it becomes 2 * 10 * 1.5 = 30.
    dragThreshold = 2 * stage.pointers.dragThreshold * stage.screen.PixelsPerUnit();
}

void TDDInitializer::OnDestroyed() {
    EmptyPlaces(*node);
    // Another scene may have put its own graph there by now, and that one must stay.
    if (ObjectGraph::main == graph.get()) ObjectGraph::main = nullptr;
    bootstrapTargetsChannel->overlayTarget = nullptr;
    graph.reset();
}

void TDDInitializer::DelayedPublish(std::string command, Payload payload) {
    // Holds the bus and copies of the arguments but not this initializer, so it does not depend on
    // the initializer still being there when the frame ends.
    node->stage.AtEndOfFrame([bus = bus, command, payload] { bus->Publish(command, payload); });
}

void TDDInitializer::DelayedRegister(const Ref<Object>& target) {
    node->stage.AtEndOfFrame([bus = bus, target] {
        if (target) bus->Register(*target);
    });
}

}  // namespace Kelmo::TDD
