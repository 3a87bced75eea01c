/*
 * Queues actions from other threads and runs them in the main thread's next update; an action from
 * the main thread itself runs at once. Both public calls go through Dispatch, and Invoke adds a
 * future to wait on.
 */
#include "tools/scene/main_thread_dispatcher.h"

#include <future>
#include <iostream>

namespace Kelmo::TDD {

DESCRIBE(MainThreadDispatcher)

void MainThreadDispatcher::OnCreated() {
    if (_instance) return SetEnabled(false);  // the first one keeps serving
    const std::scoped_lock lock(_lockObject);
    _instance = this;
    _mainThread = std::this_thread::get_id();
}

void MainThreadDispatcher::OnUpdate(float) {
    std::unique_lock lock(_lockObject);
    // Taken out in one go, so that the actions run without the lock and other threads can go on
    // queueing for the next frame.
    const auto due = std::exchange(_actions, {});
    lock.unlock();
    for (const auto& action : due) Attempt("MainThreadDispatcher", action);
}

void MainThreadDispatcher::OnDestroyed() {
    const std::scoped_lock lock(_lockObject);
    if (_instance != this) return;
    _instance = nullptr;
    _actions.clear();  // whoever waits for one of them gets a broken promise
}

bool MainThreadDispatcher::Dispatch(std::function<void()> action) {
    constexpr const char* complaint = "No Dispatcher exists in the scene. Actions will not be invoked!";
    std::unique_lock lock(_lockObject);
    if (_instance && !isMainThread()) {
        _actions.push_back(std::move(action));
        return true;
    }
    const bool exists = _instance;
    // The action may call Dispatch again, and std::mutex can't be locked twice by one thread.
    lock.unlock();
    if (exists)
        action();
    else if (isMainThread())
        Console::Write({ConsoleKind::Error, complaint});
    else
        std::cerr << complaint << '\n';  // the console's listeners are for the main thread only
    return exists;
}

void MainThreadDispatcher::InvokeAsync(std::function<void()> action) { Dispatch(std::move(action)); }

void MainThreadDispatcher::Invoke(std::function<void()> action) {
    // Shared because std::function needs something it can copy, and a packaged_task can only be
    // moved.
    auto task = std::make_shared<std::packaged_task<void()>>(std::move(action));
    std::future<void> hasRun = task->get_future();
    // Without a dispatcher the task never runs, and get() would throw a broken promise.
    if (Dispatch([task = std::move(task)] { (*task)(); })) hasRun.get();
}

}  // namespace Kelmo::TDD
