#include "backend/gems.h"

namespace Backend {

static constexpr int lastOfWeek = gemsPerWeek - 1;
static constexpr int mondayShift = 3;  // 1 January 1970 was a Thursday

int Today() {
    using namespace std::chrono;
    const std::time_t now = system_clock::to_time_t(system_clock::now());
    std::tm local{};
    localtime_r(&now, &local);
    return int((now + local.tm_gmtoff) / (24 * 60 * 60));
}

int DaysToNewGems(int today) { return 7 - (today + mondayShift) % 7; }

void RenewGems(Account& account, int today) {
    const bool isNewWeek = (today + mondayShift) / 7 != (account.gemDay + mondayShift) / 7;
    const bool isNewDay = today != account.gemDay;
    if (isNewWeek) {
        account.gemIndex = account.gemProgress = 0;
    } else if (isNewDay && account.gemProgress == answersPerGem && account.gemIndex < lastOfWeek) {
        ++account.gemIndex;
        account.gemProgress = 0;
    }
    account.gemDay = today;
}

void CountForGems(Account& account) {
    if (account.gemProgress == answersPerGem) return;
    if (++account.gemProgress == answersPerGem) ++account.gems;
}

}  // namespace Backend
