#include "net/hud/spinner_model.h"

#include <cmath>

namespace Kelmo {

DESCRIBE(SpinnerModel, singleton())

void SpinnerModel::Begin(const std::string& name) {
    if (!names.insert(name).second) return;
    if (names.size() == 1) {
        ++UniqueTransactions;
        ResetTime();
        StartSpinner();
    }
    Changed();
}

void SpinnerModel::End(const std::string& name) {
    if (!names.erase(name)) return;
    if (names.empty()) StopSpinner(TransactionDuration());
    Changed();
}

void SpinnerModel::Clear() { names.clear(); }

void SpinnerModel::ResetTime() { transactionStartTime = Now(); }

int SpinnerModel::TransactionDuration() const {
    const std::chrono::duration<double> passed = Now() - transactionStartTime;
    return std::max(0, int(std::lrint(passed.count())));
}

int SpinnerModel::GetUniqueTransactionsAndReset() { return std::exchange(UniqueTransactions, 0) - 1; }

}  // namespace Kelmo
