#include "testing/running_system.h"

#include <thread>

namespace Kelmo {

using namespace std::chrono_literals;

// What each screen is known by: a pixel of what never moves, and its colour there.
struct Landmark {
    int x, y;
    std::string_view color;

    bool IsOn(const Engine::VirtualDisplay& display) const { return display.ColorAt(x, y) == color; }
};
static constexpr Landmark loginButton{80, 675, "ffb727"}, tabBar{30, 930, "ffffff"}, playButton{80, 485, "ffb727"};
static constexpr Landmark homeTab{32, 885, "047ac6"}, searchIcon{292, 50, "002847"}, questionCard{500, 235, "ffffff"};
static constexpr Landmark mainEdition{60, 753, "85bde6"}, searchButton{485, 130, "047ac6"};

static std::vector<std::string> With(std::vector<std::string> words, std::string another) {
    words.push_back(std::move(another));
    return words;
}

RunningSystem::RunningSystem(std::vector<std::string> appEnvironment)
    : backend({"backend", "--port", "0", "--data", folder.path + "/server"}),
      app({"kelmo", "--server", backend.FirstLine(), "--locale", "nl"},
          With(std::move(appEnvironment), "XDG_DATA_HOME=" + folder.path)) {}

void RunningSystem::Await(const char* what, const std::function<bool()>& isThere) const {
    const auto end = std::chrono::steady_clock::now() + 90s;
    for (; !isThere(); std::this_thread::sleep_for(50ms))
        if (std::chrono::steady_clock::now() > end) throw std::runtime_error(std::string(what) + " does not come");
}

void RunningSystem::LogIn() const {
    Await("the login page", [&] { return loginButton.IsOn(display); });
    display.Tap(270, 495);
    display.Type("noor");
    display.Press("Tab");
    display.Type("kikker");
    display.Press("Return");
    Await("the choice of the edition", [&] { return mainEdition.IsOn(display); });
    display.Tap(140, 520);
    Await("the home", [&] { return IsAtHome(); });
}

bool RunningSystem::IsAtHome() const {
    const auto isOn = [this](const Landmark& landmark) { return landmark.IsOn(display); };
    return isOn(tabBar) && isOn(homeTab) && isOn(searchIcon);
}

// The home changes with the day, a search does not. A screen that still slides in takes no taps, so the
// child tries again.
void RunningSystem::StartMission() const {
    const auto tapUntil = [&](int x, int y, const std::function<bool()>& hasWorked) {
        Await("the next screen", [&] {
            if (hasWorked()) return true;
            display.Tap(x, y);
            std::this_thread::sleep_for(1s);
            return false;
        });
    };
    tapUntil(302, 55, [&] { return searchButton.IsOn(display); });
    display.Type("breuken");
    display.Press("Return");
    tapUntil(270, 330, [&] { return playButton.IsOn(display); });
    tapUntil(playButton.x, playButton.y, [&] { return !playButton.IsOn(display); });
    Await("the first question", [&] { return questionCard.IsOn(display); });
}

}  // namespace Kelmo
