#include "junior/client/progress_reports.h"
#include "core/platform/platform.h"
#include "engine/objects/parse_json.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/user_model_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/http_exchange.h"

namespace Kelmo::Junior {

static std::string KeyOf(const std::string& child) { return "ProgressReports-" + child; }

// What the server has refused for good would hold up all that follows.
static bool MayStillArrive(const HttpReply& reply) {
    return !reply.error.empty() || reply.code == 401 || reply.code == 408 || reply.code == 429 || reply.code / 100 == 5;
}

void ProgressReports::Send(const Href& link, const Json& body) {
    TakeUp();
    const Json report{{"href", link.href}, {"body", body}};
    if (!std::ranges::count(waiting, report)) waiting.push_back(report);
    Save();
    if (!isSending) SendNext();
}

void ProgressReports::SendWaiting(std::function<void()> done) {
    TakeUp();
    whenDone.push_back(std::move(done));
    if (!isSending) SendNext();
}

void ProgressReports::TakeUp() {
    if (child == Use<UserModelController>().userModel.id) return;
    child = Use<UserModelController>().userModel.id;
    waiting.clear();
    const Json kept = ParseJson(stage.Shared<Platform>().preferences->Text(KeyOf(child)));
    if (kept.is_array()) waiting.assign(kept.begin(), kept.end());
}

void ProgressReports::Save() const {
    Preferences& preferences = *stage.Shared<Platform>().preferences;
    waiting.empty() ? preferences.Remove(KeyOf(child)) : preferences.Set(KeyOf(child), ToText(Json(waiting)));
}

// Another child may have come while the last one's report was under way.
void ProgressReports::SendNext() {
    if (waiting.empty()) return Finish();
    isSending = true;
    const std::string url = Use<URLConfigController>().GetBaseUrl() + ValueAt<std::string>(waiting.front(), "href");
    Use<WebRequestController>().PostOnce(url, ValueAt<Json>(waiting.front(), "body"),
                                         Guarded(*this, [this, sender = child](const HttpReply& reply) {
                                             isSending = false;
                                             sender == child ? HandleReply(reply) : SendNext();
                                         }));
}

void ProgressReports::HandleReply(const HttpReply& reply) {
    if (!IsSuccess(reply)) Log().Error("{0}", ErrorOf(reply));
    if (MayStillArrive(reply)) return Finish();
    waiting.pop_front();
    Save();
    SendNext();
}

void ProgressReports::Finish() {
    for (const auto& done : std::exchange(whenDone, {})) done();
}

}  // namespace Kelmo::Junior
