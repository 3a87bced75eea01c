// Asks the server for its welcome, again in each language, and publishes it.
#pragma once

#include "app/welcome/welcome_model.h"
#include "core/bus.h"
#include "core/config/url_configuration.h"
#include "core/i18n/locale.h"
#include "core/modelizer.h"
#include "net/api/api_service.h"

namespace Kelmo {

class WelcomeManager : public Object {
    DESCRIBED
public:
    // The welcome is for everybody, so that it is asked for in the name of the app: nobody may be logged in yet.
    WelcomeManager(Ref<Bus>, Named<Ref<IApiService>, "SafestBasicAuth">, Ref<IModelizer>, Ref<KelmoURLConfiguration>);

    std::string supportEmail() const { return model ? model->support_email : ""; }
    void GetContent();

private:
    void WhenLocaleChanged(const KelmoLocale&) { GetContent(); }

    const Ref<Bus> bus;
    const Ref<IApiService> apiService;
    const Ref<IModelizer> modelizer;
    const Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<WelcomeModel> model;
};

}  // namespace Kelmo
