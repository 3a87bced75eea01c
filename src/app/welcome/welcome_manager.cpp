#include "app/welcome/welcome_manager.h"

namespace Kelmo {

DESCRIBE(WelcomeManager,
    singleton(),
    constructor<T, Ref<Bus>, Named<Ref<IApiService>, "SafestBasicAuth">, Ref<IModelizer>, Ref<KelmoURLConfiguration>>(),
    on<&T::WhenLocaleChanged>("model://current/locale"))

WelcomeManager::WelcomeManager(Ref<Bus> bus, Named<Ref<IApiService>, "SafestBasicAuth"> apiService,
                               Ref<IModelizer> modelizer, Ref<KelmoURLConfiguration> urlConfiguration)
    : bus(std::move(bus)), apiService(apiService), modelizer(std::move(modelizer)),
      urlConfiguration(std::move(urlConfiguration)) {
    this->bus->Register(*this);
}

void WelcomeManager::GetContent() {
    const auto welcome = [self = Weak<WelcomeManager>(*this)](Json& reply) {
        if (!self.Get()) return;
        self.Get()->model = self.Get()->modelizer->Modelize<WelcomeModel>(reply);
        self.Get()->bus->Publish(WelcomeModel::model_current, self.Get()->model);
    };
    apiService->GET(urlConfiguration->init, welcome, nullptr);
}

}  // namespace Kelmo
