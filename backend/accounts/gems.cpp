#include "backend/accounts/gems.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/wallet.h"
#include "backend/server/calendar.h"

namespace Backend {

static constexpr int lastOfWeek = gemsPerWeek - 1;

int DaysToNewGems(int today) { return 7 - WeekdayOf(today); }

void RenewGems(Account& account, int today) {
    const bool isNewWeek = WeekOf(today) != WeekOf(account.gemDay);
    const bool isNewDay = today != account.gemDay;
    if (isNewWeek) {
        account.gemIndex = account.gemProgress = 0;
    } else if (isNewDay && account.gemProgress == answersPerGem && account.gemIndex < lastOfWeek) {
        ++account.gemIndex;
        account.gemProgress = 0;
    }
    account.gemDay = today;
}

void CountForGems(Visit& visit) {
    Account& account = visit.account;
    const int today = visit.clock.Today();
    RenewGems(account, today);
    if (account.gemProgress < answersPerGem && ++account.gemProgress == answersPerGem)
        Pay(visit, account.id, "gem/" + std::to_string(today), {.gems = 1});
    SaveAccount(visit, account);
}

}  // namespace Backend
