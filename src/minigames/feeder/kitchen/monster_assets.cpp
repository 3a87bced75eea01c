/*
 * Turns a number into a full set of sprites: it picks a folder from the list and fetches each part
 * there by a fixed name.
 */
#include "minigames/feeder/kitchen/monster_assets.h"

#include "engine/objects/describe.h"
#include "engine/objects/format.h"

namespace Kelmo {

DESCRIBE(MonsterAssetsList, json<&T::monsterAssets>())

MonsterAssets MonsterAssetsList::At(int index, Sprites& sprites) const {
    const auto sprite = [&](const char* part) {
        // With 4 folders, index 5 gives folder 1. The list may not be empty, as there is no
        // remainder by 0.
        return sprites.Get(FormatText("monster-feeder/{0}/{1}", monsterAssets[index % Count()], part));
    };
    return {.body = sprite("body"),
            .eyeOpen = sprite("eye-open"),
            .eyeClosed = sprite("eye-closed"),
            .mouthIdle = sprite("mouth-idle"),
            .mouthEating = sprite("mouth-eating"),
            .mouthHover = sprite("mouth-hover"),
            .mouthDisgusted = sprite("mouth-disgusted"),
            .mouthHappy = sprite("mouth-happy"),
            .mouthNeglected = sprite("mouth-neglected"),
            .mouthFull = sprite("mouth-full")};
}

}  // namespace Kelmo
