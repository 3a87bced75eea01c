// The emoji that the app supports. Texts show them by themselves; these are for words that stand alone.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/scene/assets.h"

namespace Kelmo {

class EmojiAssetData : public Asset {
    DESCRIBED
public:
    static constexpr std::string_view emojis[] = {"😃", "🐵", "👍", "🏆", "💙", "🌟"};

    static bool IsEmoji(std::string_view text);  // or contains one
    static std::string_view EmojiAtStart(std::string_view text);

    std::string GetSprite(std::string_view unicode) const;  // its name; empty when there is none

private:
    std::vector<std::string> emojiSprites;  // in the order of `emojis`; a list of another length counts for nothing
};

// Shows one emoji in the picture on its node.
class EmojiText : public BehaviourV2 {
    DESCRIBED
public:
    void SetSprite(std::string_view unicode);

private:
    void AfterAwake() override { img = node->Get<Picture>(); }

    Ref<EmojiAssetData> assetData;
    Ref<Picture> img;
};

}  // namespace Kelmo
