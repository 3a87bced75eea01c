#include "backend/accounts/wallet.h"

#include "backend/accounts/accounts.h"

namespace Backend {

bool IsBooked(Visit& visit, int account, const std::string& reason) {
    return !visit.database.Run("SELECT 1 FROM payment WHERE account = ? AND reason = ?", {account, reason}).empty();
}

static void Book(Visit& visit, int account, const std::string& reason, Amount change) {
    visit.database.Run("INSERT INTO payment VALUES (?, ?, ?, ?, ?, ?)",
                       {account, reason, change.coins, change.xp, change.gems, visit.clock.Seconds()});
    visit.database.Run("UPDATE account SET coins = coins + ?, xp = xp + ?, gems = gems + ? WHERE id = ?",
                       {change.coins, change.xp, change.gems, account});
    if (account != visit.account.id) return;
    visit.account.coins += change.coins;
    visit.account.xp += change.xp;
    visit.account.gems += change.gems;
}

bool Pay(Visit& visit, int account, const std::string& reason, Amount amount) {
    if (IsBooked(visit, account, reason)) return false;
    Book(visit, account, reason, amount);
    visit.Announce(Paid{account, amount});
    return true;
}

std::map<int, int> XpSince(Visit& visit, std::int64_t time) {
    std::map<int, int> earned;
    for (const Row& row :
         visit.database.Run("SELECT account, sum(xp) AS xp FROM payment WHERE time >= ? GROUP BY account", {time}))
        earned[row.Int("account")] = row.Int("xp");
    return earned;
}

Charged Charge(Visit& visit, int account, const std::string& reason, Amount price) {
    if (IsBooked(visit, account, reason)) return Charged::Before;
    const Account owner = FindAccount(visit, account).value_or(Account());
    if (owner.coins < price.coins || owner.xp < price.xp || owner.gems < price.gems) return Charged::TooPoor;
    Book(visit, account, reason, {-price.coins, -price.xp, -price.gems});
    return Charged::Now;
}

}  // namespace Backend
