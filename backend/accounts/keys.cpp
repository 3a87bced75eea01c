#include "backend/accounts/keys.h"

#include "backend/accounts/accounts.h"
#include "backend/server/secrets.h"

namespace Backend {

std::string MakeKey(Visit& visit, Key kind, const Account& account, std::chrono::seconds life) {
    const std::string token = MakeToken();
    const std::int64_t now = visit.clock.Seconds();
    visit.database.Run("DELETE FROM key WHERE expires < ?", {now});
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

void RemoveKey(Visit& visit, const std::string& token) {
    visit.database.Run("DELETE FROM key WHERE digest = ?", {Digest(token)});
}

}  // namespace Backend
