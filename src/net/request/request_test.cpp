#include "core/pool_manager.h"
#include "engine/files/files.h"
#include "net/request/mobile_executors.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using Kind = Backend::Fault::Kind;

struct RequestTest : testing::Test {
    struct Answer {
        int code;
        Json reply;
        double seconds;  // since the start of the test
    };

    Ref<JsonRequest> Send(const std::string& path, std::optional<std::string> formData = {}) {
        const auto request = Make<JsonRequest>();
        request->url = app.backend.Address() + path;
        request->formData = std::move(formData);
        request->onComplete = [this](const Ref<JsonRequest>&, int code, Json& reply) {
            answers.push_back({code, reply, app.stage.clock.real});
            return true;
        };
        app.graph.Get<JsonRequestManager>()->Execute(request);
        return request;
    }

    OnlineApp app;
    std::vector<Answer> answers;
};

TEST_F(RequestTest, OnlySilenceIsWorthAnotherAttemptAndTheLastOneWaitsForGood) {
    app.network->delay = 20;
    Send("/v3/init");
    app.Until([&] { return !answers.empty(); }, 60 * 60);
    EXPECT_EQ(answers[0].code, 200);
    EXPECT_NEAR(answers[0].seconds, 12 + 1.65 + 17 + 3.15 + 20, 0.2);
    ASSERT_EQ(app.network->sent.size(), 3u);
    EXPECT_EQ(app.network->sent[2].headers, app.network->sent[0].headers);
}

TEST_F(RequestTest, AQueueCanBeGivenAnotherExecutor) {
    const Ref<INetworkManager> queue = app.graph.Get<INetworkManager>("JSON");
    const auto ask = [&](const Ref<IRequestExecuter>& executor, double seconds) {
        dynamic_cast<INetworkManager_Impl&>(*queue).SwapDriver(executor);
        const double before = app.stage.clock.real;
        answers.clear();
        app.network->sent.clear();
        Send("/v3/init");
        app.Until([&] { return !answers.empty(); }, 60 * 60);
        EXPECT_NEAR(answers[0].seconds - before, seconds, 0.2);
        return std::pair(answers[0].code, app.network->sent.size());
    };
    const Ref<IRequestExecuter> patient = app.graph.Get<IRequestExecutor_Android>();
    const Ref<IRequestExecuter> watchful = app.graph.Get<IRequestExecutor_iOS>();
    app.network->delay = 30;
    EXPECT_EQ(ask(patient, 30), std::pair(200, std::size_t(1)));
    EXPECT_EQ(ask(watchful, 5), std::pair(0, std::size_t(1)));
    app.network->delay = 0;
    app.network->gone = true;
    EXPECT_EQ(ask(patient, 2 + 3), std::pair(0, std::size_t(3)));
}

TEST_F(RequestTest, TheLogHearsHowLongTheServerWorkedOnEachAttempt) {
    app.backend.Misbehave({.kind = Kind::Refuse});
    Send("/v3/init");
    app.Until([&] { return !answers.empty(); }, 3 * 60);
    const Ref<IMetricManager> metrics = app.graph.Get<IMetricManager>();
    metrics->ApplicationPaused();
    const std::string file = Engine::FilesByLastAccess(metrics->MetricsDataPath()).at(0);
    const std::string log = Engine::ReadFile(metrics->MetricsDataPath() + "/" + file).value();
    const auto refused = log.find(R"("u": "GET /v3/init", "try": 1, "id": 1, "h": 0, )");
    const auto answered = log.find(R"("u": "GET /v3/init", "try": 2, "id": 2, "h": 200, )");
    EXPECT_LT(refused, answered) << log;
    EXPECT_NE(log.find(R"("ns_rt": )", answered), log.npos) << log;
    EXPECT_EQ(log.find("ns_rt"), log.rfind("ns_rt")) << "who has not answered has not told";
}

TEST_F(RequestTest, AReplyThatBreaksOffIsAskedForAgain) {
    app.backend.Misbehave({.kind = Kind::Cut});
    Send("/v3/init");
    app.Until([&] { return !answers.empty(); }, 3 * 60);
    EXPECT_EQ(answers[0].reply["type"], "Init");
    EXPECT_EQ(app.network->sent.size(), 2u);
}

TEST_F(RequestTest, AFormIsSentThreeTimesWithTheSameBody) {
    app.network->delay = 60;
    Send("/v3/me", "a=1");
    app.Until([&] { return !answers.empty(); }, 60 * 60);
    EXPECT_EQ(answers[0].code, 0);
    EXPECT_EQ(answers[0].reply, Json::object());
    EXPECT_NEAR(answers[0].seconds, 15 + 1.65 + 15 + 3.15 + 15, 0.2);
    for (const HttpRequest& sent : app.network->sent) EXPECT_EQ(sent.method + sent.body, "POSTa=1");
    EXPECT_EQ(*app.network->sent[0].headers.Find("Content-Type"), "application/x-www-form-urlencoded");
}

