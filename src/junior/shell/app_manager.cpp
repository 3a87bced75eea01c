#include "junior/shell/app_manager.h"
#include "core/platform/platform.h"
#include "core/platform/unified_event_system.h"
#include "junior/client/event_logger_controller.h"
#include "junior/client/user_model_controller.h"
#include "junior/common/app_controller.h"
#include "junior/common/scene_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

DESCRIBE(AppManager)

static constexpr Vec2 smallestCanvas{1536, 960};

void AppManager::OnCreated() {
    Stage& stage = node->stage;
    if (instance(stage).Get()) {
        node->SetActive(false);
        return node->Destroy();
    }
    instance(stage) = Ref<AppManager>(*this);
    stage.scenes.Keep(*node);
    stage.Shared<UnifiedEventSystem>();  // which notes the threshold of the other edition
    Device& device = *stage.Shared<Platform>().device;
    formerReference = std::exchange(stage.screen.reference, smallestCanvas);
    device.Turn(true);
}

void AppManager::OnResized() {
    if (instance(node->stage).Refers(*this)) node->stage.Shared<UnifiedEventSystem>().DisableDragThreshold();
}

void AppManager::OnAppPaused(bool on) {
    EventLoggerController& events = Use<EventLoggerController>();
    on ? events.LogKelmoJrPaused() : events.LogKelmoJrResumed();
}

void AppManager::LogOut(Stage& stage) {
    const Ref<AppManager> manager = instance(stage).Lock();
    if (!manager) return;
    manager->Use<AppController>().KeepScreenAwake(false);
    manager->Use<AppController>().EnableEventSystem();
    manager->Use<EventLoggerController>().LogKelmoJrLogout();
    manager->Use<UserModelController>().SetOAuthToken(nullptr);  // the next child must not travel on it
    manager->Use<WorldApiController>().StopTravelling();  // or a world would open over the login page
    manager->Use<SceneController>().LogOut();
    manager->DestroyAppManager();
}

void AppManager::DestroyAppManager() {
    Stage& stage = node->stage;
    instance(stage) = {};
    stage.Shared<Platform>().device->Turn(false);
    stage.Shared<UnifiedEventSystem>().EnableDragThreshold();
    stage.AtEndOfFrame([&stage, reference = formerReference] { stage.screen.reference = reference; });
    node->Destroy();
}

}  // namespace Kelmo::Junior
