// What the app gets from outside, whichever scene is there.
#pragma once

#include "core/engine.h"
#include "core/platform/social_network.h"
#include "engine/database/preferences.h"
#include "engine/device/device.h"
#include "engine/files/resources.h"
#include "engine/http/http.h"
#include "engine/webview/web_view.h"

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
    Ref<Engine::WebView> webView;       // null where there is none
    Ref<ISocialNetwork> socialNetwork;  // null where there is none
    bool isInWindow = false;  // on a desktop, whose pixels are large enough to be seen
};

// Shows the stage the templates, data, animations, pictures, sounds and fonts of the app.
void AddFiles(Stage&, const std::filesystem::path& project);

}  // namespace Kelmo
