#include "testing/real_app.h"
#include "app/services/landscape_manager.h"
#include "core/config/locale_configuration_tool.h"
#include "core/i18n/locale.h"
#include "core/platform/platform.h"
#include "engine/device/desktop.h"
#include "engine/http/url.h"
#include "engine/objects/random.h"
#include "engine/sound/speaker.h"
#include "engine/time/moment.h"
#include "tools/development/development_settings.h"
#include "tools/scene/main_thread_dispatcher.h"

namespace Kelmo {

RealApp::RealApp(Outside& outside, const RealAppOptions& options)
    : StageTester(stage, network), backend(outside.backend), stage(options.window), language(options.language) {
    Random::Seed(1);
    SetTimeSource([this] { return backend.Settings().clockStandsAt.value(); });
    const std::filesystem::path data = outside.folder.path;
    const bool isLandscape = options.window.x > options.window.y;
    device = Engine::MakeDesktop({.dataFolder = data, .isTablet = options.isTablet, .isLandscape = isLandscape,
                                  .needsNoNetwork = true, .opensLinks = false});
    Platform platform{.device = device,
                      .http = network,
                      .resources = Make<Resources>(),
                      .preferences = Make<Preferences>(data / "preferences"),
                      .webView = options.hasWebPage ? page : nullptr};
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    platform.resources->AddFolder(SOURCE_FOLDER "/assets/translations");
    UseServer(backend.Address(), *platform.resources);
    if (options.isDevelopment) EnableDevelopment(*platform.resources);
    if (!language.empty()) platform.preferences->Set("locale", KelmoLocale::FromLanguage(language).Id);
    LandscapeManager::Remember(*platform.preferences, isLandscape);
    stage.screen.reference = options.isTablet ? Vec2{1920, 1920} : isLandscape ? Vec2{2560, 1440} : Vec2{1080, 1920};
    AddFiles(stage, SOURCE_FOLDER);
    stage.Shared<Speaker>().isSilent = true;
    stage.Shared<Platform>() = platform;
    window = Make<DeviceWindow>(stage, [this](Vec2 size) { resizeWindow(size); });
    stage.Root().Add<TDD::MainThreadDispatcher>();  // for drivers on other threads; it outlives the scenes
    stage.scenes.Load("scene_app_loader");
    Step(2);
}

RealApp::~RealApp() {
    stage.scenes.Unload("scene_the_app");
    stage.scenes.Unload("scene_app_loader");
    stage.Step(0);
    ObjectGraph::main = nullptr;
    SetTimeSource(nullptr);
}

// App and server share one clock, which goes by frames.
void RealApp::BeforeFrame() {
    window->Follow();
    backend.Step(std::chrono::milliseconds(1000 / frameRate));
    device->Update(1.0f / 60);
    page->Deliver();
}

void RealApp::LogIn(const std::string& username, const std::string& password, const std::string& edition) {
    Engine::TextMap answer;
    const Engine::TextMap fields{{"username", username}, {"password", password}};
    network->Send({.method = "POST", .url = backend.Address() + "/" + language + "/login/password",
                   .headers = {{"Content-Type", "application/x-www-form-urlencoded"}}, .body = Engine::ToQuery(fields)},
                  [&](const HttpReply& reply) {
                      const Json result = Json::parse(reply.body);
                      for (const auto& [name, value] : result.items())
                          answer[name] = value.is_string() ? value.get<std::string>() : ToText(value);
                  });
    Until([&] { return answer.Find("code"); }, 60);
    answer["product_name"] = edition;
    page->Send("oauth2/code", answer);
    Step();
}

}  // namespace Kelmo
