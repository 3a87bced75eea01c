#include "core/signals/login_signals.h"
#include "engine/files/files.h"
#include "engine/objects/parse_json.h"
#include "engine/world/world_camera.h"
#include "testing/real_app.h"
#include "testing/tester_app.h"
#include "tools/harness/photographs.h"
#include "tools/mocks/local_http_listener.h"
#include "tools/mocks/project_folders.h"
#include "tools/scene/integration_tester_channel.h"
#include "tools/testers/testers.h"
#include "ui/keyboard/keyboard_key.h"

#include <thread>

namespace Kelmo::TDD {
namespace {

using std::filesystem::exists;

// A project of its own, with one table.
struct HarnessProject {
    void Cases(const std::string& tester, const std::string& text) const {
        WriteFile(root / "data/comp/samples" / (tester + ".json"), text);
    }
    TesterRun Run(std::string name = "samples") const { return {.name = std::move(name), .project = root}; }

    const TempFolder folder;
    const std::filesystem::path root = folder.path;
};

std::string Protocol(const TesterApp& app) {
    std::string text;
    for (const Json& message : app.messages) {
        const std::string type = message["type"];
        text += type.substr(type.find('_') + 1);
        text += message.contains("name") ? ":" + message["name"].get<std::string>() + " " : " ";
    }
    return text;
}

bool Tells(const std::string& failures, std::string_view words) { return failures.find(words) != failures.npos; }

class ux_NeverEnds : public ComponentTesterV2 {
    DESCRIBED

