#include "shop/avatars/avatar_managers.h"
#include "core/signals/user_signals.h"
#include "engine/objects/json.h"
#include "net/api/network_signals.h"
#include "shop/tab/signals_goodie_shop.h"

namespace Kelmo {

using namespace SignalsGoodieShop;

DESCRIBE(ShopAvatarViewerModel, json<&T::shopState, &T::avatarItemModel>(), tells<&T::ProvideSpec>())
DESCRIBE(AvatarsShopManager,
    singleton(), constructor<T, Ref<Bus>>(), inject<&T::dataManager>(),
    json<&T::avatars, &T::buy_avatar>(),
    on<&T::OnBuyButtonClick>(cmd_Shop_Avatar_Viewer_Show_PurchasedConfirmation),
    tells<&T::ProvideSpec>())
DESCRIBE(AvatarInventoryManager,
    singleton(), constructor<T, Ref<Bus>>(), inject<&T::dataManager>(),
    json<&T::avatars, &T::change_avatar>(),
    on<&T::WhenCurrent>(UserSignals::model_CurrentUser),
    on<&T::AvatarAdded>(cmd_Avatar_Inventory_Added),
    on<&T::ShopAvatarViewerOnAvatarSet>(cmd_Shop_Avatar_Viewer_Show_SetAvatarPrompt),
    on<&T::OnItemClick>(cmd_Avatar_Inventory_Avatar_Item_Click),
    tells<&T::ProvideSpec>())

static Ref<POSTRequest> RequestAbout(const AvatarItemModel& avatar, const Ref<ApiAction>& action) {
    const auto request = Make<POSTRequest>(action);
    request->postParameters["avatar_preset_id"] = avatar.id;
    return request;
}

static auto SameAs(const AvatarItemModel& avatar) {
    return [&avatar](const Ref<AvatarItemModel>& other) { return *other == avatar; };
}

// ---- buying ----

void AvatarsShopManager::OnBuyButtonClick(const Ref<ShopAvatarViewerModel>& viewer) {
    const auto request = RequestAbout(*viewer->avatarItemModel, buy_avatar);
    request->onSuccess = Guarded(*this, [this, viewer](const Json&) { WhenBought(viewer); });
    request->onError = Guarded(*this, [this, viewer](int, const Json& reply) { WhenTooDear(viewer, reply); });
    dataManager->POST(request);
}

void AvatarsShopManager::WhenBought(const Ref<ShopAvatarViewerModel>& viewer) {
    logger.Debug("An avatar={0} has been bought!", viewer->avatarItemModel->id);
    std::erase_if(avatars, SameAs(*viewer->avatarItemModel));
    bus->Publish(cmd_Avatar_Inventory_Added, viewer->avatarItemModel);
    viewer->shopState = EAvatarShopState::Bought;
    bus->Publish(cmd_Screen_Shop_Avatar_Bought, viewer);
}

// Another device has spent the coins. The reply brings the true sum.
void AvatarsShopManager::WhenTooDear(const Ref<ShopAvatarViewerModel>& viewer, const Json& reply) {
    bus->Publish(NetworkSignals::cmd_PreFetchedData, reply);
    viewer->shopState = EAvatarShopState::NotEnoughCoins;
    bus->Publish(cmd_Screen_Shop_Avatar_TooDear, viewer);
}

// ---- wearing ----

std::optional<App::Avatars::AvatarUIModel> AvatarInventoryManager::GetAvatarUIModel() const {
    if (!childUser) return std::nullopt;
    return App::Avatars::AvatarUIModel{childUser->avatar_3d_name, childUser->avatar_url, childUser->avatar_url_hq};
}

void AvatarInventoryManager::AvatarAdded(const Ref<AvatarItemModel>& avatar) {
    if (std::ranges::none_of(avatars, SameAs(*avatar))) avatars.insert(avatars.begin(), avatar);
    bus->Publish(cmd_Screen_Change_Avatars_Ready);
}

void AvatarInventoryManager::ShopAvatarViewerOnAvatarSet(const Ref<ShopAvatarViewerModel>& viewer) {
    const auto request = RequestAbout(*viewer->avatarItemModel, change_avatar);
    request->onSuccess = Guarded(*this, [this, viewer](const Json&) {
        Wear(*viewer->avatarItemModel);
        viewer->shopState = EAvatarShopState::SetAsProfileAvatar;
        bus->Publish(cmd_Shop_Avatar_Viewer_Show_SetAsProfile, viewer);
        bus->Publish(cmd_Screen_Change_Avatars_Ready);
    });
    dataManager->POST(request);
}

void AvatarInventoryManager::OnItemClick(const Ref<AvatarItemModel>& avatar) {
    Wear(*avatar);
    const auto request = RequestAbout(*avatar, change_avatar);
    request->background = true;
    dataManager->POST(request);
}

void AvatarInventoryManager::Wear(const AvatarItemModel& avatar) {
    for (const Ref<AvatarItemModel>& owned : avatars) owned->selected = *owned == avatar;
    if (!childUser) return;
    childUser->avatar_url = avatar.image_url;
    childUser->avatar_url_hq = avatar.image_url_hq;
    childUser->avatar_3d_name = avatar.avatar_3d_name;
    bus->Publish(UserSignals::cmd_AvatarChange, childUser);
}

}  // namespace Kelmo
