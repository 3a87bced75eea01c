// The two programs as a user starts them, on a display of their own, and a child with a mouse and a keyboard. It sees
// only pixels, and knows where things are on a Dutch phone.
#pragma once

#include "testing/program.h"
#include "testing/temp_folder.h"
#include "testing/virtual_display.h"

#include <functional>

namespace Kelmo {

class RunningSystem {
public:
    explicit RunningSystem(std::vector<std::string> appEnvironment = {});

    // Each throws when what it waits for does not come.
    void LogIn() const;         // on the login page, until the home is there
    void StartMission() const;  // about fractions, until its first question is there
    void Await(const char* what, const std::function<bool()>& isThere) const;

    bool IsAtHome() const;

    const Engine::VirtualDisplay display{540, 960};
    const Engine::TempFolder folder;
    const Program backend, app;
};

}  // namespace Kelmo
