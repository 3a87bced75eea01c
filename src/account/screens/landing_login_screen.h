// Greets whoever opens the app on a device that knows nobody, and leads to the login, or to playing without an account.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class LandingLoginScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "LandingLoginScreen";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Route> LandingLoginRouteClearStack();
};

class LandingLoginScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<LandingLoginScreenModel>&);
    bool IsBackDisabled() const override { return true; }

private:
    Ref<Babel> babel;
    Ref<TheButton> login, guest;
};

}  // namespace Kelmo
