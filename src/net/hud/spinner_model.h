// Why the global spinner turns: the names of all that the app waits for.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/time/moment.h"

#include <set>

namespace Kelmo {

class SpinnerModel : public Object {
    DESCRIBED
public:
    void Begin(const std::string& name);
    void End(const std::string& name);
    void Clear();      // tells nobody: the one who gives up waiting resets the view, too
    void ResetTime();  // the wait begins anew

    const std::set<std::string>& TransactionNames() const { return names; }
    int TransactionCount() const { return int(names.size()); }
    int TransactionDuration() const;       // in seconds
    int GetUniqueTransactionsAndReset();  // how often the spinner has come back since the last call

    Event<> StartSpinner;
    Event<int> StopSpinner;  // with the seconds it took
    Event<> Changed;
    int UniqueTransactions = 0;

private:
    std::set<std::string> names;
    Moment transactionStartTime;
};

}  // namespace Kelmo
