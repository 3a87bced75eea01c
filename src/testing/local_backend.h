// The real local server, inside the tests' own process, on a free port and with a data folder of its own.
//
//     LocalBackend backend;
//     backend.Misbehave({.path = "/v3/home", .kind = Backend::Fault::Kind::Cut});
//     http->Send({.url = backend.Address() + "/v3/home"}, ...);
#pragma once

#include "backend/server/faults.h"
#include "backend/server/settings.h"
#include "testing/temp_folder.h"

namespace Backend {
struct Feature;
struct School;
class Server;
class Service;
struct Site;
}  // namespace Backend

namespace Kelmo {

// Goals and bonuses go by the calendar, so tests always begin on the same Saturday at noon. From there, it runs.
std::chrono::system_clock::time_point TimeOfTests();

// What there is to learn. Reading it takes long without -O2, so that all tests share what the first call has read.
const std::vector<Backend::School>& SchoolsOfTests();

class LocalBackend {
public:
    LocalBackend();
    ~LocalBackend();

    const std::string& Address() const { return address; }  // "http://127.0.0.1:40123", also after a new Start
    std::string ClientId() const { return settings.clients.begin()->first; }
    std::string ClientSecret() const { return settings.clients.begin()->second; }
    void Push(const std::string& userId, const Backend::Json& message);  // to all that this user has open
    void CutWebSockets(const std::string& userId);
    void Misbehave(Backend::Fault);

    void Step(std::chrono::milliseconds);  // the server's clock stands still otherwise
    void StepTo(int weekday, int hour, const std::string& goal);  // 0 is Monday; of a week with this subject, or any

    // For a new Start.
    Backend::Settings& Settings() { return settings; }
    void Add(Backend::Feature);

    void Stop();   // everybody is cut off, and nobody answers
    void Start();  // with all that was stored before

private:
    const Engine::TempFolder folder;
    Backend::Settings settings;
    std::string address;
    const std::unique_ptr<Backend::Site> site;
    std::unique_ptr<Backend::Service> service;
    std::unique_ptr<Backend::Server> server;
};

}  // namespace Kelmo