TEST_F(RequestTest, WhateverTheServerSaysIsAnObject) {
    const std::pair<Backend::Fault, Json> cases[] = {
        {{.kind = Kind::Answer, .status = 200, .body = ""}, {{"responseText", ""}}},
        {{.kind = Kind::Answer, .status = 200, .body = "[1]"}, {{"responseText", "[1]"}}},
        {{.kind = Kind::Answer, .status = 200, .body = "{\"half"}, {{"responseText", "{\"half"}}},
        {{.kind = Kind::Answer, .status = 302, .body = "{\"a\": 1}"}, {{"a", 1}}},
        {{.kind = Kind::Answer, .status = 404, .body = "<html>"}, {{"responseText", "<html>"}}},
        {{.kind = Kind::Answer, .status = 500, .body = "{\"a\": 1}"}, Json::object()},
        {{.kind = Kind::Answer, .status = 503, .body = "<html>"}, Json::object()},
    };
    for (const auto& [fault, reply] : cases) {
        app.backend.Misbehave(fault);
        answers.clear();
        Send("/v3/init");
        app.Until([&] { return !answers.empty(); }, 10);
        EXPECT_EQ(answers[0].code, fault.status);
        EXPECT_EQ(answers[0].reply, reply) << fault.status;
    }
}

TEST_F(RequestTest, FiveAreUnderWayAtATimeAndNoneIsLost) {
    for (int i = 0; i < 50; ++i) Send("/v3/init");
    EXPECT_EQ(app.network->sent.size(), 5u);
    app.Step();
    EXPECT_EQ(answers.size(), 5u);
    EXPECT_EQ(app.network->sent.size(), 5u) << "the next ones start a frame later";
    app.Step();
    EXPECT_EQ(app.network->sent.size(), 10u);
    app.Until([&] { return answers.size() == 50; }, 100);
    EXPECT_EQ(*app.network->sent[49].headers.Find("X-Request-Id"), "50");
}

TEST_F(RequestTest, WithoutAnAddressThereIsNothingToWaitFor) {
    const auto request = Make<DataRequest>();
    int code = 0;
    request->onComplete = [&](DataRequest&, const DataResponse& response) { code = response.ResponseCode; };
    app.graph.Get<INetworkManager>("JSON")->Execute(request);
    EXPECT_EQ(code, 200);
    EXPECT_TRUE(app.network->sent.empty());
}

TEST_F(RequestTest, ARequestThatWasGivenBackIsLikeNew) {
    PoolManager<DataRequest> pool(1);
    const Ref<DataRequest> request = pool.Resolve();
    request->url = "/a.mp3";
    request->requestType = DataRequest::RequestType::Audio;
    request->headers["Accept"] = "audio/mpeg";
    request->formData = "a=1";
    request->tryCounter = 3;
    request->Status = RequestStatus::Errored;
    request->onComplete = [](DataRequest&, DataResponse&) {};
    pool.Release(request);
    const Ref<DataRequest> next = pool.Resolve();
    EXPECT_EQ(next, request);
    EXPECT_EQ(next->url, "");
    EXPECT_EQ(next->requestType, DataRequest::RequestType::Json);
    EXPECT_EQ(next->headers, TextMap());
    EXPECT_EQ(next->Method(), "GET");
    EXPECT_EQ(next->tryCounter, 0);
    EXPECT_EQ(next->Status, RequestStatus::Initial);
    EXPECT_FALSE(next->onComplete);
}

TEST_F(RequestTest, TheAddressOfASoundTellsItsType) {
    struct Case {
        const char* url;
        const char* extension;
        AudioType type;
    };
    const Case cases[] = {{"https://a.example/b.mp3", ".mp3", AudioType::Mpeg},
                          {"https://a.example/b.wav?v=2.0", ".wav?", AudioType::Wav},
                          {"https://a.example/b.c.ogg", ".ogg", AudioType::OggVorbis},
                          {"https://a.example/b.webp", ".webp", AudioType::Unknown},
                          {"https://a.example/b.mp3/c", "", AudioType::Unknown}};
    for (const auto& [url, extension, type] : cases) {
        DataRequest request;
        request.url = url;
        EXPECT_EQ(DataRequest::GetFileExtensionFromUrl(url), extension) << url;
        EXPECT_EQ(request.GetAudioType(), type) << url;
    }
}

TEST_F(RequestTest, AnAbortedRequestMakesRoomWithoutAWord) {
    std::vector<Ref<JsonRequest>> first;
    for (int i = 0; i < 5; ++i) first.push_back(Send("/v3/init"));
    Send("/v3/init");
    for (const auto& request : first) request->Abort();
    app.Until([&] { return !answers.empty(); }, 10);
    app.Step(10);
    EXPECT_EQ(answers.size(), 1u);
}

}  // namespace
}  // namespace Kelmo
