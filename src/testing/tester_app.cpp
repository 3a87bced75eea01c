#include "testing/tester_app.h"

#include "core/config/locale_configuration_tool.h"
#include "core/platform/platform.h"
#include "engine/device/desktop.h"
#include "engine/objects/parse_json.h"
#include "engine/objects/random.h"
#include "engine/sound/speaker.h"
#include "testing/test_screen.h"
#include "tools/harness/photographs.h"
#include "tools/link/test_manager_impl.h"
#include "tools/mocks/project_folders.h"
#include "tools/scene/screen_resolution_channel.h"
#include "tools/scene/tdd_initializer.h"

#include <thread>

namespace Kelmo::TDD {

static std::string SceneFor(const TesterRun& run, const std::vector<TesterTable>& tables) {
    const auto table = std::ranges::find_if(tables, [&](const TesterTable& one) {
        return one.title == run.name || std::ranges::count(one.rows, run.name, &TesterRow::name);
    });
    if (table == tables.end()) throw std::invalid_argument("there is no suite and no tester called " + run.name);
    const auto truth = [](bool isSo) { return isSo ? "true" : "false"; };
    return FormatText("test_run: {0}\n    TDDInitializer {1}{2} manualRun={3} screenSize={4} createScreenshots={5} "
                      "overrideScreenshots={5}\n",
                      table->scene, table->title == run.name ? "testSuiteDataSet=suite_" : "testTemplate=", run.name,
                      truth(run.isManual), run.isTablet ? ScreenSize::Size_3x4 : ScreenSize::Size_9x16,
                      truth(run.acceptsLooks));
}

TesterApp::TesterApp(const TesterRun& run, const std::vector<TesterTable>& tables)
    : StageTester(stage, network), stage(TDDInitializer::PortraitScreenResolution) {
    Random::Seed(1);
    stage.templates.Add("test_run", SceneFor(run, tables));
    AddFiles(stage, SOURCE_FOLDER);
    AddTesters(stage, tables);
    StartServer(run);
    SetUpPlatform(run);
    stage.Shared<ProjectFolders>().root = run.project;
    if (!run.isManual) SetUpPhotographs();
    stage.Shared<Speaker>().isSilent = !run.isManual;
    ITestManager_Impl::said.Add(*listener, [this](const Json& message) { messages.push_back(message); });
    stage.scenes.Load("test_run");
}

TesterApp::~TesterApp() {
    stage.scenes.Unload("test_run");
    stage.Step(0);
}

void TesterApp::StartServer(const TesterRun& run) {
    outside.backend.Stop();
    outside.backend.Settings().isForDevelopers = true;
    outside.backend.Settings().testData = ProjectFolders{run.project}.Data();
    outside.backend.Start();
}

void TesterApp::SetUpPlatform(const TesterRun& run) {
    const std::filesystem::path data = outside.folder.path;
    Platform& platform = stage.Shared<Platform>();
    platform = {.device = MakeDesktop({.dataFolder = data, .isTablet = run.isTablet, .needsNoNetwork = true,
                                       .opensLinks = false}),
                .http = network,
                .resources = Make<Resources>(),
                .preferences = Make<Preferences>(data / "preferences")};
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/translations");
    platform.preferences->Set("locale", KelmoLocale::nl_NL.Id);

    const std::string& server = outside.backend.Address();
    UseServer(server, *platform.resources);
    Json servers = platform.resources->Document("LocaleConfigurationOverride").value();
    servers["TEST_SERVER_URL"] = "ws" + server.substr(std::strlen("http"));
    platform.resources->Add("LocaleConfigurationOverride", servers);
}

void TesterApp::SetUpPhotographs() {
    stage.Shared<Darkroom>().develop = [](Painter& painter, Vec2 pixels) {
        return TestScreen().DrawOffscreen(painter, pixels);
    };
    ScreenResolutionChannel::SetScreenResolutionEvent.Add(*listener, [this](Vec2 size) { stage.screen.pixels = size; });
}

std::string TesterApp::RunAll() {
    const int patience = static_cast<int>(2 * ITestManager_Impl::mostSecondsForACase) * frameRate;
    std::string tester, testCase;
    for (std::size_t read = 0;; ++read) {
        Until([&] { return read < messages.size(); }, patience);
        const auto type = ValueAt<std::string>(messages[read], "type"),
                   name = ValueAt<std::string>(messages[read], "name");
        if (type == MessageTypes::TestSuite_AllDone) break;
        if (type == MessageTypes::TestSuite_Selected) tester = name;
        if (type == MessageTypes::TestSuite_Selected || type == MessageTypes::TestCase_Selected) testCase = name;
        if (type == MessageTypes::TestCase_Ended && whenCaseEnds) whenCaseEnds(tester, testCase);
    }

    Json report;
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);  // the link's thread is in real time
    while (!ValueAt(report = Report(), "is_done", false)) {
        if (std::chrono::steady_clock::now() > end) return "the test server has not heard of the end\n";
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    std::string failures;
    for (const Json& failure : report["failures"]) failures += failure.get<std::string>() + '\n';
    return failures;
}

Json TesterApp::Report() {
    std::optional<Json> report;
    network->Send({.url = outside.backend.Address() + "/test/report"},
                  [&](const HttpReply& reply) { report = ParseJson(reply.body); });
    Until([&] { return report.has_value(); }, frameRate);
    return *report;
}

}  // namespace Kelmo::TDD
