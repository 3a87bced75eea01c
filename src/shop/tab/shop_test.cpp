// The shops, in the whole app and with the real server.
#include "core/builders/list_builder.h"
#include "shop/goodies/goodie_models.h"
#include "shop/goodies/goodie_shop_item.h"
#include "testing/sightseer.h"
#include "ui/avatars/avatar_ui.h"
#include "ui/scroll/scroll_rect_pro.h"

#include <gtest/gtest.h>

namespace Kelmo {

TEST(ShopTest, AChildBuysAnAvatarWearsItAndStillHasItTheNextDay) {
    Outside outside;
    {
        Sightseer hugo(outside, {"de", "hugo", "rakete"});
        hugo.LogIn();
        hugo.ChangeOnServer("UPDATE account SET coins = 210");
        hugo.Open("footer.shop", "avatar_shop_grid");
        hugo.Open("frog.frame", "avatar_viewer_screen");
        hugo.Tap("viewer_button");
        hugo.Step(15);
        hugo.SavePicture("buying");
        EXPECT_FALSE(hugo.Sees("viewer_quiet_button"));
        hugo.Until([&] { return hugo.Sees("viewer_quiet_button"); }, 300);
        hugo.Step(40);
        hugo.Look("bought");
        EXPECT_TRUE(hugo.Sees("light"));
        EXPECT_EQ(hugo.Coins(), 60);
        hugo.Tap("viewer_button");
        hugo.Until([&] { return !hugo.Sees("viewer_quiet_button"); }, 300);
        hugo.Go("viewer_button", "avatars.panda");
        EXPECT_FALSE(hugo.Sees("avatars.frog"));

        hugo.Open("panda.frame", "avatar_viewer_screen", "too_dear");
        EXPECT_FALSE(hugo.Sees("viewer_button"));
        EXPECT_TRUE(hugo.Sees("savings"));
    }
    Sightseer hugo(outside, {"de", "hugo", "rakete"});
    hugo.Until([&] { return hugo.page->isShown || hugo.Sees("missions"); }, 900);
    if (hugo.page->isShown) hugo.LogIn();
    hugo.Open("footer.profile", "card.text3D", "profile_with_figure");
    hugo.Open("card.frame", "change_avatar_screen");
    EXPECT_TRUE(hugo.Find("stage.avatar")->Get<App::Avatars::AvatarUI>()->Avatar3DController()->ActiveAvatar());
    EXPECT_TRUE(hugo.Sees("frog.worn"));
    hugo.Go("noor.frame", "noor.worn");
    EXPECT_FALSE(hugo.Sees("frog.worn"));
}

TEST(ShopTest, WhoHasSpentItsCoinsOnAnotherDeviceReadsThatTheyAreTooFew) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket"});
    sem.LogIn();
    sem.ChangeOnServer("UPDATE account SET coins = 210");
    sem.Go("footer.shop", "avatar_shop_grid");
    sem.Go("frog.frame", "viewer_button");
    sem.ChangeOnServer("UPDATE account SET coins = 60");
    sem.Go("viewer_button", "savings");
    sem.Step(30);
    sem.Look("spent_elsewhere");
    EXPECT_FALSE(sem.Sees("viewer_button"));
    EXPECT_EQ(sem.Coins(), 60);
}

TEST(ShopTest, WhoBuysAnAvatarAgainThatAnotherDeviceHasBoughtPaysNothing) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket"});
    sem.LogIn();
    sem.ChangeOnServer("UPDATE account SET coins = 210");
    sem.Go("footer.shop", "frog.frame");
    const auto elsewhere = Make<POSTRequest>(Make<ApiAction>("/v3/shop/avatars/buy"));
    elsewhere->postParameters["avatar_preset_id"] = "frog";
    sem.Get<IDataManager>()->POST(elsewhere);
    sem.Until([&] { return sem.Coins() == 60; }, 300);
    sem.Go("frog.frame", "viewer_button");
    sem.Go("viewer_button", "flying_coin");
    sem.Until([&] {
        EXPECT_EQ(sem.Find("avatar_viewer_screen.coins")->GetBelow<Text>()->text, "60");
        return sem.Sees("viewer_quiet_button");
    }, 300);
}

TEST(ShopTest, ATapEndsTheFeastForANewAvatar) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket", true});
    sem.LogIn();
    sem.stage.screen.pixels = {1280, 800};
    sem.ChangeOnServer("UPDATE account SET coins = 210");
    sem.Open("footer.shop", "avatar_shop_grid");
    sem.Open("cat.frame", "avatar_viewer_screen", "buying-ahead");
    sem.Tap("viewer_button");
    sem.Until([&] { return sem.Sees("flying_coin"); }, 100);
    sem.Step(10);
    sem.SavePicture("buying-flat");
    EXPECT_FALSE(sem.Sees("light"));
    sem.Tap("avatar_viewer_screen");
    sem.Step(2);
    EXPECT_TRUE(sem.Sees("light"));
    EXPECT_TRUE(sem.CanTap("viewer_quiet_button"));
    EXPECT_FALSE(sem.Sees("flying_coin"));
    EXPECT_EQ(sem.Find("avatar_viewer_screen.coins")->GetBelow<Text>()->text, "160");
    sem.Step(10);
    sem.Look("bought-flat");
}

TEST(ShopTest, GoodiesThatNobodyCanOrderHurryNobodyAndOthersShowTheirStock) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket"});
    sem.LogIn();
    sem.Go("footer.shop", "avatar_shop_grid");
    sem.Open("tabGoodies", "paper-boat", "crafts");
    EXPECT_FALSE(sem.Sees("paper-boat.stock"));
    sem.Open("tabPhysicalGoodies", "stickers", "presents");
    EXPECT_FALSE(sem.Sees("head.coins")) << "these cost gems";
    EXPECT_EQ(sem.Find("first")->Get<ListBuilder>()->Ensured, 3u);
    for (const char* hurry : {"stickers.badge", "stickers.stock", "kelmo-plush.badge", "kite.sold"})
        EXPECT_FALSE(sem.Sees(hurry)) << hurry;
    EXPECT_GT(sem.Find("soon")->Get<ListBuilder>()->Ensured, 0u);
    sem.Open("stickers", "purchase_modal");
    EXPECT_TRUE(sem.Find("purchase_modal.words")->Get<Text>()->text.ends_with("Bestellen kan hier nog niet."));
    sem.Go("purchase_modal.close", "stickers");
    sem.Open("gem_info_tile", "shop_info_modal");
    sem.Go("shop_info_modal.close", "stickers");
    sem.Find("physical_goodie_grid.view")->Get<ScrollRectPro>()->SetVerticalNormalizedPosition(0.5f);
    sem.Look("presents_further");

    const Ref<GoodieShopItem> tile = sem.Find("stickers")->Get<GoodieShopItem>();
    const auto goodie = Make<GoodieShopItemModel>();
    goodie->type = "present";
    goodie->id = "kite";
    for (const int stock : {0, 25, 26}) {
        goodie->available_batch_stock = stock;
        tile->ApplyModel(goodie, 0);
        EXPECT_EQ(tile->node->Find("soldOutStockMessage")->IsActive(), stock == 0) << stock;
        EXPECT_EQ(tile->node->Find("badge")->IsActive(), stock == 25) << stock;
    }
}

}  // namespace Kelmo
