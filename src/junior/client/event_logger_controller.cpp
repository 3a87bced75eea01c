#include "junior/client/event_logger_controller.h"
#include "core/platform/platform.h"
#include "junior/client/configuration.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"

namespace Kelmo::Junior {

static constexpr const char* product = "kelmo_junior";

static void LogError(const std::string& eventName, const std::string& error) {
    Log().Error("[EventLogger] Failed to send event '{0}': {1}", eventName, error);
}

void EventLoggerController::SendEvent(std::string_view eventName, const Json& pairs) {
    Json event{{"event_name", eventName}, {"product", product}};
    for (const auto& [name, value] : pairs.items())
        if (!name.empty()) event["data"][name] = value;
    const auto logError = [name = std::string(eventName)](const std::string& error) { LogError(name, error); };
    Use<WebRequestController>().PostJson(Use<URLConfigController>().GetEventUrl(), event, nullptr, logError);
}

void EventLoggerController::LogKelmoJrOpened() {
    if (std::exchange(ShouldSendOpened, false)) SendEvent("Opened");
}

void EventLoggerController::LogContentPlayback(const std::string& contentUrl) {
    SendEvent("content-playback", {{"content_url", contentUrl}, {"world_type", worldType}});
}

void EventLoggerController::LogBehaviourStarted(std::string_view className) {
    SendEvent("element-behaviour-started", {{"behaviour", className.substr(className.rfind('.') + 1)}});
}

void EventLoggerController::LogClientErrorAsync(const ClientLog& log, std::function<void(bool)> done) {
    const DeviceFacts& device = stage.Shared<Platform>().device->facts;
    const Ref<KelmoConfiguration> configuration = ReadConfiguration(stage);
    const Json report{
        {"product", product},
        {"t", log.timestampUtc},
        {"error", log.type + ": " + log.message + (log.stackTrace.empty() ? "" : "\n" + log.stackTrace)},
        {"device_model", device.model},
        {"os", device.system},
        {"memory", std::to_string(device.megabytes)},
        {"build_guid", device.buildId},
        {"version", configuration->Version()},
        {"build_number", configuration->BuildNumber()},
        {"device_id", configuration->DeviceId()},  // of this installation: nothing follows a child beyond it
    };
    PostJsonAsync(Use<URLConfigController>().GetErrorUrl(), report, std::move(done));
}

void EventLoggerController::PostJsonAsync(const std::string& url, const Json& payload, std::function<void(bool)> done) {
    Use<WebRequestController>().PostJson(
        url, payload, [done](const Json&) { done(true); }, [done](const std::string&) { done(false); });
}

}  // namespace Kelmo::Junior
