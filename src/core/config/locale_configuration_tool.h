// Writes the document that leads a developer's build to other servers.
#pragma once

#include "core/engine.h"
#include "engine/files/resources.h"

namespace Kelmo {

class LocaleConfiguration : public Object {
    DESCRIBED
public:
    enum class Types { Developer, LocalStaging, Staging, Live };

    Types Type() const { return type; }
    void SetType(Types);
    Json GetLocalConfiguration() const;

    std::string testServerUrl;  // takes part in the app's component tests
    bool skipPauseBehaviour = true;
    bool skipUpdateScreen = true;
    std::string urlLogin, urlAPI, urlWSS;
    std::string clientID, clientSecret;
    bool isStaging = false;

private:
    Types type = Types::Developer;
};

// Leads the app to another server, by documents that hide those of the build.
void UseServer(const std::string& address, Resources&);

// Where the app keeps its data while it talks to this server, so that none is shown the tokens of another.
// Without an address, it is the build's own server.
std::filesystem::path DataFolderFor(const std::string& address, const std::filesystem::path& appFolder);

}  // namespace Kelmo
