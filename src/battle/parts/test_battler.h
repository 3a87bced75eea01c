// For tests and measurements: a child that waits for what others do.
#pragma once

#include "engine/text/text.h"
#include "home/player/player_data_model.h"
#include "mission/playlist/mission_playlist.h"
#include "net/hud/screen_hud.h"
#include "questions/answers/choice_answer.h"
#include "testing/child.h"

#include <thread>

namespace Kelmo {

class Battler : public Child {
public:
    explicit Battler(Outside& outside, const ChildOptions& options = {"nl", "sem", "raket"},
                     const std::string& home = "student_home_tab")
        : Child(outside, options) {
        RealApp::LogIn(options.name, options.password);
        Await(home);
        Pass(1);
    }

    void Tick() {
        std::this_thread::sleep_for(std::chrono::microseconds(1000));  // for pushes, which no frame waits for
        Step();
    }
    void Pass(float seconds) {
        for (int frames = static_cast<int>(seconds * static_cast<float>(frameRate)); frames > 0; --frames) Tick();
    }
    void Await(const std::function<bool()>& condition, float seconds = 60) {
        for (const double end = stage.clock.real + seconds; !condition() && stage.clock.real < end;) Tick();
        Until(condition, 0);
    }
    void Await(const std::string& path, float seconds = 60) {
        Await([&] { return Sees(path); }, seconds);
    }
    void Press(const std::string& path) {
        Await([&] { return CanTap(path); });
        Pass(0.5f);
        Tap(path);
        Pass(0.5f);
    }
    void OpenFromHome(const std::string& tile) {
        Pass(2);
        Await([&] { return CanTap(tile) || (stage.pointers.Scroll(0, {}, {0, -1}), false); });
        Pass(1);
        Press(tile);
    }

    // Goes to the background for so long.
    void StayAway(std::chrono::seconds time) {
        stage.PauseApp(true);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        backend.Step(time);
        stage.PauseApp(false);
    }

    // The question that is on screen.
    void Choose(const std::string& playlist, bool isRight) {
        Pass(2);
        for (const Ref<App::Mission::ChoiceAnswer>& answer : stage.Root().GetAllBelow<App::Mission::ChoiceAnswer>())
            if (answer->Model()->is_correct == isRight) return Tap(*answer->node);
        const Ref<App::Mission::PlayItem> item = Get<App::Mission::MissionPlaylist>(playlist)->currentItem();
        for (const Json& answer : item->missionQuestionModel->data["answers"])
            if (answer.value("is_correct", false) == isRight) return TapText(answer["answer"].get<std::string>());
    }

    std::string Read(const std::string& path) { return Find(path)->GetBelow<Text>()->text; }
    bool Reads(std::string_view words) {
        const auto says = [&](const Ref<Text>& text) { return text->text == words; };
        return std::ranges::any_of(stage.Root().GetAllBelow<Text>(), says);
    }
    bool IsWaiting() { return Get<ScreenHUD>()->IsInTransaction(); }
};

}  // namespace Kelmo
