// Tells the server what happens in the edition, and what goes wrong. An event that cannot be sent is dropped.
#pragma once

#include "engine/objects/json.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

struct ClientLog {
    std::string timestampUtc, type, message, stackTrace;
};

class EventLoggerController : public Service {
public:
    using Service::Service;

    void SendEvent(std::string_view eventName, const Json& pairs = Json::object());

    void LogKelmoJrOpened();  // once for each time that the login page opens the edition
    void LogKelmoJrPaused() { SendEvent("Paused"); }
    void LogKelmoJrResumed() { SendEvent("Resumed"); }
    void LogKelmoJrLogout() { SendEvent("Logout"); }
    void LogIntroVideoSkipped() { SendEvent("video-intro-skipped"); }
    void LogVideoSkipped(const std::string& url) { SendEvent("video-skipped", {{"url", url}}); }
    void LogContentPlayback(const std::string& contentUrl);
    void LogBehaviourStarted(std::string_view className);  // with or without its namespace

    void LogClientErrorAsync(const ClientLog&, std::function<void(bool sent)> done);
    void PostJsonAsync(const std::string& url, const Json& payload, std::function<void(bool sent)> done);

    bool ShouldSendOpened = false;
    std::string worldType;  // of the current world, such as "home"; whoever loads one says it here
};

}  // namespace Kelmo::Junior
