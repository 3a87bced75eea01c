#include "parent/home/parent_home_manager.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ParentHomeManager,
    singleton(),
    constructor<T, Ref<Bus>, Named<Ref<IApiService>, "SafestOAuth2">, Named<Ref<IImageDownloader>, "Default">,
                Ref<ParentHomeModel>, Ref<KelmoURLConfiguration>, Ref<ScreenHUD>, Ref<IDataManager>,
                Ref<IUserManager>>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenFamilyChanged>(UserSignals::cmd_FamilyChanged),
    on<&T::WhenDeletionRequested>(WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent))

ParentHomeManager::ParentHomeManager(Ref<Bus> bus, Named<Ref<IApiService>, "SafestOAuth2"> api,
                                     Named<Ref<IImageDownloader>, "Default"> images, Ref<ParentHomeModel> model,
                                     Ref<KelmoURLConfiguration> urls, Ref<ScreenHUD> hud, Ref<IDataManager> dataManager,
                                     Ref<IUserManager> users)
    : BaseAPIManager(std::move(hud), api, images, nullptr), bus(std::move(bus)), images(images),
      model(std::move(model)), urls(std::move(urls)), dataManager(std::move(dataManager)), users(std::move(users)) {
    this->bus->Register(*this);
}

void ParentHomeManager::RequestGET() {
    if (std::exchange(inProgress, true)) return;
    model->nps = nullptr;
    const auto request = Make<GETRequest>(urls->parentHome);
    request->transactionID = "txn://parent-home/api";
    request->no_cache = true;
    request->assetInfos = {{.list_key = "children", .image_url_keys = {"avatar_url"}},
                           {.list_key = "banners", .image_url_keys = {"image_url"}}};
    request->onSuccess = Guarded(*this, [this](const Json& reply) { WhenHomeArrives(reply); });
    request->onAbort = Guarded(*this, [this] { inProgress = false; });
    GET(request);
}

void ParentHomeManager::WhenHomeArrives(const Json& reply) {
    inProgress = false;
    if (!parentUser) return;  // who has left meanwhile
    Fill(*model, reply);
    for (const Ref<ParentHomeChildModel>& child : model->children)
        child->avatar_url_sprite = images->GetImage(child->avatar_url);
    Refresh(model->notification_settings);
    FetchPrivacy();
    model->parent = parentUser;

    const Ref<Route> route = RouteTo(ParentHomeModel::Type, model);
    route->clear_stack = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

// In the browser, a parent has added a child, or given it another name, login or method.
void ParentHomeManager::WhenFamilyChanged() {
    const auto request = Make<GETRequest>(urls->loginMe);
    request->background = true;
    request->onSuccess = Guarded(*this, [this, parent = parentUser](const Json& me) {
        if (!parent || parent != parentUser || !users->GetUserById(parent->id)) return;  // who has left, or is deleted
        users->UpdateUser(parent, me);
        UpdateHome();
    });
    apiService->GET(request);
}

// The device forgets the family at once, since the window may be closed before anybody logs out.
void ParentHomeManager::WhenDeletionRequested() {
    for (const Ref<ChildUser>& child : std::vector(parentUser->children)) users->DeleteUser(child);
    users->DeleteUser(parentUser);
    FetchPrivacy();
    UpdateHome();
}

// Without taking the place of other pages.
void ParentHomeManager::UpdateHome() {
    const auto request = Make<GETRequest>(urls->parentHome);
    request->no_cache = request->background = true;
    dataManager->GET(request, ApiSuccess(Guarded(*this, [this](const Json&) {
                         ForgetDeletedChildren();
                         Refresh(model->notification_settings);  // which lists the children, too
                         bus->Publish(ParentSignals::model_HomeReady, model);
                     })));
}

void ParentHomeManager::ForgetDeletedChildren() {
    if (!parentUser) return;
    for (const Ref<ChildUser>& child : std::vector(parentUser->children)) {
        const auto isListed = [&](const Ref<ParentHomeChildModel>& entry) { return entry->id == child->id; };
        if (std::ranges::none_of(model->children, isListed)) users->DeleteUser(child);
    }
}

// The reply fills the one model of its type.
void ParentHomeManager::Refresh(const Ref<ApiAction>& link) {
    if (!link) return;
    const auto request = Make<GETRequest>(link->href);
    request->no_cache = request->background = true;
    dataManager->GET(request, ApiSuccess());
}

}  // namespace Kelmo
