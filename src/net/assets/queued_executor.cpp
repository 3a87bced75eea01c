#include "net/assets/queued_executor.h"
#include "engine/objects/console.h"

namespace Kelmo {

static constexpr int routinesBetweenRests = 10;

void QueuedExecutor::AddToQueue(std::function<Routine()> begin) {
    queue.push_back(std::make_shared<std::function<Routine()>>(std::move(begin)));
    if (queue.size() == 1) routines->StartRoutine(Work());
}

Routine QueuedExecutor::Work() {
    for (int count = 1; !queue.empty(); ++count) {
        const auto current = queue.front();
        try {
            co_await (*current)();
        } catch (const std::exception& error) {  // the others still want their turn
            Engine::Console::Write({Engine::ConsoleKind::Error, error.what(), "QueuedExecutor"});
        }
        if (count % routinesBetweenRests == 0) co_await NextFrame();
        if (queue.empty() || queue.front() != current) co_return;  // flushed meanwhile; others may run already
        queue.pop_front();
    }
}

}  // namespace Kelmo
