#include "account/login/login_manager.h"
#include "core/signals/login_signals.h"
#include "engine/files/files.h"
#include "engine/objects/parse_json.h"
#include "engine/objects/unicode.h"
#include "navigation/component_ref_mapper.h"
#include "testing/real_app.h"
#include "tools/debug/debug_console.h"
#include "tools/debug/debug_main_tab.h"
#include "tools/debug/debug_scenes_tab.h"
#include "tools/debug/staging.h"

namespace Kelmo::Debug {
namespace {

struct DevelopersServer : Outside {
    DevelopersServer() {
        backend.Stop();
        backend.Settings().isForDevelopers = true;
        backend.Settings().developers = {"noor"};
        backend.Start();
    }
};

struct DebuggedApp : RealApp {
    explicit DebuggedApp(Outside& outside, bool isDevelopment = true, const char* user = "noor",
                         const char* password = "kikker")
        : RealApp(outside, {.isDevelopment = isDevelopment}) {
        LogIn(user, password);
        Until([this] { return Sees("student_home_tab"); }, 600);
        Step(60);
    }

    void Use(const std::string& control) {
        Tap(control);
        Step(30);
    }
    void Open(const std::string& tab) {
        if (!Sees("tools.window")) Use("tools.dot");
        Use("tabButtons." + tab);
    }
    void Choose(const std::string& dropdown, const std::string& list, std::string_view beginning) {
        Use(dropdown);
        Pointer finger;  // the row may be out of sight
        for (const Ref<Text>& row : Find(list)->GetAllBelow<Text>())
            if (row->text.starts_with(beginning)) row->node->GetAbove<ClickHandler>()->OnClick(finger);
        Step(60);
    }
    std::string TextOf(const std::string& path) { return Find(path)->Get<Text>()->text; }
};

TEST(DebugWindow, NeedsTheSettingAndTheRight) {
    for (const auto& [isDevelopment, user, password] :
         {std::tuple(false, "noor", "kikker"), std::tuple(true, "sem", "raket")}) {
        DevelopersServer outside;
        DebuggedApp app(outside, isDevelopment, user, password);
        EXPECT_FALSE(app.Sees("tools.dot")) << user;
        EXPECT_FALSE(app.Sees("debug_unified_login.opener")) << user;
    }
}

TEST(DebugWindow, DevelopersAreNotSentToTheStore) {
    DevelopersServer outside;
    outside.backend.Stop();
    outside.backend.Settings().oldestBuild = 99999;
    outside.backend.Start();
    DebuggedApp app(outside);
    EXPECT_FALSE(app.Sees("update_app_screen"));
}

TEST(DebugWindow, ShowsTheLogWithoutSecrets) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    app.Press("tools.dot");
    app.Slide("student_home_tab");
    app.Release();
    EXPECT_FALSE(app.Sees("tools.window"));

    std::string copied;
    app.stage.keyboard.copy = [&](const std::string& text) { copied = text; };
    Console::Write({ConsoleKind::Plain, "Bus Exception"});
    app.Open("console");
    EXPECT_TRUE(app.Sees("dot.redFlag"));
    app.Use("copySmallButton");
    EXPECT_TRUE(copied.starts_with("<color=#FF7B7B>Bus Exception</color>\n")) << copied;
    EXPECT_LE(Utf16Length(app.TextOf("bigText")), DebugConsole::MAX_SIZE);
    app.Use("clearButton");
    EXPECT_FALSE(app.Sees("dot.redFlag"));
    EXPECT_EQ(app.TextOf("smallText"), "");
    Console::Write({ConsoleKind::Error, "There is no such sprite"});
    EXPECT_FALSE(app.Sees("dot.redFlag"));
    Attempt("Gem", [] { throw std::out_of_range("too far"); });
    EXPECT_TRUE(app.Sees("dot.redFlag"));
    app.TakeErrors();

    const auto listener = Make<RefTarget>();
    std::string lines;
    Console::written.Add(*listener, [&](const ConsoleLine& line) { lines += line.text; });
    app.Get<Bus>()->Publish(LoginSignals::cmd_Logout);
    app.Step(120);
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_home_tab"); }, 600);
    const Ref<OAuth2Token> token = app.Get<ILoginManager>()->LoggedInUser()->token;
    ASSERT_NE(lines.find("POST"), lines.npos);
    for (const std::string& secret : {token->access_token, token->refresh_token, std::string("kikker")})
        EXPECT_EQ(lines.find(secret), lines.npos);
}

TEST(DebugWindow, OpensAScreenWithItsExampleAndWipesTheDevice) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    app.Open("routes");
    app.Choose("screensTab.screens", "screensList", "GenericModal");
    app.Use("screensTab.load");
    EXPECT_FALSE(app.Sees("tools.window"));
    EXPECT_EQ(app.TextOf("generic_modal.words"), "Je hebt alle sommen af.");

