/*
 * Repeats a request until it succeeds, fails for good or has used up its attempts, and calls
 * `done` once at the end in each case.
 */
#include "junior/cache/downloader.h"
#include "junior/common/http_exchange.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

// No answer, a timeout or a server error may pass: 503 / 100 is 5, while 404 is final.
static bool MayPass(const HttpReply& failure) {
    return !failure.error.empty() || failure.code == 408 || failure.code / 100 == 5;
}

Routine Downloader::DownloadBytes(Stage& stage, std::string url, bool giveError,
                                  std::function<void(std::string)> done) {
    float delay = RETRY_DELAY;
    for (int attempt = 1;; ++attempt, delay *= DELAY_MULTIPLIER) {
        HttpReply reply;  // without a limit: what comes slowly would only have to begin anew
        co_await Exchange(stage, {.url = url}, reply);
        if (IsSuccess(reply)) co_return done(std::move(reply.body));
        Log().Warning("[Downloader] Attempt {0} failed: {1} (HTTP {2}) - {3}", attempt, ErrorOf(reply), reply.code,
                      url);
        // Comes before the pause, so the last failure is reported without a wait.
        if (attempt == MAX_RETRIES || !MayPass(reply)) {
            if (giveError) Log().Error("[Downloader] Giving up after {0} attempts: {1}", attempt, url);
            co_return done({});
        }
        co_await Seconds(delay);
    }
}

}  // namespace Kelmo::Junior
