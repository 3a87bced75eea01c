#include "battle/live/room/wss_queue_scheduler.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(WssQueueScheduler, constructor<T, Ref<Bus>>())

void WssQueueScheduler::Enqueue(const Item& item) {
    logger.Debug("Enqueue: Queue size: {0} cmd: {1}, asFirst: {2} model: {3}", queue.size(), item.command, item.asFirst,
                 item.model);
    queue.insert(item.asFirst ? queue.begin() : queue.end(), item);
    isOpen |= item.asFirst;
    ProcessNext();
}

void WssQueueScheduler::ProcessNext() {
    if (!isOpen) return;
    if (queue.empty()) return logger.Debug("Queue is empty");
    const Item first = queue.front();
    logger.Debug("ProcessNext: Queue size: {0}, asFirst: {1} model: {2}", queue.size(), first.asFirst, first.model);
    queue.pop_front();
    bus->Publish(first.command, first.model);
}

void WssQueueScheduler::ProcessIfAny() {
    isOpen = true;
    ProcessNext();
}

void WssQueueScheduler::Clean() {
    queue.clear();
    isOpen = false;
}

}  // namespace Kelmo::App::LiveBattle
