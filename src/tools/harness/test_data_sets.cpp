#include "tools/harness/test_data_sets.h"

#include "engine/objects/parse_json.h"
#include "engine/sound/audio_clips.h"

namespace Kelmo::TDD {

DESCRIBE(AudioModelSet, json<&T::audioItems>())
DESCRIBE(ButtonWithOptionalIconModelSet, json<&T::buttonItems>())
DESCRIBE(ImageItem, json<&T::image_url, &T::sprite>())
DESCRIBE(ImageItemList, json<&T::imageItems>())
DESCRIBE(UserAvatarModel, json<&T::avatar_url, &T::sprite>())
DESCRIBE(UserAvatarModelSet, json<&T::avatarItems>())

template <class Item>
static Ref<Item> FindItem(const std::vector<Ref<Item>>& items, auto key, std::string_view wanted) {
    const auto found = std::ranges::find_if(items, [&](const Ref<Item>& item) { return (*item).*key == wanted; });
    return found == items.end() ? nullptr : *found;
}

AudioModel AudioModelSet::At(std::size_t index, Stage& stage) const {
    const Json& item = audioItems.at(index);
    const auto name = ValueAt<std::string>(item, "audio_url");
    return {.audio_url = name,
            .clip = stage.Shared<AudioClips>().Find(name),
            .skin_code = ValueAt<std::string>(item, "skin_code")};
}

std::optional<AudioModel> AudioModelSet::NameToAudioModel(std::string_view name, Stage& stage) const {
    for (std::size_t i = 0; i < audioItems.size(); ++i)
        if (ValueAt<std::string>(audioItems[i], "audio_url") == name) return At(i, stage);
    return std::nullopt;
}

Ref<ButtonWithOptionalIconModel> ButtonWithOptionalIconModelSet::NameToAudioModel(std::string_view text) const {
    return FindItem(buttonItems, &ButtonWithOptionalIconModel::text, text);
}

Ref<Sprite> ImageItemList::NameToSprite(std::string_view image_url, Stage& stage) const {
    const Ref<ImageItem> item = FindItem(imageItems, &ImageItem::image_url, image_url);
    return item ? stage.Shared<Sprites>().Get(item->sprite) : nullptr;
}

Ref<UserAvatarModel> UserAvatarModelSet::NameToAvatarItem(std::string_view avatar_url) const {
    return FindItem(avatarItems, &UserAvatarModel::avatar_url, avatar_url);
}

Json TestableItem::data() const { return ParseJson(jsonData); }

}  // namespace Kelmo::TDD
