#pragma once

#include "core/smart_logger.h"

#include <functional>

namespace Kelmo {

// What is to happen when there is no connection: the dialog with "Retry", or nothing, for what can be done without.
enum class Offline { AskUser, GiveUp };

// Waits for a set of pictures or sounds, and tells once when the last of them has come or failed.
class Batch : public RefTarget {
public:
    using Callback = std::function<void()>;

    // Empty addresses do not count; where there are no others, it completes at once.
    Batch(const std::vector<std::string>& urls, Callback OnCompleted, std::string context = {});

    void OnItemFinished(bool isThere);  // to be called once for each of the addresses

    std::vector<std::string> urls;
    Offline offline = Offline::AskUser;
    bool isCompletedWithoutErrors = true;

private:
    SmartLogger& logger = SmartLogger::GetLogger<Batch>();
    const Callback OnCompleted;
    const std::string context;  // for the log
    int remaining;
};

}  // namespace Kelmo
