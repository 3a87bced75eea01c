#include "backend/shop/avatars.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"

namespace Backend {

static constexpr const char* newAvatars = "level with new avatars";

static int LevelOf(const Json& avatar) { return std::stoi(avatar.value("required_level", "1")); }
static bool IsForSale(const Json& avatar) { return avatar.contains("cost"); }
static std::string ReasonOf(const Json& avatar) { return "avatar/" + avatar.value("id", ""); }

static bool IsLocked(const Visit& visit, const Json& avatar) {
    return LevelAt(visit.account.xp).number < LevelOf(avatar);
}

static bool Owns(Visit& visit, const Json& avatar) {
    return IsForSale(avatar) ? IsBooked(visit, visit.account.id, ReasonOf(avatar)) : !IsLocked(visit, avatar);
}

static Json NodeOf(const Visit& visit, Json avatar) {
    avatar["image_url"] = avatar["image_url_hq"] = visit.Picture(avatar.at("image_url"));
    avatar["avatar_3d_name"] = avatar.value("avatar_3d_name", "");
    avatar["status"] = IsLocked(visit, avatar) ? "locked" : "available";
    avatar["selected"] = avatar.at("id") == visit.account.avatar;
    return avatar;
}

static Json ShopNode(Visit& visit) {
    Json avatars = Json::array();
    for (const Json& avatar : visit.school->avatars.at("shop"))
        if (!Owns(visit, avatar)) avatars.push_back(NodeOf(visit, avatar));
    return {{"type", "AvatarToCollectList"}, {"avatars", avatars}, {"buy_avatar", Action("/v3/shop/avatars/buy")}};
}

static Json CollectionNode(Visit& visit) {
    Json avatars = Json::array();
    for (const Json& avatar : visit.school->avatars.at("shop"))
        if (Owns(visit, avatar)) avatars.push_back(NodeOf(visit, avatar));
    for (const Json& avatar : visit.school->avatars.at("collection")) avatars.push_back(NodeOf(visit, avatar));
    return {{"type", "AvatarCollection"}, {"avatars", avatars}, {"change_avatar", Action("/v3/profile/avatar")}};
}

void SendAvatars(Visit& visit) {
    visit.SendAhead("/v3/shop/avatars", ShopNode(visit));
    visit.SendAhead("/v3/profile/avatars", CollectionNode(visit));
}

Reply AvatarsForSale(Visit& visit) { return Give(ShopNode(visit)); }

Reply BuyAvatar(Visit& visit) {
    const Json* avatar = visit.school->FindAvatar(visit.form["avatar_preset_id"]);
    if (!avatar || !IsForSale(*avatar)) return Refuse(404, "not_found", "This avatar is not for sale.");
    if (IsLocked(visit, *avatar)) return Refuse(400, "level_too_low", "This avatar needs a higher level.");
    const Charged charged = Charge(visit, visit.account.id, ReasonOf(*avatar), {.coins = avatar->at("cost")});
    TellOfWallet(visit);
    if (charged != Charged::TooPoor) return Give({{"ok", 1}});
    // With the true sum, which this device does not know: another one has spent the coins.
    const Json error{{"type", "too_few_coins"}, {"message", "There are not enough coins for this avatar."}};
    return {.status = 400, .node = Json{{"error", error}}};
}

Reply WearAvatar(Visit& visit) {
    const Json* avatar = visit.school->FindAvatar(visit.form["avatar_preset_id"]);
    if (!avatar || !Owns(visit, *avatar)) return Refuse(400, "not_owned", "This avatar is not in the collection.");
    visit.account.avatar = avatar->at("id");
    SaveAccount(visit, visit.account);
    return Give({{"ok", 1}});
}

// ---- A new level

static Json NewAt(const Visit& visit, int level, const char* list) {
    Json avatars = Json::array();
    for (const Json& avatar : visit.school->avatars.at(list))
        if (LevelOf(avatar) == level)
            avatars.push_back({{"id", avatar.at("id")},
                               {"cost", std::to_string(avatar.value("cost", 0))},
                               {"image_url", visit.Picture(avatar.at("image_url"))}});
    return avatars;
}

void TellOfNewAvatars(Visit& visit, const Paid& paid) {
    if (paid.amount.xp <= 0) return;
    const Account child = FindAccount(visit, paid.account).value();
    if (child.isParent) return;
    for (int level = LevelAt(child.xp - paid.amount.xp).number + 1; level <= LevelAt(child.xp).number; ++level)
        if (!NewAt(visit, level, "shop").empty() || !NewAt(visit, level, "collection").empty())
            Send(visit, child, {.when = newAvatars, .about = std::to_string(level)});
}

void AddNewAvatars(Visit& visit, const MessageShown& shown) {
    if (shown.when != newAvatars) return;
    const int level = std::stoi(shown.about);
    shown.message["content"] = {{"new_in_shop", NewAt(visit, level, "shop")},
                                {"new_in_profile", NewAt(visit, level, "collection")}};
}

}  // namespace Backend
