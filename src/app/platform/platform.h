// What the app gets from outside, whichever scene is there.
#pragma once

#include "core/engine.h"
#include "engine/database/preferences.h"
#include "engine/device/device.h"
#include "engine/files/resources.h"
#include "engine/http/http.h"

namespace Engine {
class Stage;
}

namespace Kelmo {

// The machine: stage.Shared<Platform>().
struct Platform {
    Ref<Device> device;
    Ref<Http> http;
    Ref<Resources> resources;
    Ref<Preferences> preferences;
};

// Shows the stage the templates, data, animations, pictures, sounds and fonts of the app.
void AddFiles(Stage&, const std::filesystem::path& project);

}  // namespace Kelmo
