// The whole app as its user has it, from the first picture on, with the real local server. Only the login page is
// played by the test.
//
//     Outside outside;
//     RealApp app(outside, {.language = "pl"});
//     app.LogIn("zosia", "zabka");
#pragma once

#include "app/services/device_window.h"
#include "engine/device/device.h"
#include "testing/online_app.h"
#include "testing/scripted_web_view.h"

namespace Kelmo {

struct RealAppOptions {
    std::string language = "nl";
    bool isTablet = false;
    Vec2 window = {1080, 1920};  // in pixels
    bool hasWebPage = true;      // else it logs in on screens of its own
    bool isDevelopment = false;
};

class RealApp : public StageTester {
    const LeakCheck leakCheck;
    const Ref<ErrorCheck> errors = Make<ErrorCheck>();

public:
    explicit RealApp(Outside&, const RealAppOptions& = {});
    ~RealApp() override;

    void LogIn(const std::string& username, const std::string& password, const std::string& edition = "kelmo");
    std::string TakeErrors() { return std::exchange(errors->found, {}); }
    template <class T>
    auto Get(std::string_view name = {}) { return ObjectGraph::main->Get<T>(name); }

    LocalBackend& backend;
    Stage stage;
    const Ref<TestNetwork> network = Make<TestNetwork>(stage.clock);
    const Ref<Engine::ScriptedWebView> page = Make<Engine::ScriptedWebView>();
    std::function<void(Vec2)> resizeWindow = [this](Vec2 size) { stage.screen.pixels = size; };  // for the app

private:
    void BeforeFrame() override;

    const std::string language;
    Ref<Device> device;
    Ref<DeviceWindow> window;
};

}  // namespace Kelmo
