// Waits, after an answer, until the server has replied and the files of the next question are there. Only when that
// takes long does the child see a spinner.
#pragma once

#include "engine/scene/component.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::Mission {

class NextTrigger : public RefTarget {
public:
    static constexpr float SPINNER_INTERVAL_SECONDS = 3;
    static constexpr const char* txn_AnswerQuestion_NextTrigger = "txn://answer-question/next-trigger";

    // The player's time counts. `onAbort` is called when the child gives up waiting.
    NextTrigger(Ref<ScreenHUD>, Component& player, std::function<void()> onAbort);

    void ApiResponseReceived() { Meet(hasReply); }
    void PrefetchReady() { Meet(hasFiles); }
    void Done(std::function<void()> callback);  // calls when both are there, which may be at once
    void HideSpinner();                         // until the next Done: the child plays and does not wait
    void Cancel();                              // calls nobody any more

private:
    void BeginTimer();
    void Meet(bool& condition);
    bool IsMet() const { return hasReply && hasFiles; }
    void ShowSpinner();
    void GoOn();
    void WatchAbort();
    void GiveUp();

    SmartLogger& logger = SmartLogger::GetLogger<NextTrigger>();
    const Ref<ScreenHUD> screenHUD;
    const Weak<Component> player;
    const std::function<void()> onAbort;
    std::function<void()> callback;
    Ref<Sequence> timeline;
    bool hasReply = false, hasFiles = false, isSpinnerHidden = false;
};

}  // namespace Kelmo::App::Mission
