// The request road against the bare HTTP client, both with five requests under way at a time, on replies of the real
// local server. Frames follow each other without a pause; in the app there are 60 a second.
#include "app/network/downloader_module.h"
#include "bench/compare.h"
#include "engine/files/files.h"
#include "home/content/content_tree.h"
#include "testing/online_app.h"

namespace Kelmo {
namespace {

using App::Mission::ContentRootModel;

constexpr int requests = 50, atATime = 5;

void FillFiftyModels(benchmark::State& state) {
    OnlineApp app;
    app.LogIn();
    long frames = 0;
    for (auto _ : state) {
        int left = requests;
        const long begin = app.stage.clock.frame;
        for (int i = 0; i < requests; ++i) {
            const auto request = Make<GETRequest>("/v3/subjects?" + std::to_string(i));
            request->no_cache = true;
            app.data->GET<ContentRootModel>(request, [&](const Ref<ContentRootModel>&) { --left; });
        }
        while (left > 0) app.Step();
        frames += app.stage.clock.frame - begin;
    }
    state.counters["frames"] = double(frames) / double(state.iterations());
}
BENCHMARK(FillFiftyModels)->Unit(benchmark::kMillisecond)->UseRealTime();

void FetchFiftyReplies(benchmark::State& state) {
    OnlineApp app;
    app.LogIn();
    const std::string token = app.graph.Get<IAuthService>()->CurrentToken()->access_token;
    const Ref<Http> http = MakeHttp();
    const HttpRequest request{.url = app.backend.Address() + "/v3/subjects",
                              .headers = {{"Authorization", "Bearer " + token}}};
    for (auto _ : state) {
        int waiting = requests, left = requests;
        const std::function<void()> send = [&] {
            if (waiting-- <= 0) return;
            http->Send(request, [&](const HttpReply& reply) {
                benchmark::DoNotOptimize(reply.body.data());
                --left;
                send();
            });
        };
        for (int i = 0; i < atATime; ++i) send();
        while (left > 0) {
            http->Wait(5);
            http->Deliver();
        }
    }
}
BENCHMARK(FetchFiftyReplies)->Unit(benchmark::kMillisecond)->UseRealTime();

// From the last byte of a reply to the feature's callback with its model, without the wait for the next frame.
void FromReplyToCallback(benchmark::State& state) {
    OnlineApp app;
    app.LogIn();
    for (auto _ : state) {
        bool hasCome = false;
        const auto request = Make<GETRequest>("/v3/subjects");
        request->no_cache = true;
        state.PauseTiming();
        app.data->GET<ContentRootModel>(request, [&](const Ref<ContentRootModel>&) { hasCome = true; });
        app.network->Wait(5);
        state.ResumeTiming();
        while (!hasCome) app.Step();
    }
}
BENCHMARK(FromReplyToCallback)->Unit(benchmark::kMicrosecond);

// A picture that the app has kept on the disk, from the question to the sprite, against reading its file at once.
void LoadPictureFromDisk(benchmark::State& state) {
    OnlineApp app;
    app.Open("downloader_module");
    const auto pictures = app.graph.Get<IFallbackImageDownloader>("_QuestionsL2");
    long frames = 0;
    const auto load = [&] {
        const long begin = app.stage.clock.frame;
        Ref<Sprite> picture;
        pictures->GetImage(app.backend.Address() + "/art/avatars/amina.svg",
                           [&](const std::string&, const Ref<Sprite>& loaded) { picture = loaded; });
        while (!picture) app.Step();
        frames += app.stage.clock.frame - begin;
    };
    load();  // from the network
    frames = 0;
    const auto file = app.graph.Get<Device>()->facts.dataFolder / "QuestionsImage/artavatarsamina.svg";
    const auto read = [&] { benchmark::DoNotOptimize(Make<Sprite>(Artwork(ReadFile(file).value()))); };
    Compare(state, [&] { return SecondsOf(load); }, [&] { return SecondsOf(read); });
    state.counters["frames"] = double(frames) / double(state.iterations());
}
BENCHMARK(LoadPictureFromDisk)->Unit(benchmark::kMicrosecond)->UseManualTime();

}  // namespace
}  // namespace Kelmo
