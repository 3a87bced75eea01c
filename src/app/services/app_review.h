// Asks for stars in the app store, when the server thinks that somebody likes to give them.
#pragma once

#include "core/config/configuration.h"
#include "core/config/url_configuration.h"
#include "core/i18n/babel.h"
#include "engine/device/device.h"
#include "net/data/data_manager.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo {

// Tells the server what the user has answered.
class AppReviewManager : public Object {
    DESCRIBED
public:
    static constexpr const char* RESPONSE_RATED = "rated";
    static constexpr const char* RESPONSE_REMIND_LATER = "remind-later";
    static constexpr const char* RESPONSE_WILL_NOT_RATE = "will-not-rate";

    AppReviewManager(Ref<Bus>, Ref<IConfiguration>, Ref<IDataManager>, Ref<KelmoURLConfiguration>, Ref<Device>);

private:
    void RateApp();
    void RemindLater() { Leave(RESPONSE_REMIND_LATER); }
    void WillNotRate() { Leave(RESPONSE_WILL_NOT_RATE); }
    void Leave(const char* response);
    void PostResponse(const char* response);

    const Ref<Bus> bus;
    const Ref<IConfiguration> configuration;
    const Ref<IDataManager> dataManager;
    const Ref<KelmoURLConfiguration> urls;
    const Ref<Device> device;
};

class AppReviewModal : public RouteScreen, public IScreenOverlay, public IScreenAppResume {
    DESCRIBED
public:
    void RememberRating() { hasRated = true; }
    void OnAppResume() override;  // back from the store

private:
    void OnEnabled() override;
    void Show(const char* text, std::vector<Ref<ButtonModel>>);
    Ref<ButtonModel> Button(const char* text, const Command<>& command, const char* skin) const;

    Ref<Babel> babel;
    Ref<AppReviewManager> appReviewManager;  // listens to the buttons
    bool hasRated = false;
};

}  // namespace Kelmo
