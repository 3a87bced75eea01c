// The avatars that are for sale, and those that the child has. The server fills both.
#pragma once

#include "account/users/base_user.h"
#include "core/bus.h"
#include "core/laizy.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/avatars/avatar_ui.h"

namespace Kelmo {

enum class EAvatarShopState { Available, NotEnoughCoins, Bought, SetAsProfileAvatar };

class ShopAvatarViewerModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ShopAvatarViewerScreen";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    EAvatarShopState shopState = EAvatarShopState::Available;
    Ref<AvatarItemModel> avatarItemModel;
};

class AvatarsShopManager : public Object {
    DESCRIBED
public:
    explicit AvatarsShopManager(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("AvatarToCollectList"); }

    std::vector<Ref<AvatarItemModel>> avatars;
    Ref<ApiAction> buy_avatar;

private:
    void OnBuyButtonClick(const Ref<ShopAvatarViewerModel>&);
    void WhenBought(const Ref<ShopAvatarViewerModel>&);
    void WhenTooDear(const Ref<ShopAvatarViewerModel>&, const Json& reply);

    SmartLogger& logger = SmartLogger::GetLogger<AvatarsShopManager>();
    const Ref<Bus> bus;
    Laizy<IDataManager> dataManager;
};

class AvatarInventoryManager : public Object, public IDataModel {
    DESCRIBED
public:
    explicit AvatarInventoryManager(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("AvatarCollection"); }

    void OnBeforeModelize() override { avatars.clear(); }
    std::optional<App::Avatars::AvatarUIModel> GetAvatarUIModel() const;  // of the one that the child wears

    std::vector<Ref<AvatarItemModel>> avatars;
    Ref<ApiAction> change_avatar;

private:
    void WhenCurrent(const Ref<BaseUser>& user) { childUser = user; }
    void AvatarAdded(const Ref<AvatarItemModel>&);
    void ShopAvatarViewerOnAvatarSet(const Ref<ShopAvatarViewerModel>&);
    void OnItemClick(const Ref<AvatarItemModel>&);
    void Wear(const AvatarItemModel&);

    const Ref<Bus> bus;
    Laizy<IDataManager> dataManager;
    Ref<BaseUser> childUser;
};

inline App::Avatars::AvatarUIModel ViewOf(const AvatarItemModel& avatar) {
    return {avatar.avatar_3d_name, avatar.image_url, avatar.image_url_hq};
}

}  // namespace Kelmo
