// What the sockets hand over, and what they send back.
#pragma once

#include "engine/objects/json.h"

#include <chrono>
#include <functional>
#include <optional>

namespace Backend {

using Engine::Json;
using Engine::TextMap;

class Deadline;
struct Reply;
struct Visit;

struct Request {
    std::string method;   // "GET", "POST", or "SOCKET" for a websocket's message
    std::string path;     // without the question mark and what follows it
    std::string query;    // what follows it
    std::string address;  // under which the server was reached, such as http://127.0.0.1:8090
    std::string authorization;
    std::string cookie;
    std::string contentType;
    std::string body;
};

using Handler = std::function<Reply(Visit&)>;

inline constexpr int anonymousSocket = -1;  // in place of an account; its messages go to the path that opened it

struct Reply {
    int status = 200;
    std::string type = "application/json";
    std::optional<Json> node;  // becomes the body, together with what was sent ahead
    std::string body = "";
    std::string cookie = "";
    std::string contentRange = "";  // where the body is only a part
    std::string location = "";      // where the status sends the browser on

    // The rest of the work, where it takes long; see Slowly in visit.h. Each feature has a pool of its own for it.
    std::function<Handler(const Deadline&)> slowWork = nullptr;
    std::string_view pool;

    // Accepts a websocket, with the body as its first message. That of account 0 is closed after it.
    std::optional<int> socketOf;

    // How it travels; anything but the defaults was ordered by a test.
    enum class Ending { Whole, Cut, Lost } ending = Ending::Whole;
    std::chrono::milliseconds delay{0};
};

Reply Give(Json node);
Reply Refuse(int status, const std::string& type, const std::string& message);

Json Link(const std::string& href, const std::string& type);  // to something that the app can get
Json Action(const std::string& href);                         // to something that it can post
Json Envelope(Json message);                                  // for a websocket, with a number that the app sends back

}  // namespace Backend
