#include "battle/splash/list/battle_confirm_popup.h"

#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "social/friends/friends_models.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleConfirmPopup,
    inject<&T::babel, &T::imageSet>(),
    property<&T::statusSet, &T::statusBadge, &T::water>(),
    applies<&T::ApplyModel>())
DESCRIBE(AvatarButton, child<&T::avatar>(), child<&T::border>(), property<&T::audioClipName>())

void BattleConfirmPopup::ApplyModel(const Ref<BattleItemModel>& item) {
    const auto modal = Make<GenericModalModel>();
    modal->image_url = item->avatar_url;
    modal->avatarItemModel = Make<AvatarItemModel>();
    modal->avatarItemModel->image_url = item->avatar_url;
    modal->avatarItemModel->avatar_3d_name = item->avatar_3d_name;
    if (const Ref<BattleItemStatus> status = statusSet->NameToStatus(item->status)) {
        modal->header = babel->GetText(status->explanation_text, WithoutMarkup(item->display_name));
        const auto button = Make<ButtonModel>();
        button->text = babel->GetText(status->button_text);
        button->command = status->action_url;
        button->source = item;
        button->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
        modal->buttons = {button};
        if (item->status == Status::Challenge || item->status == Status::Challenged)
            modal->content = babel->GetText("Splash battle loading info");
    }
    node->Get<GenericModal>()->ApplyModel(modal, false);

    water.Get<Picture>(true);
    statusBadge.Get<Picture>(true)->node->Find("statusIcon")->Get<Picture>()->sprite =
        (*imageSet)[statusSet->NameToSprite(item->status)];
}

// ---- an avatar to choose ----

void AvatarButton::AfterAwake() {
    if (const Ref<IButton> tile = node->Get<IButton>()) tile->onClick.Add(*this, [this] { WhenClicked(); });
}

void AvatarButton::ApplyModel(const AvatarButtonModel& model) {
    avatar->sprite = model.sprite;
    button = model.button;
}

void AvatarButton::WhenClicked() {
    if (!button) return;
    if (button->IsValid()) bus->Publish(button->command, button->source);
    bus->Publish(AudioSignals::cmd_Sfx_Play,
                 button->audioFX_clipName.empty() ? audioClipName : button->audioFX_clipName);
}

}  // namespace Kelmo::App::SplashBattle
