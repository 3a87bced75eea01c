/*
 * Sends batches of requests through the network queue and through the audio and sprite managers,
 * and ends a test case once as many replies have come back as were asked for. Each test registers
 * its work in OnStarted with AddDefaultCase, and the requests go out when that case is run. Every
 * reply lands in the test's OnReply, which raises respCount and compares it with the expected
 * number. The executor tests also report to a RequestMetrics on the channel "json", and a
 * RequestMetricView writes the counters of its channel into its texts on every update.
 */
#include "tools/network/request_tests.h"

#include "core/config/configuration.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "net/assets/audio_request_manager.h"
#include "net/request/mobile_executors.h"
#include "tools/network/choosable_network_module.h"

namespace Kelmo::TDD {

DESCRIBE(RequestMetricView,
    inject<&T::metricManager>(),
    child<&T::requestedCount>(), child<&T::completedCount>(), child<&T::http404Count>(), child<&T::http0Count>(),
    child<&T::inProgressCount>())
DESCRIBE(NetworkTest, property<&T::urlDataSet>())
DESCRIBE(Test_Android_Executor)
DESCRIBE(Test_iOS_Executor)
DESCRIBE(Test_AudioRequstManger, extends<NetworkTest>())
DESCRIBE(Test_SpriteRequestManger, extends<NetworkTest>())

void RequestMetricView::OnUpdate(float) {
    // Before Init has chosen a channel there are no counters, and the texts stay as they are.
    if (!metrics) return;
    requestedCount->text = FormatText("Requested: {0}", metrics->requested.Count);
    completedCount->text = FormatText("Completed: {0}", metrics->completed.Count);
    http404Count->text = FormatText("NotFound: {0}", metrics->http404.Count);
    http0Count->text = FormatText("NoConnction: {0}", metrics->http0.Count);
    inProgressCount->text = FormatText("InProgress: {0}", metrics->inProgress.Count);
}

void NetworkTest::AddDefaultCase(std::function<void()> run) {
    TestManager().CreateTestCase("Default", Guarded(*this, std::move(run)), 30, "0", 1);
}

std::string NetworkTest::TestServer() const { return graph->Get<IConfiguration>()->HTTP_TestServerUrl(); }

// No separator is put in: "/a.mp3" becomes the server's URL directly followed by "/a.mp3". The
// list has one entry for each entry of the data set, so its size also serves as the number of
// replies to wait for.
std::vector<std::string> NetworkTest::Urls() const {
    std::vector<std::string> urls;
    for (const std::string& url : urlDataSet->data) urls.push_back(url.starts_with('/') ? TestServer() + url : url);
    return urls;
}

// ---- Executors

void ExecutorTest::OnStarted() {
    // Run and OnReply use metrics without asking whether it is filled, so this has to come before
    // the case is registered.
    metrics.emplace("json", *graph->Get<IMetricManager>());
    ShowMetrics("json");
    AddDefaultCase([this] { Run(); });
}

void ExecutorTest::Run() {
    // Held in the member and not in a local, because replies are still due after Run has returned.
    manager = MakeQueue(graph->Get<IRoutineManager>(), Executor(), *graph->Get<IMetricManager>(), "json");
    for (int id = 0; id < REQUESTS_COUNT; ++id) {
        const auto request = Make<DataRequest>();
        // The id keeps the URLs of one run apart even when two requests draw the same random
        // number.
        request->url = FormatText("{0}/sleep/{1}?id={2}", TestServer(), 1 + Random::Below(9), id);
        request->onComplete =
            Guarded(*this, [this](DataRequest& asked, DataResponse& reply) { OnReply(asked, reply); });
        // Counted before Execute, so that a reply can't be recorded ahead of its request.
        metrics->Request();
        manager->Execute(request);
    }
}

// The status is recorded before Check, which may throw. After a throw neither respCount nor
// Success is reached, so that reply does not count towards the end of the case.
void ExecutorTest::OnReply(const DataRequest& request, const DataResponse& response) {
    metrics->Response(response.ResponseCode);
    Check(response);
    logger->Debug("response {0} {1}", ++respCount, request.url);
    TestManager().Assert(respCount <= REQUESTS_COUNT, "completed requests {0}", respCount);
    // The count grows by one per reply, so equality holds once. A surplus reply, such as number
    // 101 of 100, fails the assertion above instead.
    if (respCount == REQUESTS_COUNT) TestManager().TestCaseEnded();
    metrics->Success();
}

Ref<IRequestExecuter> Test_Android_Executor::Executor() const { return graph->Get<IRequestExecutor_WebRequest>(); }

// Only 500 is treated as an error; a 404, for example, still counts as a completed reply.
void Test_Android_Executor::Check(const DataResponse& response) const {
    if (response.ResponseCode == 500) throw std::runtime_error("Test the network code");
}

Ref<IRequestExecuter> Test_iOS_Executor::Executor() const { return graph->Get<IRequestExecutor_iOS>(); }

// ---- Sounds and pictures

void Test_AudioRequstManger::OnStarted() {
    ShowMetrics("audio");
    AddDefaultCase([this, manager = graph->Get<AudioRequestManager>()] {
        for (const std::string& url : Urls())
            manager->GET(url, Guarded(*this, std::bind_front(&Test_AudioRequstManger::OnReply, this)));
    });
}

// The clip must be there whatever the status says. The case is ended from a reply only, so the
// data set needs at least one URL.
void Test_AudioRequstManger::OnReply(const std::string& url, int status, const Ref<AudioClip>& clip) {
    logger->Debug("response {0} {1} {2}", ++respCount, url, status);
    TestManager().Assert(respCount <= std::ssize(Urls()), "completed requests {0}", respCount);
    TestManager().Assert(clip != nullptr, "Audio not null {0}", url);
    if (respCount == std::ssize(Urls())) TestManager().TestCaseEnded();
}

void Test_SpriteRequestManger::OnStarted() {
    ShowMetrics("sprite");
    AddDefaultCase([this] {
        // Drops the sprite: unlike the audio test, this one asks only that each request is
        // answered.
        const auto onReply = [this](const std::string& url, int status, const Ref<Sprite>&) { OnReply(url, status); };
        for (const std::string& url : Urls()) graph->Get<SpriteRequestManager>()->GET(url, Guarded(*this, onReply));
    });
}

void Test_SpriteRequestManger::OnReply(const std::string& url, int status) {
    logger->Debug("response {0} {1} {2}", ++respCount, url, status);
    if (respCount == std::ssize(Urls())) TestManager().TestCaseEnded();
}

}  // namespace Kelmo::TDD
