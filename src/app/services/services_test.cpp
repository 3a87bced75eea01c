#include "app/services/device_window.h"
#include "app/services/landscape_manager.h"
#include "core/config/device_detection.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/movement.h"
#include "navigation/screen_router.h"
#include "navigation/screen_stack_signals.h"
#include "testing/online_app.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class EventEar : public Object {
    DESCRIBED
public:
    void OnEvent(const TextMap& event) { heard += *event.Find("event_name") + " "; }
    std::string heard;
};
DESCRIBE(EventEar, on<&T::OnEvent>("cmd://analytics/log-event"))

struct ServicesTest : testing::Test {
    void Open() {  // once the device is as it shall be
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        router = app.Open("navigation")->Get<ScreenRouter>();
        app.Open("services_module");
        app.Step();
    }
    void Run(int seconds) { app.Step(60 * seconds); }

    OnlineApp app;
    const Ref<Device> device = app.graph.Get<Device>();
    const Ref<Preferences> preferences = app.graph.Get<Preferences>();
    const float& frameRate = app.stage.frameRate;
    Ref<ScreenRouter> router;
};

TEST_F(ServicesTest, DrawsFewerFramesWhileNothingHappens) {
    Open();
    EXPECT_EQ(frameRate, 60);
    Run(11);
    EXPECT_EQ(frameRate, 30);
    app.stage.pointers.Press(0, {});
    Run(11);
    EXPECT_EQ(frameRate, 60) << "a finger draws one long line";
    app.Release();

    const Ref<DynamicOptimizer> optimizer = app.graph.Get<DynamicOptimizer>("dynamicOptimizer");
    app.graph.GetOrDefault<IFrameRateAdjuster>({})->SetEnableFrameRateAdjuster(false);
    Run(11);
    EXPECT_EQ(frameRate, 60) << "a video is being watched";
    optimizer->SetEnableFrameRateAdjuster(true);
    Run(11);
    EXPECT_EQ(frameRate, 30);
}

TEST_F(ServicesTest, DrawsFewerFramesSoonerWhereLittleMoves) {
    Open();
    Engine::Movement& movement = app.stage.Shared<Engine::Movement>();
    for (const auto& [share, rate] : {std::pair(0.1f, 30), {0.8f, 60}, {0.1f, 30}}) {
        movement.share = share;
        Run(3);
        EXPECT_EQ(frameRate, rate);
    }
}

TEST_F(ServicesTest, AWeakDeviceAlwaysDrawsFewerFrames) {
    device->facts.graphicsMegabytes = 512;
    Open();
    EXPECT_EQ(frameRate, 30);
    app.stage.pointers.Press(0, {});
    app.Step();
    EXPECT_EQ(frameRate, 30);
}

TEST_F(ServicesTest, APhoneTurnsOnlyWhenTold) {
    preferences->Set("screen_orientation", std::string("landscape"));
    device->Turn(true);
    Open();
    EXPECT_FALSE(device->facts.display.IsLandscape());
    EXPECT_EQ(app.stage.screen.finest, std::numeric_limits<float>::infinity()) << "it may still be turning";
    Run(3);
    EXPECT_EQ(app.stage.screen.finest, 1632) << "85 % of the display";
    app.bus->Publish(ScreenStackSignals::cmd_ChangeScreenOrientation, "landscape");
    EXPECT_TRUE(device->facts.display.IsLandscape());
}

TEST_F(ServicesTest, ATabletLiesAsItsChildMayHaveIt) {
    app.stage.screen.pixels = TestApp::tablet;
    Open();
    const auto child = Make<ChildUser>();
    for (const auto& [feature, isLandscape] : {std::pair("landscape", true), {"not_applicable", false}}) {
        child->landscape_feature = feature;
        app.bus->Publish("model://current/user", Ref<BaseUser>(child));
        EXPECT_EQ(device->facts.display.IsLandscape(), isLandscape) << feature;
        EXPECT_EQ(preferences->Text("screen_orientation"), feature);
        EXPECT_EQ(app.graph.Get<LandscapeManager>()->LandscapeFeature(), feature);
    }
}

