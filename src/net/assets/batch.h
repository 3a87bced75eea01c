#pragma once

#include "core/smart_logger.h"

#include <functional>

namespace Kelmo {

// Waits for a set of pictures or sounds, and tells once when the last of them has come or failed.
class Batch : public RefTarget {
public:
    using Callback = std::function<void()>;

    // Empty addresses do not count; where there are no others, it completes at once.
    Batch(const std::vector<std::string>& urls, Callback OnCompleted, std::string context = {});

    void OnItemFinished(bool isThere);  // to be called once for each of the addresses

    std::vector<std::string> urls;
    bool isCompletedWithoutErrors = true;

private:
    SmartLogger& logger = SmartLogger::GetLogger<Batch>();
    const Callback OnCompleted;
    const std::string context;  // for the log
    int remaining;
};

}  // namespace Kelmo
