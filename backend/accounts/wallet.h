// Coins, experience and gems. Each change has a reason, such as "level/sums/tafels/2", and an account is paid or
// charged once for a reason, however often a request comes.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct Amount {
    int coins = 0, xp = 0, gems = 0;
};

// Both keep the visit's own account up to date.
bool Pay(Visit&, int account, const std::string& reason, Amount);  // false when it was paid before

enum class Charged { Now, Before, TooPoor };
[[nodiscard]] Charged Charge(Visit&, int account, const std::string& reason, Amount price);

bool IsBooked(Visit&, int account, const std::string& reason);
std::map<int, int> XpSince(Visit&, std::int64_t time);  // by account

// Event: an account has been paid, which need not be that of the visit.
struct Paid {
    int account;
    Amount amount;
};

}  // namespace Backend
