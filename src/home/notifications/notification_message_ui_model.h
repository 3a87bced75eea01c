// What a toast shows, and how toasts of each type look: notification_styles.json.
#pragma once

#include "ui/images/image_set.h"

namespace Kelmo {

class NotificationMessageUIModel : public Object {
    DESCRIBED
public:
    std::string message;
    Ref<Sprite> sprite;
    std::string audioSignal;  // name of the sound it comes with
};

class NotificationStyle : public Object {
    DESCRIBED
public:
    std::string typeName;
    std::string image;  // key
    std::string audioSignal;
};

class NotificationMessageUIModelSet : public Asset {
    DESCRIBED
public:
    ImagesEnum NameToImage(const std::string& type) const;  // NoImage for types without a style
    std::string NameToAudioSignal(const std::string& type) const;

private:
    const NotificationStyle* Find(const std::string& type) const;

    std::vector<Ref<NotificationStyle>> statuses;
};

}  // namespace Kelmo
