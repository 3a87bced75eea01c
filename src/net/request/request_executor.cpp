#include "net/request/request_executor.h"

namespace Kelmo {

DESCRIBE(IRequestExecutor_WebRequest,
    constructor<T, Ref<Http>, Ref<IRoutineManager>, Ref<IMetricManager>, Ref<ILocaleConfiguration>>())

IRequestExecutor_WebRequest::IRequestExecutor_WebRequest(Ref<Http> http, Ref<IRoutineManager> routines,
                                                         Ref<IMetricManager> metrics,
                                                         Ref<ILocaleConfiguration> configuration)
    : http(std::move(http)), routines(std::move(routines)), metrics(std::move(metrics)),
      configuration(std::move(configuration)) {}

// Whoever waits for something to arrive waits, at the last attempt, for as long as it takes.
float IRequestExecutor_WebRequest::Timeout(const DataRequest& request, bool isLastAttempt) const {
    if (request.formData) return 15;
    if (isLastAttempt || !configuration->TimeoutEnabled()) return 0;
    return (request.requestType == DataRequest::RequestType::Json ? 7 : 4) + 5 * request.tryCounter;
}

HttpRequest IRequestExecutor_WebRequest::ToHttp(const DataRequest& request, bool isLastAttempt) const {
    HttpRequest sent{std::string(request.Method()), request.url, request.headers, request.formData.value_or(""),
                     Timeout(request, isLastAttempt)};
    if (request.formData && !sent.headers.Find("Content-Type"))
        sent.headers["Content-Type"] = "application/x-www-form-urlencoded";
    return sent;
}

static void Report(NetworkMetric& metric, const HttpReply& reply) {
    metric.SetServerTiming(reply.Header("Server-Timing"));
    std::optional<int> serverMilliseconds;
    if (const std::string time = reply.Header("X-Request-Time"); !time.empty())
        serverMilliseconds = std::atoi(time.c_str());
    metric.Response(reply.code, reply.downloaded, serverMilliseconds);
}

Routine IRequestExecutor_WebRequest::Download(Ref<DataRequest> request, int maxAttempts) {
    const auto reply = std::make_shared<std::optional<HttpReply>>();  // this routine may end before it comes
    for (;;) {
        request->Status = RequestStatus::Downloading;
        const bool isLastAttempt = ++request->tryCounter == maxAttempts;
        const auto metric = metrics->CreateNetworkMetric(request->Method(), request->url, request->tryCounter);
        logger.Debug("Downloading {0} {1} try: {2}", request->Method(), request->url, request->tryCounter);
        http->Send(ToHttp(*request, isLastAttempt), [reply](HttpReply done) { *reply = std::move(done); });
        co_await Until([reply] { return reply->has_value(); });
        Report(*metric, **reply);
        if (HasEnded(*request, **reply, isLastAttempt)) break;
        reply->reset();
        co_await Seconds(Pause(request->tryCounter));
    }
    DataResponse response{(*reply)->code, std::move((*reply)->body)};
    request->onComplete(*request, response);
}

// An answer is an answer, whatever its code. Only silence is worth another attempt.
bool IRequestExecutor_WebRequest::HasEnded(DataRequest& request, const HttpReply& reply, bool isLastAttempt) {
    if (request.Status == RequestStatus::Aborted) {
        logger.Debug("Aborted {0} {1}", request.Method(), request.url);
        return true;
    }
    request.Status = reply.code == 0 || reply.code > 500 ? RequestStatus::Errored : RequestStatus::Ready;
    if (reply.code > 500)
        logger.Error("NetworkError ProtocolError \"{0} {1} {2}\"", reply.code, request.Method(), request.url);
    if (reply.code != 0) return true;
    logger.Warning("NetworkError ConnectionError \"{0} {1} {2}\"", request.Method(), request.url, reply.error);
    if (!isLastAttempt) return false;
    logger.Error("NetworkError! ConnectionError httpcode:\"0\" msg:\":{0}\" uri:\"{1}\"", reply.error, request.url);
    return true;
}

}  // namespace Kelmo
