#include "app/welcome/welcome_manager.h"
#include "core/signals/locale_signals.h"

namespace Kelmo {

DESCRIBE(WelcomeManager,
    singleton(),
    constructor<T, Ref<Bus>, Named<Ref<IApiService>, "SafestBasicAuth">, Ref<IModelizer>, Ref<KelmoURLConfiguration>>(),
    on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale))

WelcomeManager::WelcomeManager(Ref<Bus> bus, Named<Ref<IApiService>, "SafestBasicAuth"> apiService,
                               Ref<IModelizer> modelizer, Ref<KelmoURLConfiguration> urlConfiguration)
    : bus(std::move(bus)), apiService(apiService), modelizer(std::move(modelizer)),
      urlConfiguration(std::move(urlConfiguration)) {
    this->bus->Register(*this);
}

void WelcomeManager::GetContent() {
    const auto welcome = Guarded(*this, [this](Json& reply) {
        model = modelizer->Modelize<WelcomeModel>(reply);
        bus->Publish(WelcomeModel::model_current, model);
    });
    apiService->GET(urlConfiguration->init, welcome, nullptr);
}

}  // namespace Kelmo
