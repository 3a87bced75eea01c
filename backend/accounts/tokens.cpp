#include "backend/accounts/tokens.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/accounts/passwords.h"

namespace Backend {

static constexpr std::chrono::seconds accessLife = std::chrono::hours(1);

static Reply RefuseToken(Visit& visit, const std::string& error, const std::string& description) {
    Reply reply = Give({{"error", error}, {"error_description", description}});
    reply.status = visit.form["grant_type"] == "refresh_token" ? 401 : 400;
    return reply;
}

static Reply RefuseGrant(Visit& visit, const std::string& why) { return RefuseToken(visit, "invalid_grant", why); }

static Json WithAccess(Visit& visit, const Account& account, const std::string& refreshToken) {
    return {{"access_token", MakeKey(visit, Key::Access, account, accessLife)},
            {"refresh_token", refreshToken},
            {"token_type", "Bearer"},
            {"expires_in", accessLife.count()}};
}

// Parents type their password after a long pause: children play on the same device.
static std::chrono::seconds RefreshLifeOf(const Account& account) {
    return account.isParent ? std::chrono::days(90) : refreshLife;
}

Json MakeTokens(Visit& visit, const Account& account) {
    return WithAccess(visit, account, MakeKey(visit, Key::Refresh, account, RefreshLifeOf(account)));
}

static Reply GiveTokens(Visit& visit, const Account& account) { return Give(MakeTokens(visit, account)); }

static bool IsNewGuest(Visit& visit, const Account& account) {
    const auto keys = visit.database.Run("SELECT 1 FROM key WHERE account = ? AND kind = ?",
                                         {account.id, int(Key::NewGuest)});
    return account.isGuest && !keys.empty();
}

// The app may know a guest from its own login screens, or from before the login page has lost its cookie. A new one
// gives way to it, also on the page.
static Account GuestKnownToApp(Visit& visit, const Account& account) {
    const auto known = OwnerOf(visit, Key::Refresh, visit.form["guest_token"]);
    if (!known || !known->isGuest || known->language != account.language || !IsNewGuest(visit, account)) return account;
    visit.database.Run("UPDATE device SET account = ? WHERE account = ?", {known->id, account.id});
    return *known;
}

static Reply RedeemCode(Visit& visit, const std::string& code) {
    const auto account = OwnerOf(visit, Key::Code, code);
    if (!account) return RefuseGrant(visit, "This code has been used or is too old.");
    RemoveKey(visit, code);
    return GiveTokens(visit, GuestKnownToApp(visit, *account));
}

static Reply Refresh(Visit& visit, const std::string& token) {
    const auto account = OwnerOf(visit, Key::Refresh, token);
    if (!account) return RefuseGrant(visit, "Please log in again.");
    ProlongKey(visit, token, RefreshLifeOf(*account));
    return Give(WithAccess(visit, *account, token));
}

Account MakeGuest(Visit& visit) {
    const Json& guest = visit.school->guest;
    Account account{.name = guest.at("name"),
                    .language = visit.school->language,
                    .avatar = guest.at("avatar"),
                    .grade = guest.at("grade"),
                    .isGuest = true};
    AddAccount(visit, account, "");
    MakeKey(visit, Key::NewGuest, account, refreshLife);
    return account;
}

Reply Token(Visit& visit) {
    const auto field = [&](const char* name) { return std::string(visit.form[name]); };
    const std::string* secret = visit.settings.clients.Find(field("client_id"));
    if (!secret || *secret != field("client_secret"))
        return RefuseToken(visit, "invalid_client", "This app is not known here.");

    const std::string grant = field("grant_type");
    if (grant == "guest_access") return GiveTokens(visit, MakeGuest(visit));
    if (grant == "password") return LogInByName(visit, {GiveTokens, RefuseGrant});
    if (grant == "authorization_code") return RedeemCode(visit, field("code"));
    if (grant == "refresh_token") return Refresh(visit, field("refresh_token"));
    return RefuseToken(visit, "unsupported_grant_type", "There is no such way to log in.");
}

}  // namespace Backend
