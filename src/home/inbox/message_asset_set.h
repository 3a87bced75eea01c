// How each type of message looks: the asset "message_assets".
#pragma once

#include "engine/scene/assets.h"
#include "ui/images/image_set.h"

namespace Kelmo::App::Inbox {

class MessageAsset : public Object {
    DESCRIBED
public:
    std::string name;  // the type
    std::string unread, read;            // keys of its icon
    std::string unread_text, read_text;  // names of the colour of its subject
};

class MessageAssetSet : public Asset {
    DESCRIBED
public:
    Ref<MessageAsset> NameToAsset(std::string_view name) const;  // null when there is none

private:
    std::vector<Ref<MessageAsset>> messages;
};

}  // namespace Kelmo::App::Inbox
