/*
 * Finds the picture and the sound for a message type in a list read from JSON; a type that is not
 * listed gives NoImage and an empty sound name.
 */
#include "home/notifications/notification_message_ui_model.h"

namespace Kelmo {

DESCRIBE(NotificationMessageUIModel)
DESCRIBE(NotificationStyle, json<&T::typeName, &T::image, &T::audioSignal>())
DESCRIBE(NotificationMessageUIModelSet, extends<Asset>(), json<&T::statuses>())

const NotificationStyle* NotificationMessageUIModelSet::Find(const std::string& type) const {
    // Names must match exactly, and the first of two equal ones wins. The pointer returned belongs
    // to the entry in statuses.
    const auto found =
        std::ranges::find(statuses, type, [](const Ref<NotificationStyle>& style) { return style->typeName; });
    return found == statuses.end() ? nullptr : found->Get();
}

ImagesEnum NotificationMessageUIModelSet::NameToImage(const std::string& type) const {
    const NotificationStyle* const style = Find(type);
    return style ? FindImage(style->image).value_or(ImagesEnum::NoImage) : ImagesEnum::NoImage;
}

std::string NotificationMessageUIModelSet::NameToAudioSignal(const std::string& type) const {
    const NotificationStyle* const style = Find(type);
    return style ? style->audioSignal : "";
}

}  // namespace Kelmo
