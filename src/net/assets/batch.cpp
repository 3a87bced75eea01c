#include "net/assets/batch.h"

namespace Kelmo {

Batch::Batch(const std::vector<std::string>& all, Callback OnCompleted, std::string context)
    : OnCompleted(std::move(OnCompleted)), context(std::move(context)) {
    std::ranges::copy_if(all, std::back_inserter(urls), [](const std::string& url) { return !url.empty(); });
    remaining = int(urls.size());
    if (remaining > 0) return;
    logger.Debug("- {0} ----immediate complete", this->context);
    this->OnCompleted();
}

void Batch::OnItemFinished(bool isThere) {
    isCompletedWithoutErrors &= isThere;
    if (--remaining < 0) return logger.Error("Why this happens. trace and fix it");
    if (remaining > 0) return;
    logger.Debug("- {0} ----batch {1}", context, isThere ? "onSuccess" : "onFailed");
    OnCompleted();
}

}  // namespace Kelmo
