#include "app/bootstrap/bootstrap_the_app.h"
#include "account/users/user_manager_impl.h"
#include "app/bootstrap/command_black_list.h"
#include "app/bootstrap/scene_services.h"
#include "core/config/device_detection.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "net/metrics/attribution_event.h"
#include "net/storage/database_manager.h"

namespace Kelmo {

DESCRIBE(BootstrapTheApp, singletonModule(),
         property<&T::mainCamera, &T::animationCamera, &T::uiTarget, &T::animationTarget, &T::startupTarget,
                  &T::HUD_Target>(),
         property<&T::screensTarget, &T::KeyboardTarget, &T::overlayTarget, &T::notificationsTarget, &T::debugTarget>(),
         property<&T::screenEffectsTarget, &T::canvasSizeNotifier, &T::startupModules, &T::bootstrapTargetsChannel>(),
         provides<&T::Chooser>(), provides<&T::ScaleHelper>(), provides<&T::IsTablet>("isTablet"),
         provides<&T::IsLandscape>("isLandscape"), provides<&T::DragThreshold>("dragThreshold"))

static constexpr const char* kIsStagingKey = "isStaging";

BootstrapTheApp::~BootstrapTheApp() = default;

void BootstrapTheApp::Prepare() {
    const Platform& platform = node->stage.Shared<Platform>();
    node->stage.clock.scale = 1;
    node->stage.pointers.multiTouch = false;
    isTablet = DeviceDetection::isTablet(platform.device->facts.display);
    SmartLogger::GetLogger<BootstrapTheApp>().Info("----- the device is {0}", isTablet ? "tablet" : "phone");
    if (isTablet)
        node->stage.screen.reference = {1920, 1920};
    else
        SetupScreenPhoneScale(node->stage, platform.device->facts.staysOnItsSide);
    bootstrapTargetsChannel->overlayTarget = overlayTarget;

    graph = ObjectGraph::Create(*this);
    ObjectGraph::main = graph.get();
    bus = Make<Bus>(*this);
    graph->Provide(bus);
    config = ProvideServices(*graph, platform, isTablet);
    CheckEnvironment(*platform.preferences);
    ProvidePlaces();
    graph->RegisterModules<DatabaseManager>();
    navStack = graph->Get<NavigationStackV2>();
}

// The user of one environment is nobody in the other.
void BootstrapTheApp::CheckEnvironment(Preferences& preferences) const {
    const int isStaging = config->IsStaging();
    if (preferences.Has(kIsStagingKey) && preferences.Int(kIsStagingKey) != isStaging)
        preferences.Remove(UserManager_Impl::kCurrentUserId);
    preferences.Set(kIsStagingKey, isStaging);
}

void BootstrapTheApp::ProvidePlaces() {
    const std::pair<const char*, Ref<Node>> places[] = {
        {"go://ui-target", uiTarget},
        {"go://main-screens", screensTarget},
        {"go://notifications-target", notificationsTarget},
        {"go://hud-target", HUD_Target},
        {"go://keyboard-target", KeyboardTarget},
        {"go://animation-target", animationTarget},
        {"mainCanvas", *node},
        {"mainCanvasRect", *node},
    };
    for (const auto& [name, place] : places) graph->Provide(place, name);
    graph->Provide(screenEffectsTarget, "effectScreenStack");
    graph->Provide(mainCamera, "mainCamera");
    graph->Provide(animationCamera, "animationCamera");
    graph->Provide(canvasSizeNotifier, "canvasSizeNotifier");
}

bool BootstrapTheApp::IsLandscape() { return graph->Get<Preferences>()->Text("screen_orientation") == "landscape"; }

Ref<ScreenScaleHelper> BootstrapTheApp::ScaleHelper() {
    return Make<ScreenScaleHelper>(node->stage.Root().rect, Rect{{}, node->stage.screen.pixels});
}

void BootstrapTheApp::OnStarted() { Start(LoadModules()); }

void BootstrapTheApp::Load(const ModuleModel& module) {
    SmartLogger::GetLogger<BootstrapTheApp>().Debug("---load {0}", module.name);
    Engine::Attempt(module.name, [&] {  // the others may do without it
        node->stage.templates.Instantiate(module.moduleTemplate, *startupTarget);
    });
}

Routine BootstrapTheApp::LoadModules() {
    for (const Ref<ModuleModel>& module : startupModules->dataSet) {
        co_await EndOfFrame();
        if (module->enabled) Load(*module);
    }
    node->stage.templates.Instantiate("developer_tools", *debugTarget);
    bus->Publish(AttributionSignals::cmd_Attribution_Send_Event, AttributionEventData{.eventName = "app-open"});
    modulesLoaded = true;
    dragThreshold = 2 * node->stage.pointers.dragThreshold * node->stage.screen.PixelsPerUnit();
}

void BootstrapTheApp::OnDestroyed() {
    EmptyPlaces(*node);
    if (ObjectGraph::main == graph.get()) ObjectGraph::main = nullptr;
    bootstrapTargetsChannel->overlayTarget = nullptr;
    navStack = nullptr;
    graph.reset();
}

void BootstrapTheApp::SetupScreenPhoneScale(Stage& stage, bool isPhoneLandscape) {
    stage.screen.reference = isPhoneLandscape ? Vec2{2560, 1440} : Vec2{1080, 1920};
}

void BootstrapTheApp::DelayedPublish(std::string command, Payload payload) {
    node->stage.AtEndOfFrame([bus = bus, command, payload] { bus->Publish(command, payload); });
}

void BootstrapTheApp::DelayedRegister(const Ref<Object>& target) {
    node->stage.AtEndOfFrame([bus = bus, target] {
        if (target) bus->Register(*target);
    });
}

void BootstrapTheApp::Notify(const std::string& command, const Payload& source) const {
    if (CommandBlackList::Matches(command)) return;
    graph->Get<IMetricManager>()->LogEvent({{"event_name", command},
                                            {"command_arg", source.IsEmpty() ? "null" : FormatText("{0}", source)},
                                            {"screen_name", navStack->ScreenName()}});
}

}  // namespace Kelmo
