// Pictures, sounds and models for testers that use no network, each found by one of its fields.
#pragma once

#include "engine/drawing/sprites.h"
#include "engine/scene/assets.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/button_model.h"

#include <optional>

namespace Kelmo::TDD {

// Its "audioItems" name sounds of the app by their "audio_url".
class AudioModelSet : public Asset {
    DESCRIBED

public:
    AudioModel At(std::size_t index, Stage&) const;
    std::optional<AudioModel> NameToAudioModel(std::string_view name, Stage&) const;

private:
    std::vector<Json> audioItems;
};

class ButtonWithOptionalIconModelSet : public Asset {
    DESCRIBED

public:
    Ref<ButtonWithOptionalIconModel> NameToAudioModel(std::string_view text) const;

private:
    std::vector<Ref<ButtonWithOptionalIconModel>> buttonItems;
};

// An address, and the picture of the app that stands for it.
class ImageItem : public Object {
    DESCRIBED

public:
    std::string image_url, sprite;
};

class ImageItemList : public Asset {
    DESCRIBED

public:
    Ref<Sprite> NameToSprite(std::string_view image_url, Stage&) const;

private:
    std::vector<Ref<ImageItem>> imageItems;
};

class UserAvatarModel : public Object {
    DESCRIBED

public:
    std::string avatar_url, sprite;
};

class UserAvatarModelSet : public Asset {
    DESCRIBED

public:
    Ref<UserAvatarModel> NameToAvatarItem(std::string_view avatar_url) const;

    std::vector<Ref<UserAvatarModel>> avatarItems;
};

// A case that is written into a template or an asset.
struct TestableItem {
    Json data() const;

    std::string title, jsonData;
};

}  // namespace Kelmo::TDD
