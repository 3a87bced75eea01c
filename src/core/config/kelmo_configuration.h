// What this build and this device are, and which servers a developer has led them to: a build may carry the text
// "LocaleConfigurationOverride.json".
#pragma once

#include "core/config/build_settings.h"
#include "core/config/configuration.h"
#include "engine/database/preferences.h"
#include "engine/device/device.h"

namespace Kelmo {

// Needs no file of its own.
class BaseConfiguration_Impl : public Object, public IConfiguration {
    DESCRIBED
public:
    BaseConfiguration_Impl(bool isTablet, const Resources&, Preferences&, const Ref<Device>&,
                           const Ref<BuildSettings>&);

    std::string Version() const override { return version; }
    std::string BranchName() const override { return "master"; }
    int BuildNumber() const override { return buildNumber; }
    std::string ClientStoreUrl() const override { return "market://details?id=" + settings->applicationId; }

    std::string DeviceOS() const override { return device->facts.system; }
    std::string DeviceType() const override { return isTablet ? "tablet" : "phone"; }
    std::string DeviceId() const override { return deviceId; }
    std::string DeviceId_b64() const override;
    std::string UserAgent() const override;

    bool IsStaging() const override { return isStaging; }
    bool SkipPauseBehaviour() const override { return skipPauseBehaviour; }
    bool SkipUpdateScreen() const override { return skipUpdateScreen; }
    std::string WS_TestServerUrl() const override { return wsTestServerURL; }
    std::string HTTP_TestServerUrl() const override { return httpTestServerURL; }
    bool RemoteLoggingEnabled() const override { return remoteLoggingEnabled; }

protected:
    BaseConfiguration_Impl(Preferences&, const Ref<Device>&, const Ref<BuildSettings>&);
    void ReadOverride(const Json&);

    std::string version = "1.0";
    int buildNumber = 1628;
    bool isTablet = false;
    bool isStaging = false;
    bool skipPauseBehaviour = false;
    bool skipUpdateScreen = false;
    bool remoteLoggingEnabled = false;
    std::string wsTestServerURL;
    std::string httpTestServerURL;

private:
    const Ref<Device> device;
    const Ref<BuildSettings> settings;
    std::string deviceId;
};

class ConfigurationImpl : public BaseConfiguration_Impl {
    DESCRIBED
public:
    ConfigurationImpl(bool isTablet, const Resources&, Preferences&, const Ref<Device>&, const Ref<BuildSettings>&);
};

// The one that the app uses: its switches stand in "KelmoConfiguration.json".
class KelmoConfiguration : public BaseConfiguration_Impl {
    DESCRIBED
public:
    KelmoConfiguration(const Ref<Resources>&, const Ref<Preferences>&, const Ref<Device>&, const Ref<BuildSettings>&);
    void SetTablet(bool on) { isTablet = on; }
};

}  // namespace Kelmo
