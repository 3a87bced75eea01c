#include "mission/player/next_trigger.h"
#include "core/utilities/extensions.h"

namespace Kelmo::App::Mission {

NextTrigger::NextTrigger(Ref<ScreenHUD> hud, Component& player, std::function<void()> onAbort)
    : screenHUD(std::move(hud)), onAbort(std::move(onAbort)) {
    WatchAbort();
    timeline = player.Animate().Wait(SPINNER_INTERVAL_SECONDS).Call(Guarded(*this, [this] { ShowSpinner(); }));
}

void NextTrigger::ShowSpinner() {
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
    if (IsMet()) GoOn();
}

void NextTrigger::Meet(bool& condition) {
    condition = true;
    if (!IsMet()) return;
    SafeKill(timeline);
    screenHUD->EndTransactionIfContains(txn_AnswerQuestion_NextTrigger);
    GoOn();
}

void NextTrigger::GoOn() {
    if (callback) std::exchange(callback, nullptr)();
}

void NextTrigger::Cancel() {
    callback = nullptr;
    SafeKill(timeline);
    screenHUD->EndTransactionIfContains(txn_AnswerQuestion_NextTrigger);
}

}  // namespace Kelmo::App::Mission
