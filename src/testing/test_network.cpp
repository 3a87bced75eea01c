#include "testing/test_network.h"

namespace Kelmo {

using namespace Engine;

int TestNetwork::Send(HttpRequest request, std::function<void(HttpReply)> done) {
    sent.push_back(request);
    const int id = ++lastId;
    Exchange& exchange = underWay[id] = {std::move(done), clock.real + delay, {}};
    const bool isTooLate = request.timeout > 0 && delay >= request.timeout;
    if (isTooLate) exchange.due = clock.real + request.timeout;
    if (gone) {
        exchange.reply = HttpReply{.error = "Couldn't connect to server"};
        return id;
    }
    request.timeout = 0;
    real->Send(std::move(request), [this, id, isTooLate](HttpReply reply) {
        const auto exchange = underWay.find(id);
        if (exchange == underWay.end()) return;
        exchange->second.reply = isTooLate ? HttpReply{.error = "Timeout was reached"} : std::move(reply);
    });
    return id;
}

bool TestNetwork::Wait(float seconds) {
    const auto isOpen = [](const auto& entry) { return !entry.second.reply; };
    while (std::ranges::any_of(underWay, isOpen)) {
        if (!real->Wait(seconds)) return false;
        real->Deliver();
    }
    return true;
}

void TestNetwork::Deliver() {
    std::vector<int> due;
    for (const auto& [id, exchange] : underWay)
        if (exchange.reply && exchange.due <= clock.real) due.push_back(id);
    for (const int id : due) {
        const auto exchange = underWay.extract(id);
        if (!exchange) continue;  // an earlier callback has cancelled it
        exchange.mapped().done(gone ? HttpReply{.error = "Connection was lost"} : std::move(*exchange.mapped().reply));
    }
}

}  // namespace Kelmo
