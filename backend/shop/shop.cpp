#include "backend/shop/shop.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/accounts/profile.h"
#include "backend/home/home.h"
#include "backend/school/wording.h"
#include "backend/server/calendar.h"
#include "backend/server/visit.h"
#include "backend/shop/avatars.h"
#include "backend/speech/speech.h"

namespace Backend {

// ---- Goodies

// What a child could not order must not hurry it either.
static void LeaveOutStock(const School& school, Json& goodie) {
    for (const char* key : {"available_batch_stock", "is_new_batch", "days_to_next_order"}) goodie.erase(key);
    goodie["description"] =
        goodie.at("description").get<std::string>() + "\n\n" + school.shop.at("no orders yet").get<std::string>();
}

static Json GoodieNode(const Visit& visit, Json goodie, int balance) {
    const int cost = goodie.at("cost");
    const bool takesOrders = visit.school->shop.at("takes orders");
    goodie.erase("cost in coins");
    goodie["image_url"] = visit.Picture(goodie.at("image_url"));
    goodie["progress"] = balance >= cost ? 100 : 100 * balance / cost;
    goodie["can_order"] = takesOrders && balance >= cost;
    if (!takesOrders) LeaveOutStock(*visit.school, goodie);
    return goodie;
}

static Json CraftsNode(const Visit& visit) {
    Json goodies = Json::array();
    for (const Json& craft : visit.school->shop.at("crafts"))
        goodies.push_back(GoodieNode(visit, craft, visit.account.coins));
    return {{"type", "DigitalList"}, {"goodies", goodies}};
}

// Some presents come every second week, and stay for one.
struct Arrival {
    bool isThere;
    std::int64_t next;
};

static Arrival ArrivalOf(const Visit& visit, const Json& present) {
    constexpr int daysBetween = 14, daysThere = 7, hour = 16;
    if (!present.contains("comes on day")) return {.isThere = true};
    const int today = visit.clock.Today(), firstDay = present.at("comes on day");
    const int latest =
        today - (today + mondayShift - firstDay) % daysBetween;  // which is still to come until that hour
    const std::int64_t now = visit.clock.Seconds();
    const int next = now < TimeOf(latest, hour) ? latest : latest + daysBetween;
    return {now < TimeOf(next - daysBetween + daysThere, hour), TimeOf(next, hour)};
}

// In a shop that is not limited, presents cost coins and never run out.
static Json GiftsNode(const Visit& visit) {
    Json goodies = Json::array();
    for (Json gift : visit.school->shop.at("goodies")) {
        gift["type"] = "";
        gift["cost"] = gift.at("cost in coins").get<int>();
        if (ArrivalOf(visit, gift).isThere) goodies.push_back(GoodieNode(visit, std::move(gift), visit.account.coins));
    }
    return {{"type", "GiftShopList"}, {"goodies", goodies}};
}

static Json PresentsNode(const Visit& visit) {
    Json goodies = Json::array();
    std::map<std::int64_t, Json> upcoming;  // the next one first
    for (const Json& present : visit.school->shop.at("goodies")) {
        const Arrival arrival = ArrivalOf(visit, present);
        if (arrival.isThere)
            goodies.push_back(GoodieNode(visit, present, visit.account.gems));
        else
            upcoming[arrival.next] = {{"title", present.at("title")},
                                      {"cost", present.at("cost").dump()},
                                      {"image_url", visit.Picture(present.at("image_url"))},
                                      {"available_timestamp", arrival.next}};
    }
    Json page{{"type", "ShopPage"}, {"goodies", goodies}, {"upcoming_goodies", Json::array()}};
    for (const Json& next : upcoming | std::views::values) page["upcoming_goodies"].push_back(next);
    return page;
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

// ---- The bubble at the gems opens by itself when they have become enough for another present

static const Json* DearestPresentFor(const Visit& visit, int gems) {
    const Json* dearest = nullptr;
    for (const Json& present : visit.school->shop.at("goodies"))
        if (ArrivalOf(visit, present).isThere && present.at("cost") <= gems &&
            (!dearest || present.at("cost") > dearest->at("cost")))
            dearest = &present;
    return dearest;
}

static void OpenGemBubble(Visit& visit, const PlayerAsked& asked) {
    const Json* const present = DearestPresentFor(visit, visit.account.gems);
    const auto told = visit.database.Run("SELECT cost FROM gems_told WHERE account = ?", {visit.account.id});
    if (!present || present->at("cost") <= (told.empty() ? 0 : told.front().Int("cost"))) return;
    Json bubble = visit.school->shop.at("enough gems");
    const std::string words = bubble.at("description"), title = present->at("title");
    bubble["description"] = FillGaps(words, {{"present", title}});
    for (const char* part : {"header", "description"})
        bubble[std::string(part) + "_audio_url"] = SpeechUrl(visit, bubble.at(part));
    bubble["button"]["audio_url"] = SpeechUrl(visit, bubble.at("button").at("text"));
    bubble["auto_show_enabled"] = true;
    bubble["gem_state"] = asked.player.at("gems_tooltip").at("gem_state");
    bubble["gem_state"]["days_left_to_earn_new_gems"] = 0;  // a calendar would take the place of the words
    asked.player["gems_tooltip"] = bubble;
}

// The player's data have gone out with the home, which alone shows it.
static void NoteGemBubble(Visit& visit, const HomeAsked& home) {
    const Json* const present = DearestPresentFor(visit, visit.account.gems);
    if (present && home.page.at("type") != "OrvantaLibrary")
        visit.database.Run("REPLACE INTO gems_told VALUES (?, ?)", {visit.account.id, present->at("cost").get<int>()});
}

static void AddTab(Visit&, const TabsAsked& asked) { asked.tabs[50] = "shop"; }
static void AddToProfile(Visit& visit, const ProfileAsked&) { SendAvatars(visit); }

static void ForgetGems(Visit& visit, const AccountDeleted& account) {
    for (const std::string table : {"gems_seen", "gems_told"})
        visit.database.Run("DELETE FROM " + table + " WHERE account = ?", {account.id});
}

Feature ShopFeature() {
    return {.name = "shop",
            .steps = {"CREATE TABLE gems_seen (account INTEGER PRIMARY KEY, gems INTEGER)",
                      "CREATE TABLE gems_told (account INTEGER PRIMARY KEY, cost INTEGER)"},
            .addresses = {{"GET", "/v3/shop", For::User, Shop},
                          {"GET", "/v3/shop/avatars", For::User, AvatarsForSale},
                          {"POST", "/v3/shop/avatars/buy", For::User, BuyAvatar},
                          {"POST", "/v3/profile/avatar", For::User, WearAvatar},
                          {"GET", "/v3/shop/crafts", For::User, Crafts},
                          {"GET", "/v3/shop/gifts", For::User, Gifts},
                          {"GET", "/v3/shop/presents", For::User, Presents},
                          {"POST", "/v3/shop/gems-seen", For::User, SeeGems}},
            .listeners = {AddTab, AddToProfile, AddGemFlight, OpenGemBubble, NoteGemBubble, TellOfNewAvatars,
                          AddNewAvatars, ForgetGems}};
}

}  // namespace Backend
