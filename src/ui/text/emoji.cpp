/*
 * Finds emoji in text and turns one into a sprite by its position in two parallel lists, the fixed
 * emoji and the sprite names from the asset.
 */
#include "ui/text/emoji.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(EmojiAssetData, extends<Asset>(), json<&T::emojiSprites>())
DESCRIBE(EmojiText, property<&T::assetData>())

bool EmojiAssetData::IsEmoji(std::string_view text) {
    return std::ranges::any_of(emojis, [text](std::string_view emoji) { return text.find(emoji) != text.npos; });
}

std::string_view EmojiAssetData::EmojiAtStart(std::string_view text) {
    const auto found = std::ranges::find_if(emojis, [text](std::string_view emoji) { return text.starts_with(emoji); });
    // The view points into the static table and not into the text, so it outlives the argument.
    return found == std::end(emojis) ? std::string_view() : *found;
}

std::string EmojiAssetData::GetSprite(std::string_view unicode) const {
    // An unknown emoji gets the index one past the end, 6 of 6, and fails the bound below.
    const std::size_t index = std::ranges::find(emojis, unicode) - std::begin(emojis);
    return emojiSprites.size() == std::size(emojis) && index < emojiSprites.size() ? emojiSprites[index] : "";
}

void EmojiText::SetSprite(std::string_view unicode) {
    const std::string name = assetData->GetSprite(unicode);
    if (name.empty()) logger->Warning("Sprite not found for unicode={0}", unicode);
    // Without a name the picture is emptied, so the previous emoji does not stay on.
    img->sprite = name.empty() ? nullptr : node->stage.Shared<Sprites>().Get(name);
}

}  // namespace Kelmo
