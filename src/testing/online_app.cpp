#include "testing/online_app.h"
#include "app/config/kelmo_configuration.h"
#include "app/storage/database_manager.h"
#include "app/storage/request_storage_impl.h"
#include "backend/secrets.h"
#include "engine/device/desktop.h"
#include "net/metrics/metric_manager_impl.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct LocalServers : RefTarget, ILocaleConfiguration {
    explicit LocalServers(const LocalBackend& backend) : backend(backend) {}

    std::string URL_LOGIN() const override { return backend.Address() + "/nl"; }
    std::string URL_API() const override { return backend.Address() + "/nl"; }
    std::string URL_WSS() const override { return {}; }
    std::string URL_EXCEPTION() const override { return backend.Address() + "/nl"; }
    std::string NETWORK_CHECK_URL() const override { return backend.Address() + "/nl/check"; }
    std::string CLIENT_ID() const override { return backend.ClientId(); }
    std::string CLIENT_SECRET() const override { return backend.ClientSecret(); }
    bool TimeoutEnabled() const override { return true; }
    std::string CurrentCulture() const override { return "nl-NL"; }
    std::string ComputeHash(const std::string& text) const override { return Backend::AnswerHash(text + CLIENT_SECRET()); }

    const LocalBackend& backend;
};

}  // namespace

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
    const auto resources = Make<Resources>();
    resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    graph.Provide(resources);
    graph.Provide(Make<Preferences>(outside.folder.path + "/preferences"));
    const Ref<Device> device = MakeDesktop({.dataFolder = outside.folder.path, .needsNoNetwork = true});
    graph.Provide(device);
    const Ref<KelmoConfiguration> configuration = graph.Get<KelmoConfiguration>();
    graph.Provide<IConfiguration>(configuration);
    graph.Provide<ILocaleConfiguration>(Make<LocalServers>(backend));
    graph.Provide<IMetricManager>(Make<IMetricManager_Impl>(configuration->DeviceId_b64(), *device));
    hud = graph.Get<HudView>();
    graph.Provide<IScreenHUD_UI>(hud);
    stage.Root().Add<NetworkModule>();
    graph.RegisterModules<DatabaseManager>();
    data = Make<DataManager_Impl>(graph, bus, graph.Get<IModelizer>(), graph.Get<IApiService>("SafestOAuth2"),
                                  graph.Get<IApiService>("SafeOAuth2"), graph.Get<IAuthService>(),
                                  graph.Get<IRoutineManager>(), graph.Get<IMetricManager>(),
                                  graph.Get<IRequestStorage_Impl>());
    graph.Provide<IDataManager>(data);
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
