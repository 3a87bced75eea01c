// What the tools are told by a build, and the switch without which none of them appears in the app.
#pragma once

#include "core/engine.h"
#include "engine/files/resources.h"
#include "engine/scene/component.h"

#include <string>

namespace Kelmo {

class DevelopmentSettings : public Object {
    DESCRIBED

public:
    explicit DevelopmentSettings(const Ref<Resources>&);

    bool isDevelopment = false;
    std::string debugAccountsPath, exampleModelsPath;  // the lists of the debug window, on the app's server
    std::string mockClientId, mockClientSecret;        // of the test scenes
    std::string testUsername, testPassword;            // for testers that need somebody to be logged in
};

// Switches `isDevelopment` on, and the offers of updates off, by documents that hide those of the build.
void EnableDevelopment(Resources&);

// Makes a tool below its node, but only in a development build.
class DevelopmentOnly : public Component {
    DESCRIBED

    void OnCreated() override;

    std::string tool;  // a template
};

}  // namespace Kelmo
