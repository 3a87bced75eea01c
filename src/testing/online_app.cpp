#include "testing/online_app.h"
#include "app/bootstrap/data_manager_module.h"
#include "app/bootstrap/i18n_module.h"
#include "core/config/kelmo_configuration.h"
#include "engine/device/desktop.h"
#include "engine/files/files.h"
#include "net/metrics/metric_manager_impl.h"
#include "net/storage/database_manager.h"

#include <gtest/gtest.h>

namespace Kelmo {
DESCRIBE(HudView, constructor<T, Ref<SpinnerModel>>())

HudView::HudView(const Ref<SpinnerModel>& spinner) {
    spinner->StartSpinner.Add(*this, [this] { isSpinning = true; });
    spinner->StopSpinner.Add(*this, [this](int) {
        isSpinning = false;
        Done();
    });
}

OnlineApp::OnlineApp(std::unique_ptr<Outside> outside) : OnlineApp(*outside) { own = std::move(outside); }

OnlineApp::OnlineApp(Outside& outside) : backend(outside.backend) {
    const std::string address = backend.Address() + "/nl";
    const Json servers = {{"URL_LOGIN", address}, {"URL_API", address}, {"URL_WSS", "ws" + address.substr(4)}};
    WriteFile(outside.folder.path + "/LocaleConfigurationOverride.json", ToText(servers));
    const auto resources = Make<Resources>();
    resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    resources->AddFolder(outside.folder.path);
    graph.Provide(resources);
    graph.Provide(Make<Preferences>(outside.folder.path + "/preferences"));
    const Ref<Device> device =
        MakeDesktop({.dataFolder = outside.folder.path, .needsNoNetwork = true, .opensLinks = false});
    graph.Provide(device);
    const Ref<KelmoConfiguration> configuration = graph.Get<KelmoConfiguration>();
    graph.Provide<IConfiguration>(configuration);
    graph.Provide<IMetricManager>(Make<IMetricManager_Impl>(configuration->DeviceId_b64(), *device));
    hud = graph.Get<HudView>();
    graph.Provide<IScreenHUD_UI>(hud);
    graph.RegisterModules<DatabaseManager>();
    stage.Root().Add<i18nModule>();
    stage.Root().Add<NetworkModule>();
    stage.Root().Add<DataManagerModule>();
    data = graph.Get<IDataManager>();
}

void OnlineApp::LogIn(const std::string& username, const std::string& password) {
    bool hasEnded = false;
    const auto end = [&](const Json&) { hasEnded = true; };
    graph.Get<IAuthService>()->LoginWithUsernameAndPassword(username, password, end, [&](int, const Json& reply) {
        throw std::runtime_error(ToText(reply));
    });
    Until([&] { return hasEnded; }, 100);
}

}  // namespace Kelmo
