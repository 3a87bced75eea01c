#include "core/config/locale_configuration_tool.h"
#include "engine/http/url.h"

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

void UseServer(const std::string& address, Resources& resources) {
    LocaleConfiguration servers;
    resources.Fill(servers, "LocaleConfiguration");
    servers.SetType(LocaleConfiguration::Types::Live);  // whose addresses are those of each language, below
    resources.Add("LocaleConfigurationOverride", servers.GetLocalConfiguration());

    Json build = resources.Document("BuildSettings").value();
    build["webLoginHost"] = address;
    resources.Add("BuildSettings", build);

    Json junior = resources.Document("JuniorConfiguration").value();
    const std::size_t hostLength = junior.value("loginUrl", "").size();
    for (const char* key : {"loginUrl", "baseUrl", "eventUrl", "errorUrl"})
        junior[key] = address + junior.value(key, "").substr(hostLength);
    resources.Add("JuniorConfiguration", junior);

    for (const std::string language : {"nl", "pl", "de"}) {
        Json locale = resources.Document("locale-" + language).value();
        const std::string school = address + "/" + language;  // of whoever has not logged in yet
        const std::string socket = "ws" + school.substr(std::string("http").size());
        locale["urlPaths"] = locale["urlStagingPaths"] = {
            {"urlLogin", school}, {"urlAPI", school}, {"urlWSS", socket}, {"urlException", school}};
        locale["networkCheckURL"] = school + "/check";
        resources.Add("locale-" + language, locale);
    }
}

std::filesystem::path DataFolderFor(const std::string& address, const std::filesystem::path& appFolder) {
    if (address.empty()) return appFolder;
    return appFolder / "servers" / Engine::PercentEncode(address.substr(0, address.find_last_not_of('/') + 1));
}

}  // namespace Kelmo
