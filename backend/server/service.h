// Finds the answer to each request, and sees to it that only the right user gets it.
#pragma once

#include "backend/server/faults.h"
#include "backend/server/feature.h"

#include <span>

namespace Backend {

// Whoever holds the websockets.
struct PushSink {
    virtual ~PushSink() = default;
    virtual void Push(std::span<const int> accounts, std::string text) = 0;
    virtual bool Reaches(int account) = 0;
};

// May be used from several threads at once.
class Service {
public:
    Service(Settings, const std::vector<School>&, Site);

    Reply Answer(const Request&);
    Reply Finish(const Request&, const Reply& begun, const Deadline&);  // does the slow work of a reply

    // A websocket is known by the request that opened it.
    std::string Hear(const Request& opening, int account, const std::string& text);  // what to say back, if anything
    void SocketHasClosed(const Request& opening, int account);

    void SendPushesTo(PushSink*);
    void Push(int account, const Json& message);

    void Misbehave(Fault);
    void Step(Duration duration) { clock.Step(duration); }

    const Settings settings;

private:
    friend struct Visit;

    struct Route {
        const Feature* feature = nullptr;
        const Address* address = nullptr;  // null when there is none for this method
        std::vector<std::string> names;
    };
    const School& TakeSchool(std::string_view& path) const;
    Route FindRoute(std::string_view method, std::string_view path) const;
    Reply Serve(const Request&, const Handler& continuation = nullptr);
    Reply Admit(Visit&, For who, const Handler&);
    bool IsClient(const std::string& authorization) const;
    void Call(const std::string& address, const School&, int account, const std::function<void(Visit&)>&);
    Reply Run(Visit&, std::string_view what, const Handler&);
    void PushInTurn(std::span<const int> accounts, const Json& message);
    void CopyDaily();

    const std::vector<School>& schools;
    const Site site;
    std::mutex mutex;  // one visit at a time: each takes a moment only
    Database database;
    Faults faults;
    std::map<std::type_index, std::any> memory;
    PushSink* pushSink = nullptr;
    Clock clock;  // the last, since its thread uses all the others
};

}  // namespace Backend
