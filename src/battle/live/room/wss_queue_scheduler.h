// Commands that wait until a screen may show them. Once it is open, each new one and each that has been shown lets
// the first in line go.
#pragma once

#include "core/bus.h"
#include "core/smart_logger.h"

#include <deque>

namespace Kelmo::App::LiveBattle {

class WssQueueScheduler : public Object {
    DESCRIBED
public:
    explicit WssQueueScheduler(Ref<Bus> bus) : bus(std::move(bus)) {}

    template <class Carried, class... Given>
    void Enqueue(bool asFirst, const Command<Carried>& command, const Given&... given) {  // a first one opens it
        Enqueue({command, command.With(given...), asFirst});
    }
    void ProcessNext();
    void Consume() { ProcessNext(); }
    void ProcessIfAny();  // opens it
    void Clean();         // and closes it
    bool IsEmpty() const { return queue.empty(); }

private:
    struct Item {
        std::string_view command;
        Payload model;
        bool asFirst;
    };

    void Enqueue(const Item&);

    SmartLogger& logger = SmartLogger::GetLogger<WssQueueScheduler>();
    const Ref<Bus> bus;
    std::deque<Item> queue;
    bool isOpen = false;
};

}  // namespace Kelmo::App::LiveBattle
