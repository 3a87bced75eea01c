#include "home/inbox/message_asset_set.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Inbox {

DESCRIBE(MessageAsset, json<&T::name, &T::unread, &T::read, &T::unread_text, &T::read_text>())
DESCRIBE(MessageAssetSet, extends<Asset>(), json<&T::messages>())

Ref<MessageAsset> MessageAssetSet::NameToAsset(std::string_view name) const {
    const auto found = std::ranges::find(messages, name, [](const Ref<MessageAsset>& one) { return one->name; });
    return found != messages.end() ? *found : nullptr;
}

}  // namespace Kelmo::App::Inbox
