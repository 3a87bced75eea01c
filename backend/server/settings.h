// Where the server finds its things, and which builds of the app it knows.
#pragma once

#include "engine/objects/text_map.h"

#include <chrono>
#include <filesystem>
#include <optional>

namespace Backend {

struct Settings {
    Settings(const std::filesystem::path& data, const std::filesystem::path& project);

    std::filesystem::path data;     // what the server writes
    std::filesystem::path content;  // what teachers write
    std::filesystem::path page;     // the login page
    std::filesystem::path junior;   // the worlds of the edition for younger children
    std::filesystem::path art, sounds, fonts;
    std::filesystem::path testData;  // cases and reference pictures of the testers
    Engine::TextMap clients;   // secrets, by the id of the app's builds
    bool takesOrders = false;  // whether strangers may make it misbehave
    bool isForDevelopers = false;         // it plays the test server, and has the lists of the debug window
    std::vector<std::string> developers;  // usernames that may open that window
    int oldestBuild = 4283;    // of the app, that is still served; an older one gets no further than the update screen
    int latestBuild = 4283;    // an older one is offered the update once
    bool hasStore = false;     // whether the app is in a store, where children can be asked to give it stars
    std::string speechProgram = "espeak-ng";
    std::filesystem::path speechModel = "/usr/share/pocketsphinx/model/en-us";  // for spoken answers

    std::chrono::milliseconds slowWorkLimit = std::chrono::seconds(20);
    std::chrono::milliseconds idleLimit = std::chrono::seconds(60);      // for a connection that gives no sign of life
    std::optional<std::chrono::system_clock::time_point> clockStandsAt;  // in tests, which step it
};

}  // namespace Backend
