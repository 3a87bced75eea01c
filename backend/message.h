// What the sockets hand over, and what they send back.
#pragma once

#include "engine/objects/json.h"

#include <chrono>
#include <functional>

namespace Backend {

using Engine::Json;
using Engine::TextMap;

struct Request {
    std::string method;
    std::string path;     // without the question mark and what follows it
    std::string address;  // under which the server was reached, such as http://127.0.0.1:8090
    std::string authorization;
    std::string cookie;
    std::string body;
};

struct Reply {
    int status = 200;
    std::string type = "application/json";
    std::string body = "";
    std::string cookie = "";
    // The rest of the work, where it takes long: nobody has to wait for it but who asked.
    std::function<void(Reply&)> slowly = nullptr;

    // How it travels; anything but the defaults was ordered by a test.
    enum class Ending { Whole, Cut, Lost } ending = Ending::Whole;
    std::chrono::milliseconds delay{0};

    // A websocket that this reply opens belongs to a listener; pushes reach all sockets of theirs.
    std::string listener = "";
    struct Push {
        std::string listener, text;
    };
    std::vector<Push> pushes = {};
};

}  // namespace Backend
