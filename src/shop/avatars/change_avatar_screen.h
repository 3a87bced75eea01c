// The child's collection of avatars: a tap makes one its own face.
#pragma once

#include "core/builders/list_builder.h"
#include "home/avatar_tile/avatar_item.h"
#include "navigation/route.h"
#include "navigation/route_to.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "shop/avatars/avatar_managers.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/avatars/avatar_ui.h"

namespace Kelmo {

class ChangeAvatarScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ChangeAvatar";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Route> ChangeAvatarRoute() { return RouteTo(Type, Make<ChangeAvatarScreenModel>()); }
};

class AvatarInventoryGrid : public BehaviourV2 {
    DESCRIBED
public:
    void Preload();
    void ApplyModel();
    void UpdateAvatarUI(const App::Avatars::AvatarUIModel& avatar) { avatarUI->ApplyModel(avatar); }

private:
    void AvatarChanged(const Ref<AvatarItemModel>&);

    Ref<AvatarInventoryManager> avatarManager;
    Ref<App::Avatars::AvatarUI> avatarUI;
    Ref<ListBuilder> listBuilder;
    Ref<AvatarItem> currentAvatarItem;
};

class ChangeAvatarScreen : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<ChangeAvatarScreenModel>&) { node->Get<AvatarInventoryGrid>()->Preload(); }
    void ApplyModel(const Ref<ChangeAvatarScreenModel>&) { node->Get<AvatarInventoryGrid>()->ApplyModel(); }
};

}  // namespace Kelmo
