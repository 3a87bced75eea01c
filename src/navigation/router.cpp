#include "navigation/router.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/screen_interfaces.h"
#include "navigation/screen_router.h"

namespace Kelmo {

DESCRIBE(Router, inject<&T::dataManager>(), property<&T::componentRefMapper>())

void Router::Instantiate(const Ref<Route>& route, Created created, std::function<void()> otherwise) {
    const auto refuse = [&](std::string_view reason, const std::string& hash) {
        logger->Error(reason, hash);
        if (otherwise) otherwise();
    };
    if (!route || !route->route) return refuse("Null route or route model", {});
    const std::string hash = route->RouteHash();
    if (routesMap.contains(hash)) return refuse("{0} is already instantiated, you're double instantiating this", hash);
    const std::string* const screen = componentRefMapper->TryGetAssetReference(*route);
    if (!screen) return refuse("\"{0}\" not found in our component ref mapper", hash);

    node->stage.templates.InstantiateLater(*screen, *node, [=, self = Weak<Router>(*this)](const Ref<Node>& instance) {
        if (self.Get() && instance && self.Get()->Accept(route, instance)) return created(instance);
        if (otherwise) otherwise();
    });
}

bool Router::Accept(const Ref<Route>& route, const Ref<Node>& instance) {
    if (route->isCancelled) {
        instance->Destroy();
        return false;
    }
    const std::string hash = route->RouteHash();
    if (!routesMap.try_emplace(hash, instance).second) {
        logger->Error("{0} is already instantiated, you're double instantiating this. Deleting..", hash);
        instance->Destroy();
        return false;
    }
    if (!route->lazy_load) ApplyModelToInstance(route, instance);
    if (const auto tell = std::exchange(route->onComponentInstantiated, nullptr)) tell();
    return true;
}

bool Router::TryReapplyRoute(const Ref<Route>& route, const Created& then) {
    const auto found = routesMap.find(route->RouteHash());
    if (found == routesMap.end()) return false;
    const Ref<Node> instance = found->second;
    ApplyModelToInstance(route, instance);
    if (then) then(instance);
    return true;
}

void Router::Unload(const Route& route) {
    const auto found = routesMap.find(route.RouteHash());
    if (found == routesMap.end()) return;
    const Ref<Node> instance = found->second;
    routesMap.erase(found);
    if (!instance) return;
    for (const Ref<IRouteHost>& host : instance->GetAllBelow<IRouteHost>(false)) host->UnloadRoutes();
    instance->Destroy();
}

void Router::ApplyModelToInstance(const Ref<Route>& route, const Ref<Node>& instance) {
    if (!route) return logger->Error("Route is null, cannot apply model to \"{0}\"", instance->name);
    const std::string href = route->route->href;
    if (!route->model && href.empty())
        return logger->Info("No model or href, cannot apply model to \"{0}\"", instance->name);
    const ClassInfo* const model = dataManager->GetType(route->route->href_type);
    if (!model)
        return logger->Error("HrefType \"{0}\" is null, cannot apply model to \"{1}\"", route->route->href_type,
                             instance->name);

    PreloadModel(instance, *model, route->model);
    if (href.empty()) return ApplyModel(instance, *model, route->model);
    RequestModel(route, instance, *model);
}

void Router::RequestModel(const Ref<Route>& route, const Ref<Node>& instance, const ClassInfo& model) {
    const Ref<GETRequest> request = Make<GETRequest>(route->route->href);
    request->no_cache = route->no_cache;
    request->background = true;
    route->isWaiting = true;
    request->onAbort = Guarded(*this, [this, route] {
        if (route->isWaiting) GiveUp(route);
    });
    const auto show = [self = Weak<Router>(*this), instance, &model, route](const Ref<Object>& loaded) {
        route->isWaiting = false;
        if (!self.Get() || !instance) return;
        self.Get()->ApplyModel(instance, model, loaded);
        const Ref<IRouteHost> host = instance ? instance->GetAbove<IRouteHost>() : nullptr;
        if (host) host->WhenLoaded(*route);
    };
    dataManager->GetModel(request, model, show);
}

// Nobody stays on a screen whose content will not come.
void Router::GiveUp(const Ref<Route>& route) {
    const Ref<ScreenRouter> screens = graph->Get<ScreenRouter>();
    if (screens->CurrentRoute() == route) return screens->ForcePopScreen();
    const auto found = routesMap.find(route->RouteHash());
    if (found == routesMap.end() || !found->second) return;
    if (const Ref<IRouteHost> host = found->second->GetAbove<IRouteHost>()) host->WhenGivenUp(*route);
}

namespace {

struct ModelTaker {
    Ref<Component> component;
    void (*handle)(Object&, const Payload&) = nullptr;
};

bool IsA(const ClassInfo& model, std::string_view wanted) {
    if (model.name == wanted) return true;
    return std::ranges::any_of(model.members, [&](const Member& member) {
        return member.role == Role::Base && IsA(member.base(), wanted);
    });
}

ModelTaker FindTaker(const Node& instance, std::string_view method, const ClassInfo& model) {
    for (const Ref<Component>& component : instance.Components())
        for (const Member& member : component->Class().members)
            if (member.role == Role::Applies && member.name == method && IsA(model, member.type))
                return {component, member.handle};
    return {};
}

}  // namespace

void Router::PreloadModel(const Ref<Node>& instance, const ClassInfo& model, const Ref<Object>& content) {
    if (const ModelTaker taker = FindTaker(*instance, "PreloadModel", model); taker.component)
        taker.handle(*taker.component, content);
}

void Router::ApplyModel(const Ref<Node>& instance, const ClassInfo& model, const Ref<Object>& content) {
    if (!instance) return;
    const ModelTaker taker = FindTaker(*instance, "ApplyModel", model);
    if (!taker.component)
        return logger->Error("ApplyModel: Mismatched type \"{0}\" for instance \"{1}\"", model.name, instance->name);
    Engine::Attempt(instance->name, [&] { taker.handle(*taker.component, content); });
}

}  // namespace Kelmo