TEST_F(ServicesTest, WarnsOfFullStorageOnce) {
    Open();
    const auto ear = Make<EventEar>();
    app.bus->Register(*ear);
    const Ref<SpinnerModel> spinner = app.graph.Get<SpinnerModel>();
    spinner->Begin("txn://login");
    for (int i = 0; i < 2; ++i) app.bus->Publish(WorkflowSignals::cmd_TheApp_StorageWarning);
    app.Step(40);
    EXPECT_FALSE(router->CurrentRoute()) << "it would go with the screens before the home";
    spinner->End("txn://login");
    app.Step(40);
    EXPECT_EQ(ear->heard, "device-storage-limit ");
    app.SavePicture("storage-warning");
    app.Tap("buttons");
    app.Step(30);
    EXPECT_FALSE(router->CurrentRoute());
}

TEST(LandscapeTest, APhoneStaysAsItsUserHoldsIt) {
    Outside outside;
    RealApp app(outside, {.window = {2400, 1080}});
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(120);
    EXPECT_TRUE(app.Get<bool>("isLandscape")) << "by which screens choose their layout";
    EXPECT_EQ(app.stage.Root().rect.Size(), Vec2(3200, 1440));
}

// A window on a desktop that has room for 1366 x 743, and may refuse to change it.
struct DeviceWindowTest : testing::Test {
    void Resize(Vec2 size) {
        const Vec2 share = Vec2{1366, 743} / size;
        if (!isTiled) app->stage.screen.pixels = size * std::min({1.0f, share.x, share.y});
    }
    void Open(const RealAppOptions& options) {
        app.emplace(outside, options);
        app->stage.Shared<Platform>().isInWindow = true;
        app->resizeWindow = [this](Vec2 size) { Resize(size); };
    }
    void Drag(Vec2 size) {
        app->stage.screen.pixels = size;
        app->Step(60);
    }
    Device& TheDevice() { return *app->stage.Shared<Platform>().device; }

    Outside outside;
    std::optional<RealApp> app;
    bool isTiled = false;
};

TEST_F(DeviceWindowTest, StaysAsItsUserHasMadeIt) {
    Open({.window = {418, 743}});
    Drag({1366, 743});
    app->LogIn("noor", "kikker");
    app->Until([&] { return app->Sees("student_navigation_screen"); }, 900);
    app->Step(60);
    EXPECT_EQ(app->stage.screen.pixels, Vec2(1366, 743));
    EXPECT_EQ(app->stage.screen.reference, Vec2(2560, 1440));
    EXPECT_TRUE(app->Get<bool>("isLandscape"));

    Drag({600, 743});
    EXPECT_EQ(app->stage.screen.pixels, Vec2(600, 743));
    EXPECT_EQ(app->stage.screen.reference, Vec2(1080, 1920));
    EXPECT_FALSE(app->Get<bool>("isLandscape"));

    Drag({3840, 2100});
    EXPECT_EQ(app->stage.screen.DrawnPixels(), Vec2(3840, 2100)) << "sharp at every size";
}

TEST_F(DeviceWindowTest, IsATabletOnAVeryWideDesktop) {
    Open({.isTablet = true, .window = {3440, 1410}});
    DeviceWindow window(app->stage, [](Vec2) {});
    for (const bool isAnyDevice : {false, true}) {
        window.isAnyDevice = isAnyDevice;
        app->stage.screen.pixels.x -= 2;  // the desktop has framed it
        window.Follow();
        EXPECT_TRUE(DeviceDetection::isTablet(TheDevice().facts.display)) << isAnyDevice;
    }
}

TEST_F(DeviceWindowTest, TurnsAsFarAsTheDesktopLetsIt) {
    Open({.isTablet = true, .window = {743, 1188}});
    const float dotsPerInch = TheDevice().facts.display.Dpi();
    Drag({464, 743});
    TheDevice().Turn(true);
    app->Step(60);
    EXPECT_EQ(app->stage.screen.pixels, Vec2(743, 464));
    EXPECT_NEAR(TheDevice().facts.display.Dpi(), dotsPerInch, 1);
    Drag({1188, 743});
    TheDevice().facts.staysOnItsSide = false;  // as after a game that needs it so
    for (const float width : {743.0f * 743 / 1188, 1188.0f}) {
        TheDevice().Turn(width > 743);
        app->Step(60);
        EXPECT_FLOAT_EQ(app->stage.screen.pixels.x, width) << "and back to its former size";
    }
    isTiled = true;
    TheDevice().Turn(false);
    app->Step(60);
    EXPECT_TRUE(TheDevice().facts.display.IsLandscape()) << "the desktop has refused";
}

}  // namespace
}  // namespace Kelmo
