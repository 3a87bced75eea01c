#include "app/config/locale_configuration_tool.h"
#include "engine/files/files.h"

namespace Kelmo {

DESCRIBE(LocaleConfiguration,
    json<&T::testServerUrl, &T::skipPauseBehaviour, &T::skipUpdateScreen>(),
    json<&T::urlLogin, &T::urlAPI, &T::urlWSS, &T::clientID, &T::clientSecret, &T::isStaging>())

void LocaleConfiguration::SetType(Types next) {
    if (next == type) return;
    type = next;
    isStaging = type == Types::LocalStaging || type == Types::Staging;
}

Json LocaleConfiguration::GetLocalConfiguration() const {
    Json document{{"TEST_SERVER_URL", testServerUrl},
                  {"SKIP_PAUSE_BEHAVIOUR", skipPauseBehaviour},
                  {"SKIP_UPDATE_SCREEN", skipUpdateScreen}};
    if (type == Types::Developer || type == Types::LocalStaging) {
        document["URL_LOGIN"] = urlLogin;
        document["URL_API"] = urlAPI;
    }
    if (type == Types::Developer) {
        document["URL_WSS"] = urlWSS;
        document["CLIENT_ID"] = clientID;
        document["CLIENT_SECRET"] = clientSecret;
    }
    if (isStaging) document["IS_STAGING"] = true;
    return document;
}

void UseServer(const std::string& address, Resources& resources, const std::filesystem::path& folder) {
    LocaleConfiguration servers;
    resources.Fill(servers, "LocaleConfiguration");
    servers.urlLogin = servers.urlAPI = address;
    servers.urlWSS = "ws" + address.substr(std::min(address.size(), std::string("http").size()));
    Json build = resources.Document("BuildSettings").value();
    build["webLoginHost"] = address;
    Engine::WriteFile(folder / "LocaleConfigurationOverride.json", ToText(servers.GetLocalConfiguration()));
    Engine::WriteFile(folder / "BuildSettings.json", ToText(build));
    resources.AddFolder(folder);
}

}  // namespace Kelmo
