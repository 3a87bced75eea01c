/*
 * Sends the URLs of a network test through the levels of the cache. Test_L1ImageDownloader
 * downloads them as a batch and then asserts that each one is in the cache, while the other tests
 * make their requests in OnStarted and assert nothing. OnDisk puts an L2 downloader together from
 * the graph and the stage.
 */
#include "tools/network/cache_tests.h"

#include "engine/scene/setting.h"
#include "net/assets/internet_downloaders.h"

namespace Kelmo::TDD {

DESCRIBE(Test_L1ImageDownloader, extends<NetworkTest>())
DESCRIBE(Test_L2ImageDownloader, extends<NetworkTest>())
DESCRIBE(Test_L1AudioDownloder, extends<NetworkTest>(), property<&T::audioDownloader>())
DESCRIBE(Test_L2AudioDownloder, extends<NetworkTest>(), property<&T::audioDownloader>())

template <class Level, class Fallback>
static Ref<Level> OnDisk(ObjectGraph& graph, Stage& stage) {
    constexpr int mostFiles = 100;
    return Make<Level>(mostFiles, graph.Get<Device>()->facts.dataFolder / "Tester", stage.workers,
                       graph.Get<IRoutineManager>(), graph.Get<Fallback>(), graph.Get<Bus>());
}

static auto LogHit(SmartLogger* logger) {
    // The second parameter is auto, so that one lambda serves both sprites and sounds. A null
    // result is logged as false.
    return [logger](const std::string& url, const auto& found) {
        logger->Debug("cache hit {0} {1}", url, found != nullptr);
    };
}

void Test_L1ImageDownloader::AfterAwake() {
    // Run is only handed over here, to be called as the test's case.
    AddDefaultCase([this] { Run(); });
}

void Test_L1ImageDownloader::Run() {
    // There is room for as many pictures as there are URLs, so none has to make way for another
    // before OnDownloaded looks for it.
    downloader = Make<L1ImageDownloader>(static_cast<int>(Urls().size()), graph->Get<InternetImageDownloader>(),
                                         *graph->Get<Device>());
    downloader->Download(Make<Batch>(Urls(), Guarded(*this, [this] { OnDownloaded(); })));
}

void Test_L1ImageDownloader::OnDownloaded() {
    for (const std::string& url : Urls()) {
        const Ref<Sprite> image = downloader->GetImage(url);
        TestManager().Assert(image != nullptr, "sprite {0} not found in the cache", url);
        LogHit(logger)(url, image);
    }
    // Ends the case, so it has to come after the last Assert.
    TestManager().TestCaseEnded();
}

void Test_L2ImageDownloader::OnStarted() {
    downloader = OnDisk<L2ImageDownloader, InternetImageDownloader>(*graph, node->stage);
    for (const std::string& url : Urls()) downloader->GetImage(url, LogHit(logger), Offline::AskUser);
}

void Test_L1AudioDownloder::OnStarted() {
    for (const std::string& url : Urls())
        audioDownloader->GetAudioClip(url, nullptr, [](const std::string&, const Ref<AudioClip>&) {});
}

void Test_L2AudioDownloder::OnStarted() {
    downloader = OnDisk<L2AudioDownloader, InternetAudioDownloader>(*graph, node->stage);
    for (const std::string& url : Urls()) audioDownloader->GetAudioClip(url, nullptr, LogHit(logger));
}

}  // namespace Kelmo::TDD