    void AfterAwake() override { graph->Get<ITestManager>()->CreateTestCase("waiting", [] {}, 1, "0", 0); }
};

DESCRIBE(ux_NeverEnds, extends<ComponentTesterV2>())

TEST(Harness, RunsTheCasesInTheirOrderAndForEachAge) {
    const HarnessProject project;
    project.Cases("ux_A", R"({"test_cases": [{"title": "one", "data": {}}, {"title": "two", "action": "Other"}]})");
    const TesterRow row = TesterRow{"ux_A", "size=0", AsBuilt, {{"Other", AsBuilt}}}.Segmented();
    const std::string cases = "Selected:ux_A Add:one Selected:one Add:two Ended Selected:two Ended ";
    {
        TesterApp app(project.Run(), {{"samples", {row, {.name = "ux_Off", .enabled = false}}}});
        EXPECT_EQ(app.RunAll(), "");
        EXPECT_EQ(Protocol(app), "Added:ux_A Count " + cases + "AllDone ");
    }
    TesterApp app(project.Run("ux_A"), {{"samples", {row}}});
    EXPECT_EQ(app.RunAll(), "");
    EXPECT_EQ(Protocol(app), "Added:ux_A Added:ux_A Added:ux_A Count " + cases + cases + cases + "AllDone ");
    EXPECT_EQ(ObjectGraph::main->Get<ISegmentationProvider>()->GetCurrentSegmentation(), SegmentsEnum::senior);
}

TEST(Harness, FailsWhatIsBrokenWithAMessageAndGoesOn) {
    const HarnessProject project;
    project.Cases("ux_A", R"({"test_cases": [{"title": "a", "action": "Unknown"}, {"title": "b", "data": {}}]})");
    const TesterAction needsKey = [](Tester&, const Json& data) { std::ignore = data.at("key"); };
    TesterApp app(project.Run(), {{"samples", {{"ux_A", "size=0", needsKey}, {"ux_NoFile", "size=0", AsBuilt},
                                               OwnClass("ux_NeverEnds", "size=0")}}});
    app.frameRate = 10;

    const std::string failures = app.RunAll();
    for (const char* expected : {"method not found \"Unknown\"", "ux_A.b: ", "ux_NoFile.: OnTestData JSON HTTP: 404",
                                 "\"waiting\" has not ended"})
        EXPECT_TRUE(Tells(failures, expected)) << expected << " in\n" << failures;
}

TEST(Harness, GoesRedWhenAColourOrAMeasureChangesUntilThatIsAccepted) {
    const HarnessProject project;
    project.Cases("ux_A", R"({"test_cases": [{"title": "../up", "data": {}}]})");
    const auto run = [&](const std::string& look, bool accepts) {
        TesterRun settings = project.Run();
        settings.acceptsLooks = accepts;
        return TesterApp(settings,
                         {{"samples", {TesterRow{"ux_A", "panel size=401.5,300.5\n" + look, AsBuilt}.Photographed()}}})
            .RunAll();
    };

    EXPECT_TRUE(Tells(run("Picture", true), "File doesn't exist"));
    const Bitmap reference = Decode(ReadFile(project.root / "data/comp/screenshots/ux_A/default_.._up.png").value());
    EXPECT_EQ(std::pair(reference.width, reference.height), std::pair(502, 400));
    EXPECT_EQ(run("Picture", false), "");
    EXPECT_TRUE(Tells(run("Picture color=F5F5F5", false), "Screenshot comparison failed"));
    EXPECT_TRUE(exists(project.root / "TestingScreenshots/ux_A/test_error_default_.._up_diff.png"));
    EXPECT_TRUE(Tells(run("RoundEffect radius=48", true), "Screenshot comparison failed"));
    EXPECT_EQ(run("RoundEffect radius=48", false), "");
}

TEST(Harness, PhotographsAScreenUprightAndOnItsSide) {
    const HarnessProject project;
    project.Cases("ux_A", R"({"test_cases": [{"title": "empty", "data": {}}]})");
    TesterRun run = project.Run();
    run.acceptsLooks = true;
    TesterApp(run, {{"samples", {{"ux_A", "quiz_player_screen", AsBuilt, {}, "RowTester screenshotTesting=true"}}}})
        .RunAll();

    for (const char* name : {"default_empty_Portrait.png", "default_empty_Landscape.png"})
        EXPECT_TRUE(exists(project.root / "data/comp/screenshots/ux_A" / name)) << name;
}

TEST(Harness, ForgivesASlightTintAndAnEdgeThatMovesByOnePixel) {
    Bitmap reference(8, 1);
    reference.At(2, 0)[0] = 200;
    const auto shareWith = [&](int x, std::uint8_t red) {
        Bitmap photograph = reference;
        photograph.At(x, 0)[0] = red;
        return CompareTextures(photograph, reference).share;
    };
    EXPECT_EQ(shareWith(6, 6), 1);
    EXPECT_EQ(shareWith(6, 7), 0.875f);
    EXPECT_EQ(shareWith(3, 200), 1);
    EXPECT_EQ(shareWith(4, 200), 0.875f);
}

TEST(Harness, IsSteppedByHandWithKeysAndButtons) {
    TesterApp app({.name = "buttons", .isManual = true}, AllTesters());
    app.Step(10);
    EXPECT_FALSE(app.Sees("test_suites_panel.previousButton"));
    app.Type("d");
    app.Step(60);
    app.messages.clear();
    app.Type(Key::Left);
    app.Type(Key::Right);
    app.Tap("test_cases_panel.previousButton");
    app.Step(20);
    app.Type("a");
    EXPECT_EQ(Protocol(app), "Selected:click Selected:usual Selected:ux_ActionButton ");
}

TEST(Harness, ARunByHandCoversNothingOfTheScreen) {
    TesterApp app({.name = "ux_Keyboard", .isManual = true}, AllTesters());
    app.Until([&] { return app.Sees("subject.keys"); }, 300);
    app.Step(120);
    const auto keys = app.Find("subject.keys")->GetAllBelow<KeyboardKey>();
    EXPECT_GT(keys.size(), 25u);
    for (const Ref<KeyboardKey>& key : keys) EXPECT_TRUE(app.CanTap(*key->node)) << key->node->name;
}

TEST(Harness, WhatATapOpensByRouteLiesAboveTheTester) {
    TesterApp app({.name = "ux_WelcomeManager", .isManual = true}, AllTesters());
    app.Step(30);
    app.Tap("button");
    app.Until([&] { return app.CanTap("ButtonUpdate"); }, 300);
}

TEST(Harness, ARunCanBeTriedWithoutAMission) {
    TesterApp app({.name = "ThreeWayQProxyScreenTestingManager", .isManual = true}, AllTesters());
    app.Step(30);
    app.Tap("play");
    const auto hasBegun = [&] { return !app.stage.Root().GetAllBelow<WorldCamera>().empty(); };
    app.Until(hasBegun, 600);
}

TEST(Harness, ListenerServesItsFolderAndNothingElse) {
    const HarnessProject project;
    WriteFile(project.root / "data/api/home.json", R"({"image_url": "[MediaPath]/cat.png"})");
    WriteFile(project.root / "data/api/home", "raw");
    WriteFile(project.root / "data/media/cat.png", "picture");
    WriteFile(project.root / "secret.json", "{}");
    std::filesystem::create_symlink(project.root / "secret.json", project.root / "data/link.json");
    TestApp app;
    app.stage.Shared<ProjectFolders>().root = project.root;
    const Ref<Node> two = app.OpenText("first:\n    LocalHttpListener movesWhenTaken=true\n"
                                       "    second:\n        LocalHttpListener movesWhenTaken=true");
    const std::string base = two->Find("second")->Get<LocalHttpListener>()->HostBasePath();
    EXPECT_NE(base, two->Get<LocalHttpListener>()->HostBasePath());
    const auto ask = [&](HttpRequest request) {
        std::string answer;
        request.url = base + request.url;
        app.network->Send(request, [&](const HttpReply& reply) {
            answer = FormatText("{0} {1} {2}", reply.code, reply.Header("Content-Type"), reply.body);
        });
        app.Until([&] { return !answer.empty(); }, 60);
        return answer;
    };

    EXPECT_EQ(ask({.url = "api/home?page=2"}), R"(200 application/json {"image_url": ")" + base + R"(media/cat.png"})");
    EXPECT_EQ(ask({.url = "media/cat.png"}), "200 image/png picture");
    EXPECT_EQ(ask({.method = "POST", .url = "api/home", .body = "a=1"}), "200  ");
    EXPECT_EQ(ask({.url = "api/home", .headers = {{"Host", "elsewhere.example"}}}), "404  ");
    for (const char* path : {"missing", "api", "%2e%2e/secret", ".m0ck/./secret", "link"})
        EXPECT_EQ(ask({.url = path}), "404  ") << path;
}

TEST(Harness, LetsADriverOnAnotherThreadPublishAndBeginAnew) {
    TesterApp app({.name = "ux_SQLiteExample", .isManual = true}, AllTesters());
    app.Step(5);
    const Ref<Bus> bus = ObjectGraph::main->Get<Bus>();
    const Ref<Preferences> preferences = ObjectGraph::main->Get<Preferences>();
    preferences->Set("soundVolume", 1);
    IntegrationTesterChannel::stage = &app.stage;
    IntegrationTesterChannel::Bus = bus;
    app.Tap("addRemoveButton");
    app.Step(20);
    ASSERT_TRUE(Tells(app.Dump(), "user_id: 20"));
    const auto watch = Make<LogAssertion>(ObjectGraph::main->Get<ITestManager>());
    watch->Expect("User database cleared");

    auto driver = std::async(std::launch::async, [] {
        IntegrationTesterChannel::PublishSignal("cmd://music/pause");
        IntegrationTesterChannel::ResetCacheData();
    });
    while (driver.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) app.Step();
    driver.get();
    watch->AssertAllLogMessagesArrived();
    EXPECT_EQ(app.messages.back()["success"], true);
    EXPECT_FALSE(preferences->Has("soundVolume"));

    IntegrationTesterChannel::RestartApp();
    app.Step(5);
    EXPECT_TRUE(Tells(app.Dump(), "Test Account"));
    EXPECT_FALSE(Tells(app.Dump(), "user_id: 20"));
}

TEST(Harness, LetsADriverIntoTheWholeApp) {
    Outside outside;
    RealApp app(outside);
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_home_tab"); }, 600);
    IntegrationTesterChannel::Bus = app.Get<Bus>();
    auto driver = std::async(std::launch::async, [] {
        IntegrationTesterChannel::PublishSignal(std::string(LoginSignals::cmd_Logout));
    });
    app.Until([&] { return !app.Sees("student_home_tab"); }, 600);
    driver.get();
}

}  // namespace
}  // namespace Kelmo::TDD
