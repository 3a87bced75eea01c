// The edition for younger children as a child has it, with the real local server.
//
//     JuniorApp app;          // logged in and at home
//     app.Enter("meadow");
//     app.Use<Junior::AreaController>()
#pragma once

#include "junior/travel/world_api_controller.h"
#include "junior/video/cutscene_video_player.h"
#include "junior/video/veil_manager.h"
#include "testing/real_app.h"

namespace Kelmo {

struct JuniorAppOptions {
    std::string username = "noor", password = "kikker", language = "nl";
    Vec2 window = {1280, 800};  // a phone has 1200 by 540
    bool goesHome = true;       // else it has only just left the login page
};

// A base of its own, so that the server is there before the app.
struct OwnOutside {
    std::unique_ptr<Outside> own;
};

class JuniorApp : private OwnOutside, public RealApp {
public:
    explicit JuniorApp(const JuniorAppOptions& options = {})
        : OwnOutside{std::make_unique<Outside>()}, RealApp(*own, DeviceOf(options)) {
        Begin(options);
    }
    explicit JuniorApp(Outside& outside, const JuniorAppOptions& options = {}) : RealApp(outside, DeviceOf(options)) {
        Begin(options);
    }

    template <class T>
    T& Use() {
        return Junior::Use<T>(stage);
    }

    void Wait(float seconds) { Step(static_cast<int>(std::lround(seconds * static_cast<float>(frameRate)))); }

    // Until the world's scene is there and its veil has lifted. A room is "cinema", "house" or "play-room".
    void Enter(const std::string& world) {
        const auto link = Make<Junior::Href>();
        link->href = "/worlds/" + world;
        if (world == "cinema" || world == "house" || world == "play-room") link->data_type = "Cinema";
        const Ref<Junior::VeilManager> veil = stage.Root().GetBelow<Junior::VeilManager>();  // goes with the scene
        Use<Junior::WorldApiController>().FetchWorld(link);
        Until([&] { return !veil; }, 1200);
        Wait(1.1f);
    }

    // Past the intro, which only a new child gets.
    void GoHome() {
        Until([&] { return Sees("scene_home_hub") || Sees("scene_kelmo_jr.intro"); }, 1200);
        if (!Sees("scene_home_hub")) Find("scene_kelmo_jr.intro")->Get<Junior::CutsceneVideoPlayer>()->SkipToEnd();
        Until([&] { return Sees("scene_home_hub"); }, 1200);
        Wait(1.1f);
    }

private:
    static RealAppOptions DeviceOf(const JuniorAppOptions& options) {
        return {.language = options.language, .isTablet = options.window.x < 2 * options.window.y,
                .window = options.window};
    }

    void Begin(const JuniorAppOptions& options) {
        LogIn(options.username, options.password, "kelmo_junior");
        if (options.goesHome) GoHome();
    }
};

}  // namespace Kelmo
