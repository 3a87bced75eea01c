#include "app/services/deeplink_manager.h"
#include "core/signals/user_signals.h"
#include "engine/http/url.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "net/api/network_signals.h"

namespace Kelmo {

DESCRIBE(DeeplinkManager,
    inject<&T::device, &T::apiService, &T::dataManager, &T::router, &T::screenRouter>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser),
    on<&T::ProcessDeepLinkIfAvailable>(NetworkSignals::cmd_CheckIfOpenedWithDeepLink))

void DeeplinkManager::OnStarted() {
    device->linkOpened.Add(*this, [this](const std::string&) { ProcessDeepLinkIfAvailable(); });
    ProcessDeepLinkIfAvailable();
}

// A link that comes too early waits for the child. One that has been followed is gone, lest the next child end up
// there.
void DeeplinkManager::ProcessDeepLinkIfAvailable() {
    if (device->lastLink.empty() || !user || user->IsParent()) return;
    const std::string url = std::exchange(device->lastLink, {});
    logger->Info("DEEPLINKING: Found absolute URL {0}", url);
    ProcessUrl(url);
}

// Only the path counts: whatever host the link names, the app asks its own server. A path with "://" in it would be
// taken for a whole address.
void DeeplinkManager::ProcessUrl(const std::string& url) {
    const std::optional<Engine::Url> link = Engine::ParseUrl(url);
    const bool hidesAnother = link && link->path.find("://") != link->path.npos;
    if (!link || hidesAnother) return logger->Error("This is no link: {0}", url);
    const auto request = Make<GETRequest>("/v3" + link->path);
    request->background = true;
    request->onSuccess = Guarded(*this, [this, path = request->href](const Json& reply) {
        const auto type = ValueAt<std::string>(reply, "type");
        if (const ClassInfo* model = dataManager->GetType(type)) return Load(path, *model);
        logger->Error("{0} leads to an unknown \"{1}\"", path, type);
    });
    request->onError = [logger = logger, path = request->href](int code, const Json&) {
        logger->Warning("{0} leads nowhere any more: {1}", path, code);
    };
    apiService->GET(request);
}

void DeeplinkManager::Load(const std::string& path, const ClassInfo& type) {
    const auto request = Make<GETRequest>(path);
    request->background = request->no_cache = true;
    dataManager->GetModel(request, type, Guarded(*this, [this, &type](const Ref<Object>& model) {
        const auto route = Make<Route>(dataManager->GetHrefType(type));
        route->model = model;
        Start(Open(route));
    }));
}

// The home closes all other screens when it opens.
Routine DeeplinkManager::Open(Ref<Route> route) {
    while (!IsAtHome()) co_await NextFrame();
    if (screenRouter->CurrentRoute()->RouteHash() == route->RouteHash()) {
        router->Refresh(route);
    } else {
        screenRouter->ClearStack(1);
        bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
    }
}

bool DeeplinkManager::IsAtHome() const {
    return std::ranges::any_of(
        std::initializer_list<const char*>{"OrvantaHome", "SubjectNode"},
        [this](const char* home) { return screenRouter->RouteHrefTypeExists(*Make<Route>(home, "", "home")); });
}

}  // namespace Kelmo
