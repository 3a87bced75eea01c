#include "tools/harness/data_test_case.h"

#include "engine/files/files.h"
#include "engine/http/url.h"
#include "engine/scene/stage.h"
#include "navigation/screen_interfaces.h"
#include "tools/link/static_routine.h"
#include "tools/mocks/project_folders.h"
#include "tools/scene/screen_resolution_channel.h"
#include "tools/scene/tdd_initializer.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::TDD {

void ComponentTesterV2::DataTestCase::Run() {
    if (ctx.contextRoutine) ctx.contextRoutine->Stop();  // somebody has stepped on by hand
    Json data = node.model;
    if (data.is_object()) ctx.Injected<IDataManager>()->ProcessPreFetchedData(data);
    const Action action = ctx.GetActionMethod(node.action);
    if (!action) return ctx.testManager->TestCaseEnded();
    try {
        action(data);
    } catch (const std::exception& error) {
        Console::Write({ConsoleKind::Exception, error.what(), ctx.node->name});
        return ctx.testManager->TestCaseEnded();
    }

    const bool isPhotographed = ctx.screenshotTesting && node.screenshot && ctx.node->stage.Shared<Darkroom>().develop;
    ctx.contextRoutine =
        isPhotographed ? ctx.Start(TestScreenshot(Delay())) : StaticRoutine::DoRoutine(Delay(), ctx.testManager);
}

float ComponentTesterV2::DataTestCase::Delay() const {
    float seconds = 0;
    std::from_chars(node.delay.data(), node.delay.data() + node.delay.size(), seconds);
    return seconds > 0 ? seconds : ctx.screenshotDelay;
}

Routine ComponentTesterV2::DataTestCase::TestScreenshot(float delay) {
    constexpr Vec2 portrait = TDDInitializer::PortraitScreenResolution;
    const Ref<DataTestCase> kept = *this;
    co_await Seconds(delay);
    if (ctx.node->GetAllBelow<IScreen>().empty()) {
        co_await WaitForResolution(ctx.onlyContainer ? ctx.Resolution() + ctx.containerMargin : portrait);
        co_await Photograph("");
    } else {
        co_await WaitForResolution(portrait);
        co_await Photograph("_Portrait");
        co_await WaitForResolution(TDDInitializer::LandscapeScreenResolution);
        co_await Seconds(delay);
        co_await Photograph("_Landscape");
    }
    co_await WaitForResolution(portrait);  // the next case begins as the first one did
    ctx.testManager->TestCaseEnded();
}

Routine ComponentTesterV2::DataTestCase::WaitForResolution(Vec2 size) {
    constexpr double mostSeconds = 3;
    Stage& stage = ctx.node->stage;
    const bool isLandscape = size == TDDInitializer::LandscapeScreenResolution;
    stage.screen.reference = isLandscape ? TDDInitializer::PortraitScreenResolution : size;
    ScreenResolutionChannel::SetScreenResolution(size);

    const Vec2& now = stage.screen.pixels;
    for (const double begin = stage.clock.real; now.x != size.x && now.y != size.y; co_await NextFrame()) {
        if (stage.clock.real - begin <= mostSeconds) continue;
        ctx.logger->Error("Timed out of screen sharing \"{0}x{1} vs {2}\"", now.x, now.y,
                          FormatText("({0}, {1})", size.x, size.y));
        break;
    }
    co_await NextFrame();
}

// A title comes from the server, and must not lead to another folder.
static std::string AsFileName(std::string name) {
    std::ranges::replace_if(name, [](char letter) { return letter == '/' || letter == '\\' || !letter; }, '_');
    return name;
}

Routine ComponentTesterV2::DataTestCase::Photograph(std::string variation) {
    Bitmap photograph;
    co_await TakePhotograph(ctx.node->stage, photograph);

    const SegmentsEnum segment = ctx.Injected<ISegmentationProvider>()->GetCurrentSegmentation();
    const std::string_view age = segment == SegmentsEnum::default_ ? "default" : NameOf(segment);
    const std::string name = AsFileName(FormatText("{0}_{1}{2}", age, node.title, variation));
    const std::string url = FormatText("{0}/m0ck/comp/screenshots/{1}/{2}.png",
                                       ctx.Injected<IConfiguration>()->HTTP_TestServerUrl(),
                                       PercentEncode(ctx.node->name), PercentEncode(name));
    const auto reply = std::make_shared<std::optional<HttpReply>>();
    ctx.Injected<Http>()->Send({.url = url}, [reply](HttpReply answer) { *reply = std::move(answer); });
    co_await Until([reply] { return reply->has_value(); });
    Attempt(ctx.node->name, [&] { Judge(photograph, name, url, **reply); });
}

void ComponentTesterV2::DataTestCase::Judge(const Bitmap& photograph, const std::string& name, const std::string& url,
                                            const HttpReply& reply) {
    const std::string& tester = ctx.node->name;
    if (!reply.error.empty()) return ctx.logger->Error("Network error: \"{0}\"", reply.error);
    if (reply.code != 200) {
        ctx.logger->Error("File doesn't exist: \"HTTP {0} : {1}\"", reply.code, url);
        const std::filesystem::path folder = ctx.node->stage.Shared<ProjectFolders>().References() / tester;
        if (ctx.testManager->CreateScreenshot()) WriteFile(folder / (name + ".png"), EncodePng(photograph));
        return;
    }

    const Bitmap reference = Decode(reply.body);
    const Comparison comparison = CompareTextures(photograph, reference);
    const float acceptance =
        node.screenshot_acceptance == -1 ? ctx.testManager->ScreenshotAcceptance() : node.screenshot_acceptance;
    if (comparison.share >= acceptance)
        return ctx.logger->Info("{0}.{1}: Screenshot comparison success {2}", tester, name, comparison.share);
    ctx.logger->Error("\"{0}.{1}\": Screenshot comparison failed \"{2}\"", tester, name, comparison.share);
    KeepEvidence(photograph, name, reference, comparison);
}

void ComponentTesterV2::DataTestCase::KeepEvidence(const Bitmap& photograph, const std::string& name,
                                                   const Bitmap& reference, const Comparison& comparison) {
    const std::string& tester = ctx.node->name;
    const ProjectFolders& project = ctx.node->stage.Shared<ProjectFolders>();
    const std::filesystem::path references = project.References() / tester,
                                differences = project.Differences() / tester;
    const std::string failed = "test_error_" + name, taken = EncodePng(photograph);

    for (const std::filesystem::path& folder : {references, differences}) {
        WriteFile(folder / (failed + ".png"), taken);
        if (comparison.difference) WriteFile(folder / (failed + "_diff.png"), EncodePng(*comparison.difference));
    }
    WriteFile(differences / (failed + "_source.png"), EncodePng(reference));
    if (!ctx.testManager->OverrideScreenshots()) return;
    ctx.logger->Debug("Overriding {0}.{1}", tester, name);
    WriteFile(references / (name + ".png"), taken);
}

}  // namespace Kelmo::TDD
