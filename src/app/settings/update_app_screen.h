// Sends the user to the store for a newer build. From one that the server no longer serves there is no other way.
#pragma once

#include "core/i18n/babel.h"
#include "engine/device/device.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class AppUpdateModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "AppUpdate";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    std::string ToString() const { return FormatText("[AppUpdateModel] need_force_update: {0}", need_force_update); }

    std::string store_url;
    bool need_force_update = false;
};

class UpdateAppScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<AppUpdateModel>&);
    bool IsBackDisabled() const override { return model && model->need_force_update; }

private:
    void OpenStore(const std::string& url) { device->OpenUrl(url); }

    Ref<Babel> babel;
    Ref<Device> device;
    Ref<TheButton> updateButton, skipButton;
    Ref<AppUpdateModel> model;
};

}  // namespace Kelmo
