// What a build is given and nobody may read in the code: names and secrets that servers know it by.
#pragma once

#include "core/engine.h"
#include "engine/files/resources.h"

namespace Kelmo {

class BuildSettings : public Object {
    DESCRIBED
public:
    explicit BuildSettings(const Ref<Resources>&);

    const std::string& ClientId(bool isStaging) const { return isStaging ? stagingClientId : liveClientId; }
    const std::string& ClientSecret(bool isStaging) const { return isStaging ? stagingClientSecret : liveClientSecret; }

    std::string applicationId;  // in the app market
    std::string webLoginHost;   // with its scheme; messages and tokens are exchanged with no other
    std::string backupKey;      // 32 bytes in Base64, for devices whose keystore has none; never to change
    std::string developerKey;   // of the attribution service

private:
    std::string liveClientId, liveClientSecret, stagingClientId, stagingClientSecret;
};

}  // namespace Kelmo
