// Tests of the queues and their executors, against the test server. Each has one case, "Default".
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "net/metrics/request_metrics.h"
#include "net/request/network_manager.h"
#include "tools/link/test_manager.h"
#include "ui/widgets/data_set.h"

namespace Kelmo::TDD {

// The counters of one channel.
class RequestMetricView : public BehaviourV2 {
    DESCRIBED

public:
    // Reads metricManager, so injection must have happened. A second call replaces the counters
    // with those of the new channel.
    void Init(const std::string& metricName) { metrics.emplace(metricName, *metricManager); }

private:
    void OnUpdate(float) override;

    Ref<Text> requestedCount, completedCount, http404Count, http0Count, inProgressCount;
    Ref<IMetricManager> metricManager;
    // Empty until Init; OnUpdate tests for that.
    std::optional<RequestMetrics> metrics;
};

// What the network tests share: registering the case, choosing the channel on display, and the
// list of URLs. Subclasses count their own replies.
class NetworkTest : public BehaviourV2 {
    DESCRIBED

protected:
    void AddDefaultCase(std::function<void()> run);
    // The view is used without a check, so the scene needs a RequestMetricView below the test's
    // node.
    void ShowMetrics(const std::string& channel) const { node->GetBelow<RequestMetricView>()->Init(channel); }
    std::vector<std::string> Urls() const;  // those that begin with a slash are the test server's
    std::string TestServer() const;
    ITestManager& TestManager() const { return *graph->Get<ITestManager>(); }

    // Nothing here sets it back to zero, so one object counts for one run of its case.
    int respCount = 0;

private:
    Ref<App::StringListDataSet> urlDataSet;
};

// Many slow requests at once.
class ExecutorTest : public NetworkTest {
protected:
    explicit ExecutorTest(int requestsCount) : REQUESTS_COUNT(requestsCount) {}

    // Asked for once per Run, when the queue is made.
    virtual Ref<IRequestExecuter> Executor() const = 0;
    // Called for each reply before it is counted; an override rejects a reply by throwing.
    virtual void Check(const DataResponse&) const {}

private:
    void OnStarted() override;
    void Run();
    void OnReply(const DataRequest&, const DataResponse&);

    // Both the number of requests sent and the number of replies that ends the case.
    const int REQUESTS_COUNT;
    std::optional<RequestMetrics> metrics;
    Ref<INetworkManager> manager;
};

// Sends 100 requests through IRequestExecutor_WebRequest and throws on a reply with status 500.
class Test_Android_Executor : public ExecutorTest {
    DESCRIBED

public:
    Test_Android_Executor() : ExecutorTest(100) {}

private:
    Ref<IRequestExecuter> Executor() const override;
    void Check(const DataResponse&) const override;
};

// Sends 10 requests through IRequestExecutor_iOS and keeps the empty Check, so any status counts.
class Test_iOS_Executor : public ExecutorTest {
    DESCRIBED

public:
    Test_iOS_Executor() : ExecutorTest(10) {}

private:
    Ref<IRequestExecuter> Executor() const override;
};

class Test_AudioRequstManger : public NetworkTest {
    DESCRIBED

    void OnStarted() override;
    void OnReply(const std::string& url, int status, const Ref<AudioClip>&);
};

class Test_SpriteRequestManger : public NetworkTest {
    DESCRIBED

    void OnStarted() override;
    void OnReply(const std::string& url, int status);
};

}  // namespace Kelmo::TDD
