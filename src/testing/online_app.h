// The app with all that carries its requests, and the real local server at the other end of the line.
//
//     OnlineApp app;
//     app.LogIn();
//     app.backend.Misbehave({.path = "/v3/home", .delay = 3s});
#pragma once

#include "app/network/network_module.h"
#include "net/data/data_manager.h"
#include "testing/local_backend.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

namespace Kelmo {

// What the user would see of the requests.
class HudView : public Object, public IScreenHUD_UI {
    DESCRIBED
public:
    explicit HudView(const Ref<SpinnerModel>&);

    void SetIsFirstEnabled(bool) override {}
    void SetIsSecondEnabled(bool) override {}
    void StartTransition() override { isInTransition = true; }
    void EndTransition() override { isInTransition = false; }
    void ChangeToErrored(int resCode, const Json&) override { errors.push_back(resCode); }
    void ChangeToErroredCancel() override {}
    void ShowError(const std::string&, const std::string&, const std::string&) override {}

    std::vector<int> errors;  // codes, one for each time that the dialog came
    bool isInTransition = false;
    bool isSpinning = false;
};

// What is still there when the app has ended, for tests that start it again.
struct Outside {
    LocalBackend backend;
    const Engine::TempFolder folder;  // for the app's data
};

class OnlineApp : public TestApp {
    std::unique_ptr<Outside> own;

public:
    OnlineApp() : OnlineApp(std::make_unique<Outside>()) {}
    explicit OnlineApp(Outside&);

    void LogIn(const std::string& username = "noor", const std::string& password = "kikker");

    LocalBackend& backend;
    Ref<HudView> hud;
    Ref<IDataManager> data;

private:
    explicit OnlineApp(std::unique_ptr<Outside>);
};

}  // namespace Kelmo
