// Where the server finds its things, and which builds of the app it knows.
#pragma once

#include "engine/objects/text_map.h"

#include <filesystem>

namespace Backend {

struct Settings {
    Settings(const std::filesystem::path& data, const std::filesystem::path& project);

    std::filesystem::path data;     // what the server writes
    std::filesystem::path content;  // what teachers write
    std::filesystem::path page;     // the login page
    std::filesystem::path art, fonts;
    Engine::TextMap clients;       // secrets, by the id of the app's builds
    bool takesOrders = false;      // whether strangers may make it misbehave
};

}  // namespace Backend
