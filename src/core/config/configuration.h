// What the app knows of its own build and of its device before it has asked any server.
#pragma once

#include <string>

namespace Kelmo {

class IConfiguration {
public:
    virtual ~IConfiguration() = default;

    virtual std::string Version() const = 0;
    virtual std::string BranchName() const = 0;
    virtual int BuildNumber() const = 0;
    virtual std::string ClientStoreUrl() const = 0;

    virtual std::string DeviceOS() const = 0;
    virtual std::string DeviceType() const = 0;    // "phone" or "tablet"
    virtual std::string DeviceId() const = 0;      // the same for as long as the app stays installed
    virtual std::string DeviceId_b64() const = 0;  // its first 8 characters in another notation
    virtual std::string UserAgent() const = 0;

    // For development.
    virtual bool IsStaging() const = 0;
    virtual bool SkipPauseBehaviour() const = 0;
    virtual bool SkipUpdateScreen() const = 0;
    virtual std::string WS_TestServerUrl() const = 0;  // empty without a test server
    virtual std::string HTTP_TestServerUrl() const = 0;
    virtual bool RemoteLoggingEnabled() const = 0;

    bool WebrequestProgressRetry = false;  // the server's wish
};

}  // namespace Kelmo
