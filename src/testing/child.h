// A child with the real app in its hands. It knows every answer, and sees when something is amiss.
//
//     Child sem(outside, {"nl", "sem", "raket"});
//     sem.LogIn();
//     sem.Go("De tafels", "missions_list_screen");
//     sem.Look("mission");
#pragma once

#include "mission/playlist/mission_playlist.h"
#include "testing/real_app.h"

namespace Kelmo {

struct ChildOptions {
    std::string language, name, password;
    bool hasTablet = false;  // else a phone
    bool hasMouse = false;   // else fingers
    bool isOnItsSide = false;
};

class Child : public RealApp {
public:
    Child(Outside&, const ChildOptions&);

    void LogIn();
    void AwaitSocket();  // on which the server tells what is new
    void UntilTold(const std::function<bool()>& condition);  // for what comes from there, which no frame waits for
    void Go(const std::string& button, const std::string& screen);  // taps the one, and waits for the other
    void ScrollTo(const std::string& path);  // if it is in something that scrolls
    void Approach(const std::string& button);  // waits until it can be tapped, and scrolls when that takes long
    void GoHome();
    void Turn() { stage.screen.pixels = {stage.screen.pixels.y, stage.screen.pixels.x}; }  // the window, by its edge
    std::string TapAnything();  // and says what; throws when for a minute there is nothing to tap
    void AskFor(const std::string& level);  // "sums/tafels/1", as its tile does
    Ref<App::Mission::PlayItem> Question();  // null as long as none waits for an answer
    void Answer(int questions = 1);
    void AwaitQuestion();                     // past any fact
    bool KnowTheAnswer(bool isRight = true);  // without a finger; false at the end of the level
    void FinishMission();
    int Coins();

    // Fails the test when a text is still English, a picture is missing, the child has to wait or would see something
    // broken. Leaves a picture of the screen in build/pictures, and in a .txt there how long frames took until then and
    // how many objects live.
    void Look(const std::string& screen);

protected:
    void GoOn();  // to the next question or the end

private:
    void Choose(const Json& answers);
    void Write(const std::string& answer);
    bool HasFact();
    void Record(const std::string& screen);

    const ChildOptions options;
    const std::string road;  // what its pictures are called
    std::string record;
};

}  // namespace Kelmo
