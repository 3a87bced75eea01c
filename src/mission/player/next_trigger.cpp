/*
 * Holds back the callback given to Done until reply and files are both there, and shows a spinner
 * if that takes too long. Meet and Done both check the two conditions, so it does not matter which
 * comes last. While `callback` is empty nobody waits, and neither the timer nor an abort has any
 * effect on the child.
 */
#include "mission/player/next_trigger.h"
#include "core/utilities/extensions.h"

namespace Kelmo::App::Mission {

NextTrigger::NextTrigger(Ref<ScreenHUD> hud, Component& player, std::function<void()> onAbort)
    : screenHUD(std::move(hud)), player(Ref<Component>(player)), onAbort(std::move(onAbort)) {
    WatchAbort();
    BeginTimer();
}

void NextTrigger::BeginTimer() {
    if (const Ref<Component> owner = player.Lock())
        timeline = owner->Animate().Wait(SPINNER_INTERVAL_SECONDS).Call(Guarded(*this, [this] { ShowSpinner(); }));
}

void NextTrigger::HideSpinner() {
    isSpinnerHidden = true;
    SafeKill(timeline);
    screenHUD->EndTransactionIfContains(txn_AnswerQuestion_NextTrigger);
}

void NextTrigger::ShowSpinner() {
    isSpinnerHidden = !callback;  // nobody waits yet
    if (isSpinnerHidden) return;
    logger.Debug("{0} seconds elapsed, show spinner", SPINNER_INTERVAL_SECONDS);
    screenHUD->BeginTransaction(txn_AnswerQuestion_NextTrigger, true);
    WatchAbort();  // again: the end of another wait forgets those who watch
}

void NextTrigger::WatchAbort() {
    screenHUD->OnAbort(Guarded(*this, [this] { GiveUp(); }));
}

void NextTrigger::GiveUp() {
    if (callback && !IsMet()) onAbort();
}

void NextTrigger::Done(std::function<void()> next) {
    callback = std::move(next);
    // Done after 1 second leaves the constructor's timer running, so the spinner comes at 3. Done
    // after 4 finds the flag set by ShowSpinner and starts 3 fresh seconds, until 7.
    const bool waitsAgain = std::exchange(isSpinnerHidden, false);
    if (IsMet()) return GoOn();
    if (waitsAgain) BeginTimer();
}

void NextTrigger::Meet(bool& condition) {
    condition = true;
    if (!IsMet()) return;
    HideSpinner();
    GoOn();
}

void NextTrigger::GoOn() {
    // Emptied before the call, so that the callback may itself call Done again.
    if (callback) std::exchange(callback, nullptr)();
}

void NextTrigger::Cancel() {
    callback = nullptr;
    HideSpinner();
}

}  // namespace Kelmo::App::Mission
