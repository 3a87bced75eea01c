#include "backend/parents/family.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/tokens.h"
#include "backend/parents/overview.h"
#include "backend/server/secrets.h"

namespace Backend {

std::vector<Account> ChildrenOf(Visit& visit, const Account& parent) {
    std::vector<Account> children;
    for (const Row& row : visit.database.Run("SELECT account.* FROM account JOIN family ON account.id = family.account "
                                             "WHERE parent = ? ORDER BY id",
                                             {parent.id}))
        children.push_back(ReadAccount(row));
    return children;
}

std::optional<Account> ParentOf(Visit& visit, const Account& child) {
    const auto rows = visit.database.Run("SELECT parent FROM family WHERE account = ?", {child.id});
    return rows.empty() ? std::nullopt : FindAccount(visit, rows.front().Int("parent"));
}

std::optional<Account> OwnChild(Visit& visit, const std::string& id) {
    for (const Account& child : ChildrenOf(visit, visit.account))
        if (std::to_string(child.id) == id) return child;
    return std::nullopt;
}

// Its own, or another when a brother or sister has that: who cannot read yet knows its tile by the face.
static std::string FaceFor(Visit& visit, const Account& parent, const Account& child) {
    const std::vector<Account> family = ChildrenOf(visit, parent);
    const auto isFree = [&](const std::string& avatar) {
        return std::ranges::none_of(
            family, [&](const Account& other) { return other.id != child.id && other.avatar == avatar; });
    };
    if (isFree(child.avatar)) return child.avatar;
    for (const Json& avatar : visit.school->avatars.at("collection"))
        if (isFree(avatar.at("id"))) return avatar.at("id");
    return child.avatar;
}

void Adopt(Visit& visit, const Account& parent, Account& child) {
    child.isGuest = false;
    child.avatar = FaceFor(visit, parent, child);
    SaveAccount(visit, child);
    visit.database.Run("REPLACE INTO family VALUES (?, ?)", {child.id, parent.id});
}

void TellOfFamily(Visit& visit, const Account& member) { visit.Push(member.id, {{"type", "Family_Changed"}}); }

// Those that have not logged in yet get their accounts now.
void AdoptReadyMadeChildren(Visit& visit, const Enrolled& enrolled) {
    if (!enrolled.account.isParent) return;
    for (const std::string username : visit.SchoolOf(enrolled.account).parents.at("parent").at("children")) {
        std::optional<Account> child = FindByUsername(visit, username);
        if (const auto described = child ? std::nullopt : FindReadyMade(visit, username)) {
            child = described->account;
            AddAccount(visit, *child, HashPassword(described->password));
        }
        if (child) Adopt(visit, enrolled.account, *child);
    }
}

Json MeOfParent(Visit& visit, const Account& parent) {
    Json children = Json::array();
    for (const Account& child : ChildrenOf(visit, parent)) {
        Json user = MeOf(visit, child);
        user["parent_id"] = std::to_string(parent.id);
        user["should_set_password"] = NeedsLogin(child);
        children.push_back({{"user", user}, {"token", MakeTokens(visit, child)}, {"is_own_child", true}});
    }
    Json me = MeOf(visit, parent);
    me.update({{"user_type", "parent"},
               {"user_subtype", "parent"},
               {"segmentation", "junior"},  // whose colours the parents' pages have
               {"profile_url", OverviewUrl(visit, parent)},
               {"children", children}});
    return me;
}

void AddFamilyToMe(Visit& visit, const MeAsked& asked) {
    if (visit.account.isParent)
        asked.me = MeOfParent(visit, visit.account);
    else if (const auto parent = ParentOf(visit, visit.account))
        asked.me["parent_id"] = std::to_string(parent->id);
}

void AddChildrenToDevice(Visit& visit, const DeviceAsked& asked) {
    std::vector<Account>& accounts = asked.accounts;
    for (std::size_t i = 0; i < accounts.size(); ++i) {
        if (!accounts[i].isParent) continue;
        for (const Account& child : ChildrenOf(visit, Account(accounts[i])))
            if (std::ranges::find(accounts, child.id, &Account::id) == accounts.end()) accounts.push_back(child);
    }
}

}  // namespace Backend
