#include "backend/accounts/keys.h"

#include "backend/accounts/accounts.h"
#include "backend/server/secrets.h"

namespace Backend {

// Also accounts that were emptied, and stay only as long as a token opens them.
static void ForgetExpired(Visit& visit, std::int64_t now) {
    visit.database.Run("DELETE FROM key WHERE expires < ?", {now});
    for (const Row& emptied : visit.database.Run(
             "SELECT id FROM account WHERE is_parent AND username IS NULL AND id NOT IN (SELECT account FROM key)"))
        DeleteAccount(visit, emptied.Int("id"));
}

std::string MakeKey(Visit& visit, Key kind, const Account& account, std::chrono::seconds life) {
    const std::string token = MakeToken();
    const std::int64_t now = visit.clock.Seconds();
    ForgetExpired(visit, now);
    if (kind == Key::Access)
        visit.database.Run("DELETE FROM key WHERE account = ? AND kind = ?", {account.id, int(Key::NewGuest)});
    visit.database.Run("INSERT INTO key VALUES (?, ?, ?, ?)",
                       {Digest(token), int(kind), account.id, now + life.count()});
    return token;
}

std::optional<Account> OwnerOf(Visit& visit, Key kind, const std::string& token) {
    const auto rows = visit.database.Run("SELECT account.* FROM account JOIN key ON account.id = key.account "
                                         "WHERE digest = ? AND kind = ? AND expires >= ?",
                                         {Digest(token), int(kind), visit.clock.Seconds()});
    if (rows.empty()) return std::nullopt;
    return ReadAccount(rows.front());
}

std::optional<Account> FindBearer(Visit& visit, const std::string& accessToken) {
    return OwnerOf(visit, Key::Access, accessToken);
}

// Never shortens its life, though the clock may be wrong now.
void ProlongKey(Visit& visit, const std::string& token, std::chrono::seconds life) {
    visit.database.Run("UPDATE key SET expires = max(expires, ?) WHERE digest = ?",
                       {visit.clock.Seconds() + life.count(), Digest(token)});
}

void RemoveKey(Visit& visit, const std::string& token) {
    visit.database.Run("DELETE FROM key WHERE digest = ?", {Digest(token)});
}

}  // namespace Backend
