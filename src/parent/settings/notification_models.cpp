#include "parent/settings/notification_models.h"

namespace Kelmo {

DESCRIBE(NotificationSetting, json<&T::channel, &T::allowed, &T::name>())
DESCRIBE(ChildNotificationSettings, json<&T::name, &T::user_id, &T::notifications>())
DESCRIBE(OwnNotificationSettings, extends<ChildNotificationSettings>(), json<&T::hide_warning, &T::self>())
DESCRIBE(ParentNotificationSettingsModel,
    extends<OwnNotificationSettings>(), singleton(), json<&T::children>(), tells<&T::ProvideSpec>())
DESCRIBE(StudentNotificationSettingsModel, extends<OwnNotificationSettings>(), singleton(), tells<&T::ProvideSpec>())

void OwnNotificationSettings::Post(IDataManager& dataManager, const NotificationSwitchParameter& change,
                                   const std::function<void()>& takeBack) {
    if (!self) return takeBack();
    const auto request = Make<POSTRequest>(self);
    request->postParameters = {
        {"user_id", change.UserId}, {"channel", change.ChannelName}, {"enable", change.ToggleState}};
    request->onSuccess = Guarded(*this, [this](const Json& reply) { Fill(*this, reply); });
    request->onError = [takeBack](int, const Json&) { takeBack(); };
    request->onAbort = takeBack;
    dataManager.POST(request);
}

}  // namespace Kelmo
