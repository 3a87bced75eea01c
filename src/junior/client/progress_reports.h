// What a child has earned. Each report waits on the device until the server has it, beyond the end of the app if need
// be, and they arrive in their order.
#pragma once

#include "engine/http/http.h"
#include "engine/objects/json.h"
#include "junior/client/href.h"
#include "junior/common/service.h"

#include <deque>

namespace Kelmo::Junior {

class ProgressReports : public Service {
public:
    using Service::Service;

    void Send(const Href&, const Json& body = nullptr);
    void SendWaiting(std::function<void()> done);  // which is also called when the server is out of reach

private:
    void TakeUp();  // those of the child that plays now
    void SendNext();
    void HandleReply(const HttpReply&);
    void Finish();
    void Save() const;

    std::string child;
    std::deque<Json> waiting;
    std::vector<std::function<void()>> whenDone;
    bool isSending = false;
};

}  // namespace Kelmo::Junior
