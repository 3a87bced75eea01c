// Web requests without a thread of their own: the frame loop moves them on.
#pragma once

#include "engine/objects/ref.h"
#include "engine/objects/text_map.h"

#include <functional>

namespace Engine {

struct HttpRequest {
    std::string method = "GET";
    std::string url;  // http or https: what a server names is never a file of this machine
    TextMap headers;
    std::string body;
    float timeout = 0;  // seconds; 0 waits as long as the connection lives
};

struct HttpReply {
    std::string error;  // why no answer came, be it for a timeout or its size; empty when one came
    int code = 0;       // redirects are not followed, so this may be one
    TextMap headers;
    std::string body;
    std::size_t downloaded = 0;  // bytes of the body on their way, where it may have been compressed

    std::string Header(std::string_view name) const;  // empty when absent; case does not matter
};

class Http : public RefTarget {
public:
    virtual ~Http() = default;

    // Returns a number to cancel the request by. `done` is called by a later Deliver.
    virtual int Send(HttpRequest, std::function<void(HttpReply)> done) = 0;
    virtual void Cancel(int request) = 0;  // `done` is not called; nothing happens when it has been

    // To be called once at the beginning of each frame: hands over the replies that are complete.
    virtual void Deliver() = 0;

    // Moves requests on in time that a frame has left, until a reply is complete. Returns false when
    // there was none: the seconds passed, or nothing is under way.
    virtual bool Wait(float seconds) = 0;
};

// Trusts the system's certificate authorities, or those of a PEM file.
Ref<Http> MakeHttp(const std::string& authorities = {});

}  // namespace Engine