    app.Open("routes");
    app.Choose("screensTab.screens", "screensList", "ActivityHome");
    app.Use("screensTab.load");
    EXPECT_NE(app.Dump().find("yarakikker"), std::string::npos) << "it comes along with the example";

    app.Open("main");
    app.Use("stagingSwitch");
    app.Step(120);
    EXPECT_TRUE(IsDebugStaging(*app.Get<Preferences>()));
    EXPECT_TRUE(app.Get<ILoginManager>()->GetUsersByCurrentLocale().empty());
}

TEST(DebugWindow, HasAnExampleForEachScreenThatFitsItsModel) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    for (const auto& [type, screen] : app.stage.assets.Get<ComponentRefMapper>("screens")->Components()) {
        const std::optional<std::string> example = ReadFile(FormatText(SOURCE_FOLDER "/data/examples/{0}.json", type));
        EXPECT_TRUE(example) << type << " has none";
        const ClassInfo* const model = app.Get<IDataManager>()->GetType(type);
        if (!example || example->empty() || !model) continue;
        for (const auto& fault : Fill(*ObjectGraph::main->Get(*model), ParseJson(*example)))
            ADD_FAILURE() << type << ": " << fault;
    }
}

TEST(DebugWindow, FillsTheLoginFormWithTheNameOfADebugAccount) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    app.Open("main");
    app.Use("mainTab.login.switch");
    app.Open("routes");
    app.Choose("screensTab.screens", "screensList", "LoginScreen");
    app.Use("screensTab.load");
    app.Until([&] { return app.Sees("loginPanel.accounts"); }, 600);
    app.Choose("loginPanel.accounts", "accountsList", "<b>finn</b>");
    EXPECT_EQ(app.Find("usernameField")->GetBelow<InputField>()->Value(), "finn");
}

TEST(DebugWindow, AShortClimbLeavesThoseOfMissionsAsTheyWere) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    const auto climb = app.stage.assets.Get<App::Climber::GameManager>("climber_game");
    const float usual = climb->gameTime;
    app.Open("scenes");
    app.Use("scenesTab.climber.launch");
    EXPECT_EQ(climb->gameTime, 5);
    app.Use("debug_climber.leave");
    EXPECT_EQ(climb->gameTime, usual);
    EXPECT_TRUE(app.Sees("student_home_tab"));
}

TEST(DebugWindow, StopsTheTimeAndCanStillBeUsed) {
    DevelopersServer outside;
    DebuggedApp app(outside);
    app.Open("main");
    app.Drag("timeScale.knob", "timeScale.label");
    EXPECT_EQ(app.stage.clock.scale, 0);
    app.Open("cache");
    EXPECT_TRUE(app.Sees("cacheTab"));
    app.Open("main");
    app.Use("timeScale.slider");
    EXPECT_NEAR(app.stage.clock.scale, 2, 0.1);
}

TEST(DebugWindow, LetsTheLoginPageMakeRoomForTheLoadersPanel) {
    DevelopersServer outside;
    RealApp app(outside, {.isDevelopment = true});
    app.Step(60);
    EXPECT_TRUE(app.page->mayClose());
    for (const char* control : {"opener", "webLogin"}) {
        app.Tap(control);
        app.Step(30);
    }
    EXPECT_TRUE(app.page->mayClose());

    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_home_tab"); }, 600);
    EXPECT_FALSE(app.Sees("debug_unified_login.container"));
}

TEST(DebugWindow, ReadsWhatIsTyped) {
    EXPECT_TRUE(PayloadOf("", "nl-NL").IsEmpty());
    EXPECT_EQ(PayloadOf("True", "nl-NL").Find<bool>(), true);
    EXPECT_EQ(PayloadOf("42", "nl-NL").Find<int>(), 42);
    EXPECT_EQ(PayloadOf("4,5", "nl-NL").Find<float>(), 4.5f);
    EXPECT_EQ(PayloadOf("4,5", "en-GB").Find<std::string>(), "4,5");

    for (const auto& [typed, climber, runner] : {std::tuple("0", 1, 0), std::tuple("7", 3, 6), std::tuple("20", 3, 11),
                                                 std::tuple("x", 1, 1)})
        EXPECT_EQ(std::pair(ClimberLevelOf(typed), RunnerLevelIndexOf(typed)), std::pair(climber, runner)) << typed;
}

}  // namespace
}  // namespace Kelmo::Debug
