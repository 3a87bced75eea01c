#include "core/i18n/babel.h"
#include "home/avatar_tile/avatar_item.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/message_models.h"
#include "navigation/screen_interfaces.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/button_model.h"
#include "ui/modals/generic_modal.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::App::Inbox {

// Shows the first new avatar of the shop and of the profile, and leads to either.
class AvatarsUnlockedModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED

    void ApplyModel(const Ref<AvatarsUnlockedMessageModel>&);
    void ShowFirst(const std::vector<Ref<UnlockedAvatar>>&, const char* tileName);

    Ref<Babel> babel;
};

DESCRIBE(AvatarsUnlockedModal, inject<&T::babel>(), applies<&T::ApplyModel>())

void AvatarsUnlockedModal::ApplyModel(const Ref<AvatarsUnlockedMessageModel>& message) {
    const auto modal = Make<GenericModalModel>();
    modal->header = message->subject;
    modal->content =
        babel->GetText("You have unlocked new avatars! Buy them in the shop or choose a new one in your profile.");
    modal->headerTemplate = "unlocked_avatars";
    modal->buttons = {ButtonFor(babel->GetText("To the shop"), InboxSignals::cmd_AvatarsModal_Shop_Clicked),
                      ButtonFor(babel->GetText("To profile"), InboxSignals::cmd_AvatarsModal_Profile_Clicked)};
    node->Get<GenericModal>()->ApplyModel(modal, false);
    node->Get<GenericModal>()->SetHeaderHeight(420);
    const Ref<UnlockedAvatars> avatars = message->content ? message->content : Make<UnlockedAvatars>();
    ShowFirst(avatars->new_in_shop, "unlockedAvatarOne");
    ShowFirst(avatars->new_in_profile, "unlockedAvatarTwo");
}

void AvatarsUnlockedModal::ShowFirst(const std::vector<Ref<UnlockedAvatar>>& avatars, const char* tileName) {
    const Ref<AvatarItem> tile = node->Find(tileName)->Get<AvatarItem>();
    if (avatars.empty()) return tile->Hide();
    const auto avatar = Make<AvatarItemModel>();
    avatar->image_url = avatars.front()->image_url;
    avatar->ButtonModel = Make<ButtonModel>();
    avatar->preview = avatar->IsPolaroidHidden = true;
    tile->Show();
    tile->ApplyModel(avatar, false);
}

}  // namespace Kelmo::App::Inbox
