#include "backend/settings.h"

#include "engine/objects/json.h"

#include <fstream>

namespace Backend {

Settings::Settings(const std::filesystem::path& data, const std::filesystem::path& project)
    : data(data),
      content(project / "backend/content"),
      page(project / "backend/page"),
      art(project / "assets/art"),
      fonts(project / "build/fonts") {
    std::ifstream file(project / "assets/configuration/BuildSettings.json");
    const Engine::Json build = Engine::Json::parse(file);
    for (const std::string edition : {"live", "staging"})
        clients[build.at(edition + "ClientId").get<std::string>()] = build.at(edition + "ClientSecret");
}

}  // namespace Backend
