// Runs what other threads ask for on the main thread.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

#include <atomic>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace Kelmo::TDD {

class MainThreadDispatcher : public Component {
    DESCRIBED

public:
    static bool isMainThread() { return std::this_thread::get_id() == _mainThread; }
    // In the next frame, or at once on the main thread. Without a dispatcher in the scene, they only complain.
    static void InvokeAsync(std::function<void()>);
    static void Invoke(std::function<void()>);  // waits for it, and throws what it throws

private:
    void OnCreated() override;
    void OnUpdate(float) override;
    void OnDestroyed() override;

    static bool Dispatch(std::function<void()>);

    static inline MainThreadDispatcher* _instance = nullptr;
    static inline std::atomic<std::thread::id> _mainThread;
    static inline std::mutex _lockObject;  // for the instance and the actions
    static inline std::deque<std::function<void()>> _actions;
};

}  // namespace Kelmo::TDD
