#include "core/builders/laizy_component.h"
#include "core/config/locale_configuration.h"
#include "core/i18n/babel.h"
#include "core/signals/shop_signals.h"
#include "engine/objects/format.h"
#include "engine/scene/setting.h"
#include "engine/text/text.h"
#include "home/avatar_tile/generic_coins_counter.h"
#include "home/player/player_data_model.h"
#include "navigation/screen_interfaces.h"
#include "navigation/screen_stack_signals.h"
#include "shop/avatars/avatar_managers.h"
#include "shop/avatars/avatar_party.h"
#include "shop/tab/signals_goodie_shop.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/avatars/avatar_ui.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/skins/skin_model.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

// An avatar on a stage of its own, and what the child can do about it: save up, buy it, wear it.
class AvatarViewerScreen : public RouteScreen {
    DESCRIBED

    void ApplyModel(const Ref<ShopAvatarViewerModel>&);
    void WhenChanged(const Ref<ShopAvatarViewerModel>& changed);
    void Say(const char* info, const Ref<ButtonModel>& button = nullptr);
    void Celebrate();
    void ShowCoins(int coins);

    Ref<Babel> babel;
    Ref<PlayerDataModel> playerData;
    Ref<ILocaleConfiguration> locale;
    Ref<GenericCoinsCounter> playerCoinsLabel;
    Ref<App::Avatars::AvatarUI> avatarUIComponent;
    Ref<Text> infoLabel;
    Ref<ProgressBar> progressBar;
    Ref<SkinModel> progressBarSkin;
    LaizyComponent coinBubble, ctaButton, ctbButton;
    Ref<ShopAvatarViewerModel> model;
    int coinsShown = 0;
};

DESCRIBE(AvatarViewerScreen,
    inject<&T::babel, &T::playerData, &T::locale>(),
    property<&T::progressBarSkin, &T::coinBubble, &T::ctaButton, &T::ctbButton>(),
    child<&T::playerCoinsLabel>("coins"), child<&T::avatarUIComponent>("avatar"), child<&T::infoLabel>("info"),
    child<&T::progressBar>("savings"),
    applies<&T::ApplyModel>(),
    on<&T::WhenChanged>(SignalsGoodieShop::cmd_Screen_Shop_Avatar_Bought,
                        SignalsGoodieShop::cmd_Screen_Shop_Avatar_TooDear,
                        SignalsGoodieShop::cmd_Shop_Avatar_Viewer_Show_SetAsProfile))

void AvatarViewerScreen::WhenChanged(const Ref<ShopAvatarViewerModel>& changed) {
    if (changed != model) return;
    changed->shopState == EAvatarShopState::Bought ? Celebrate() : ApplyModel(changed);
}

void AvatarViewerScreen::ApplyModel(const Ref<ShopAvatarViewerModel>& viewer) {
    using enum EAvatarShopState;
    using namespace SignalsGoodieShop;
    model = viewer;
    const EAvatarShopState state = viewer->shopState;
    const AvatarItemModel& avatar = *viewer->avatarItemModel;
    ShowCoins(playerData->total_coins);
    avatarUIComponent->ApplyModel(ViewOf(avatar));
    if (const auto price = coinBubble.Get<KelmoContent>(state == Available || state == NotEnoughCoins))
        price->ApplyModel(std::to_string(avatar.cost));
    if (const auto all = ctbButton.Get<KelmoButtonContent>(state == Bought))
        all->ApplyModel(ButtonFor(babel->GetText("See all avatars"), ShopSignals::cmd_avatar_avatarchange_start));
    progressBar->node->SetActive(state == NotEnoughCoins);

    switch (state) {
    case Available:
        return Say("Cool! You can buy this avatar",
                   ButtonFor(babel->GetText("Buy"), cmd_Shop_Avatar_Viewer_Show_PurchasedConfirmation, viewer));
    case NotEnoughCoins:
        progressBar->ApplyModel({.progress = float(playerData->total_coins) / avatar.cost, .skin = progressBarSkin});
        return Say("Not enough coins yet");
    case Bought:
        return Say(
            "Great! You can now set this avatar as your profile picture",
            ButtonFor(babel->GetText("Set as profile picture"), cmd_Shop_Avatar_Viewer_Show_SetAvatarPrompt, viewer));
    case SetAsProfileAvatar:
        return Say("This avatar is now your profile picture",
                   ButtonFor(babel->GetText("Close"), ScreenStackSignals::cmd_Back));
    }
}

void AvatarViewerScreen::Say(const char* info, const Ref<ButtonModel>& button) {
    infoLabel->text = babel->GetText(info);
    const auto shown = ctaButton.Get<KelmoButtonContent>(bool(button));
    if (!shown) return;
    shown->ApplyModel(button);
    shown->node->Get<IButton>()->SetInteractable(true);
}

void AvatarViewerScreen::ShowCoins(int coins) {
    coinsShown = coins;
    playerCoinsLabel->ApplyModel(GroupDigits(coins, locale->CurrentCulture()));
}

void AvatarViewerScreen::Celebrate() {
    ctaButton.Get<KelmoButtonContent>(true)->node->Get<IButton>()->SetInteractable(false);
    node->Get<AvatarParty>()->Begin({.coinsBefore = coinsShown,
                                     .coinsAfter = playerData->total_coins,
                                     .showCoins = [this](int coins) { ShowCoins(coins); },
                                     .goOn = [this] { ApplyModel(model); }});
}

}  // namespace Kelmo
