// A gate for one callback, which waits until the condition is met.
#pragma once

#include <functional>
#include <utility>

namespace Kelmo {

class ForwardExecutor {
public:
    void Execute(std::function<void()> callback) {  // at once when the gate is open; else only the last one waits
        if (isOpen) return callback();
        waiting = std::move(callback);
    }
    void ConditionMet() {
        isOpen = true;
        if (const auto callback = std::exchange(waiting, nullptr)) callback();
    }
    void Reset() { isOpen = false; }

private:
    std::function<void()> waiting;
    bool isOpen = false;
};

}  // namespace Kelmo
