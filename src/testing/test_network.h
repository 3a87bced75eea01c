// The network as the app of a test has it: real requests to a real server, over a line that can fail. How long
// replies take is told in seconds of the stage; the stage waits for the server itself before each frame.
#pragma once

#include "engine/http/http.h"
#include "engine/time/clock.h"

#include <list>
#include <map>

namespace Kelmo {

class TestNetwork : public Engine::Http {
public:
    explicit TestNetwork(const Engine::Clock& clock) : clock(clock) {}

    bool gone = false;                        // no request gets through, and no reply that is still on its way
    float delay = 0;                          // of the replies to what is sent from now on
    std::vector<Engine::HttpRequest> sent;    // all of them, also those that did not get through

    int Send(Engine::HttpRequest, std::function<void(Engine::HttpReply)> done) override;
    void Cancel(int request) override { underWay.erase(request); }
    void Deliver() override;
    bool Wait(float seconds) override;  // until the server has answered everything

private:
    struct Exchange {
        std::function<void(Engine::HttpReply)> done;
        double due = 0;
        std::optional<Engine::HttpReply> reply;
    };

    const Engine::Clock& clock;
    const Engine::Ref<Engine::Http> real = Engine::MakeHttp();
    std::map<int, Exchange> underWay;
    int lastId = 0;
};

}  // namespace Kelmo
