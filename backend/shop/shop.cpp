#include "backend/shop/shop.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/accounts/profile.h"
#include "backend/home/home.h"
#include "backend/server/calendar.h"
#include "backend/server/visit.h"
#include "backend/shop/avatars.h"
#include "backend/speech/speech.h"

namespace Backend {

static constexpr int hourOfNewGoodies = 16;

// ---- Goodies

static Json GoodieNode(const Visit& visit, Json goodie, int balance) {
    const int cost = goodie.at("cost");
    goodie.erase("cost in coins");
    goodie["image_url"] = visit.Picture(goodie.at("image_url"));
    goodie["progress"] = balance >= cost ? 100 : 100 * balance / cost;
    goodie["can_order"] = balance >= cost;
    return goodie;
}

static Json CraftsNode(const Visit& visit) {
    Json goodies = Json::array();
    for (const Json& craft : visit.school->shop.at("crafts"))
        goodies.push_back(GoodieNode(visit, craft, visit.account.coins));
    return {{"type", "DigitalList"}, {"goodies", goodies}};
}

// In a shop that is not limited, presents cost coins and never run out.
static Json GiftsNode(const Visit& visit) {
    Json goodies = Json::array();
    for (Json gift : visit.school->shop.at("goodies")) {
        gift["type"] = "";
        gift["cost"] = gift.at("cost in coins").get<int>();
        goodies.push_back(GoodieNode(visit, std::move(gift), visit.account.coins));
    }
    return {{"type", "GiftShopList"}, {"goodies", goodies}};
}

static Json PresentsNode(const Visit& visit) {
    Json goodies = Json::array(), upcoming = Json::array();
    for (const Json& present : visit.school->shop.at("goodies"))
        goodies.push_back(GoodieNode(visit, present, visit.account.gems));
    for (const Json& next : visit.school->shop.at("upcoming_goodies")) {
        const int day = visit.clock.Today() + next.at("days ahead").get<int>();
        upcoming.push_back({{"title", next.at("title")},
                            {"cost", next.at("cost")},
                            {"image_url", visit.Picture(next.at("image_url"))},
                            {"available_timestamp", TimeOf(day, hourOfNewGoodies)}});
    }
    return {{"type", "ShopPage"}, {"goodies", goodies}, {"upcoming_goodies", upcoming}};
}

static Json ExplanationNode(Visit& visit) {
    Json node = visit.school->shop.at("info");
    node["type"] = "ShopPhysicalTileInfo";
    node["image_url"] = visit.Picture(node.at("image_url"));
    node["header_audio_url"] = SpeechUrl(visit, node.at("header"));
    node["description_audio_url"] = SpeechUrl(visit, node.at("description"));
    node["button"]["audio_url"] = SpeechUrl(visit, node.at("button").at("text"));
    return node;
}

static Reply Crafts(Visit& visit) { return Give(CraftsNode(visit)); }
static Reply Gifts(Visit& visit) { return Give(GiftsNode(visit)); }

static Reply Presents(Visit& visit) {
    visit.SendAhead("/v3/shop/explanation", ExplanationNode(visit));
    return Give(PresentsNode(visit));
}

static Reply Shop(Visit& visit) {
    SendPlayerData(visit);
    SendAvatars(visit);
    return Give({{"type", "Shop"},
                 {"is_limited", visit.school->shop.at("is_limited")},
                 {"avatar_shop", Action("/v3/shop/avatars")},
                 {"gift_shop", Action("/v3/shop/gifts")},
                 {"physical_goodies", Action("/v3/shop/presents")},
                 {"digital_goodies", Action("/v3/shop/crafts")}});
}

// ---- New gems fly to the shop, once

static void AddGemFlight(Visit& visit, const PlayerAsked& asked) {
    const auto rows = visit.database.Run("SELECT gems FROM gems_seen WHERE account = ?", {visit.account.id});
    asked.player["show_gem_animation"] = visit.account.gems > (rows.empty() ? 0 : rows.front().Int("gems"));
    asked.player["collected_gems_href"] = "/v3/shop/gems-seen";
}

static Reply SeeGems(Visit& visit) {
    visit.database.Run("REPLACE INTO gems_seen VALUES (?, ?)", {visit.account.id, visit.account.gems});
    return Give({{"ok", 1}});
}

static void AddTab(Visit&, const TabsAsked& asked) { asked.tabs[50] = "shop"; }
static void AddToProfile(Visit& visit, const ProfileAsked&) { SendAvatars(visit); }

static void ForgetGems(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM gems_seen WHERE account = ?", {account.id});
}

Feature ShopFeature() {
    return {.name = "shop",
            .steps = {"CREATE TABLE gems_seen (account INTEGER PRIMARY KEY, gems INTEGER)"},
            .addresses = {{"GET", "/v3/shop", For::User, Shop},
                          {"GET", "/v3/shop/avatars", For::User, AvatarsForSale},
                          {"POST", "/v3/shop/avatars/buy", For::User, BuyAvatar},
                          {"POST", "/v3/profile/avatar", For::User, WearAvatar},
                          {"GET", "/v3/shop/crafts", For::User, Crafts},
                          {"GET", "/v3/shop/gifts", For::User, Gifts},
                          {"GET", "/v3/shop/presents", For::User, Presents},
                          {"POST", "/v3/shop/gems-seen", For::User, SeeGems}},
            .listeners = {AddTab, AddToProfile, AddGemFlight, TellOfNewAvatars, AddNewAvatars, ForgetGems}};
}

}  // namespace Backend
