#include "core/config/kelmo_configuration.h"

#include "engine/crypto/crypto.h"

namespace Kelmo {

constexpr const char* currentVersion = "4.0.15";
constexpr int currentBuild = 4283;
constexpr const char* overrideName = "LocaleConfigurationOverride";

DESCRIBE(BaseConfiguration_Impl)
DESCRIBE(ConfigurationImpl, extends<BaseConfiguration_Impl>())
DESCRIBE(KelmoConfiguration,
    constructor<T, Ref<Resources>, Ref<Preferences>, Ref<Device>, Ref<BuildSettings>>(), singleton(),
    json<&T::isStaging, &T::skipPauseBehaviour, &T::skipUpdateScreen, &T::remoteLoggingEnabled>(),
    json<&T::wsTestServerURL, &T::httpTestServerURL>())

BaseConfiguration_Impl::BaseConfiguration_Impl(Preferences& preferences, const Ref<Device>& device,
                                               const Ref<BuildSettings>& settings)
    : device(device), settings(settings), deviceId(preferences.Text("DeviceId")) {
    if (!deviceId.empty()) return;
    deviceId = Engine::NewGuid();
    preferences.Set("DeviceId", deviceId);
}

BaseConfiguration_Impl::BaseConfiguration_Impl(bool isTablet, const Resources& resources, Preferences& preferences,
                                               const Ref<Device>& device, const Ref<BuildSettings>& settings)
    : BaseConfiguration_Impl(preferences, device, settings) {
    this->isTablet = isTablet;
    if (const auto document = resources.Document(overrideName)) ReadOverride(*document);
}

// Absent members keep the current value.
void BaseConfiguration_Impl::ReadOverride(const Json& document) {
    isStaging = document.value("IS_STAGING", isStaging);
    skipUpdateScreen = document.value("SKIP_UPDATE_SCREEN", skipUpdateScreen);
    wsTestServerURL = document.value("TEST_SERVER_URL", wsTestServerURL);
    if (!wsTestServerURL.empty()) {
        httpTestServerURL = wsTestServerURL;
        if (httpTestServerURL.starts_with("ws://")) httpTestServerURL.replace(0, 2, "http");
    }
    if (isStaging && !wsTestServerURL.empty() && document.value("REMOTE_LOGGING_ENABLED", false))
        remoteLoggingEnabled = true;
}

// Of the id's 16 bytes as Windows stores them, so with its first two groups backwards, the first 6.
std::string BaseConfiguration_Impl::DeviceId_b64() const {
    std::string bytes;
    for (const std::size_t digit : {6, 4, 2, 0, 11, 9})
        bytes += char(std::stoi(deviceId.substr(digit, 2), nullptr, 16));
    return Engine::ToUrlBase64(bytes);
}

std::string BaseConfiguration_Impl::UserAgent() const {
    return Engine::FormatText("Orvanta {0} {1}/{2}; OS: {3}; Device: {4}", DeviceType(), version, buildNumber,
                              DeviceOS(), device->facts.model);
}

ConfigurationImpl::ConfigurationImpl(bool isTablet, const Resources& resources, Preferences& preferences,
                                     const Ref<Device>& device, const Ref<BuildSettings>& settings)
    : BaseConfiguration_Impl(isTablet, resources, preferences, device, settings) {
    version = currentVersion;
    buildNumber = currentBuild;
}

KelmoConfiguration::KelmoConfiguration(const Ref<Resources>& resources, const Ref<Preferences>& preferences,
                                       const Ref<Device>& device, const Ref<BuildSettings>& settings)
    : BaseConfiguration_Impl(*preferences, device, settings) {
    version = currentVersion;
    buildNumber = currentBuild;
    resources->Fill(*this, "KelmoConfiguration");
    const auto document = resources->Document(overrideName);
    if (!document) return;
    isStaging = skipUpdateScreen = false;  // the document decides, also by saying nothing
    wsTestServerURL.clear();
    ReadOverride(*document);
}

}  // namespace Kelmo
