#include "backend/server/settings.h"

#include "engine/objects/json.h"

#include <fstream>

namespace Backend {

static Engine::Json Read(const std::filesystem::path& path) {
    std::ifstream file(path);
    return Engine::Json::parse(file);
}

Settings::Settings(const std::filesystem::path& data, const std::filesystem::path& project)
    : data(data),
      content(project / "backend/content"),
      page(project / "backend/page"),
      junior(project / "backend/junior/content"),
      art(project / "assets/art"),
      sounds(project / "assets/sound/sounds"),
      fonts(project / "assets/fonts"),
      testData(project / "data") {
    const Engine::Json build = Read(project / "assets/configuration/BuildSettings.json");
    for (const std::string edition : {"live", "staging"})
        clients[build.at(edition + "ClientId").get<std::string>()] = build.at(edition + "ClientSecret");
    const Engine::Json developer = Read(project / "assets/configuration/LocaleConfiguration.json");
    clients[developer.at("clientID").get<std::string>()] = developer.at("clientSecret");
}

}  // namespace Backend
