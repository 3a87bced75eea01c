// Carries out one exchange: sends it, waits, and tries again when no answer came.
#pragma once

#include "core/config/locale_configuration.h"
#include "core/smart_logger.h"
#include "engine/http/http.h"
#include "net/metrics/metric_manager.h"
#include "net/request/data_request.h"
#include "net/request/routine_manager.h"

namespace Kelmo {

class IRequestExecuter {
public:
    virtual ~IRequestExecuter() = default;
    virtual void Execute(const Ref<DataRequest>&) = 0;
};

class IRequestExecutor_WebRequest : public Object, public IRequestExecuter {
    DESCRIBED
public:
    IRequestExecutor_WebRequest(Ref<Http>, Ref<IRoutineManager>, Ref<IMetricManager>, Ref<ILocaleConfiguration>);
    void Execute(const Ref<DataRequest>& request) override { routines->StartRoutine(Download(request, 3)); }

protected:
    Routine Download(Ref<DataRequest>, int maxAttempts);

private:
    HttpRequest ToHttp(const DataRequest&, bool isLastAttempt) const;
    virtual float Timeout(const DataRequest&, bool isLastAttempt) const;  // seconds; 0 for none
    virtual float Pause(int attempt) const { return (attempt + 0.1f) * 1.5f; }  // after this one
    bool HasEnded(DataRequest&, const HttpReply&, bool isLastAttempt);

    SmartLogger& logger = SmartLogger::GetLogger<IRequestExecutor_WebRequest>();
    const Ref<Http> http;
    const Ref<IRoutineManager> routines;
    const Ref<IMetricManager> metrics;
    const Ref<ILocaleConfiguration> configuration;
};

}  // namespace Kelmo
