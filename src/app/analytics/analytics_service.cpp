#include "app/analytics/analytics_service.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/locale_signals.h"
#include "engine/files/files.h"
#include "engine/http/multipart_form.h"
#include "engine/http/url.h"
#include "net/api/request_processor.h"

namespace Kelmo {

DESCRIBE(AnalyticsService,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IConfiguration>, Ref<ILocaleConfiguration>, Ref<KelmoURLConfiguration>,
                Ref<JsonRequestManager>, Ref<IMetricManager>, Ref<NavigationStackV2>, Ref<ScreenHUD>, Ref<Device>>(),
    on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale),
    on<&T::LogEvent>(AnalyticsSignals::cmd_LogEvent))

AnalyticsService::AnalyticsService(Ref<Bus> bus, Ref<IConfiguration> config, Ref<ILocaleConfiguration> localeConfig,
                                   Ref<KelmoURLConfiguration> urls, Ref<JsonRequestManager> requests,
                                   Ref<IMetricManager> metrics, Ref<NavigationStackV2> navigation,
                                   Ref<ScreenHUD> screenHud, Ref<Device> device)
    : config(std::move(config)), localeConfig(std::move(localeConfig)), urls(std::move(urls)),
      requests(std::move(requests)), metrics(std::move(metrics)), navigation(std::move(navigation)),
      screenHud(std::move(screenHud)), device(std::move(device)) {
    bus->Register(*this);
}

void AnalyticsService::WhenLocaleChanged() {
    if (std::exchange(hasServers, true)) return;
    metrics->RegisterOnException(
        Guarded(*this, [this](const std::string& time, const std::string& error) { ReportException(time, error); }));
}

void AnalyticsService::SetUserInfo(const std::string& id, const std::string& type) {
    userId = id;
    userType = type;
}

void AnalyticsService::Post(const std::string& url, std::string body, const std::string& contentType) {
    const auto request = Make<JsonRequest>();
    request->url = url;
    request->authorization = RequestProcessor::BasicAuthorization(*localeConfig);
    request->formData = std::move(body);
    request->contentType = contentType;
    request->background = true;
    request->onComplete = [self = Weak<AnalyticsService>(*this)](const Ref<JsonRequest>&, int, const Json&) {
        if (self.Get()) self.Get()->PostNext();
        return true;
    };
    outbox.push_back(request);
    if (outbox.size() == 1) requests->Execute(request);
}

void AnalyticsService::PostNext() {
    outbox.pop_front();
    if (!outbox.empty()) requests->Execute(outbox.front());
}

void AnalyticsService::LogEvent(const TextMap& properties) {
    if (!hasServers) return;
    TextMap fields;
    FormExtensions::AddFields(fields, properties);
    fields["device_id"] = config->DeviceId();
    fields["device_os"] = config->DeviceOS();
    fields["device_type"] = config->DeviceType();
    fields["app_version"] = FormatText("Orvanta {0}/{1}", config->Version(), config->BuildNumber());
    if (!userId.empty()) fields["user_id"] = userId;
    Post(localeConfig->URL_API() + urls->logAppEvent, ToQuery(fields));
}

void AnalyticsService::UploadMetrics() {
    if (!hasServers) return;
    const std::filesystem::path folder = metrics->MetricsDataPath();
    for (const std::string& name : FilesByLastAccess(folder)) {
        MultipartForm form;
        form.AddFile("metric", name, "application/octet-stream", ReadFile(folder / name).value_or(""));
        Post(localeConfig->URL_API() + urls->metrics, form.Body(), form.ContentType());
        std::error_code ignored;
        std::filesystem::remove(folder / name, ignored);
    }
}

void AnalyticsService::ReportException(const std::string& time, const std::string& error) {
    const std::string url = localeConfig->URL_EXCEPTION() + urls->exceptions;
    if (error.find(url) != error.npos) return;  // the report itself has failed
    TextMap data = {{"error", error},
                    {"device_model", device->facts.model},
                    {"os", device->facts.system},
                    {"memory", std::to_string(device->facts.megabytes)},
                    {"build_guid", device->facts.buildId},
                    {"version", config->Version()},
                    {"build_number", std::to_string(config->BuildNumber())},
                    {"device_id", config->DeviceId()}};
    if (!userId.empty()) data["user_id"] = userId;
    if (!userId.empty()) data["user_type"] = userType;
    data["t"] = time;
    data["screen"] = navigation->Count() > 0 ? navigation->Path() : "None";
    data["txs"] = screenHud->GetRunningTransactionList();
    data["busLastSignals"] = SmartLogger::GetLogger<Bus>().GetLastMessages();
    Post(url, ToText(data), "application/json");
}

}  // namespace Kelmo
