// What the monsters look like.
#pragma once

#include "core/engine.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/assets.h"

namespace Kelmo {

struct MonsterAssets {
    Ref<Sprite> body;  // lies on its side, head to the left: a line is painted along the width of its picture
    Ref<Sprite> eyeOpen, eyeClosed;
    Ref<Sprite> mouthIdle, mouthEating, mouthHover, mouthDisgusted, mouthHappy, mouthNeglected, mouthFull;
};

class MonsterAssetsList : public Asset {
    DESCRIBED
public:
    int Count() const { return static_cast<int>(monsterAssets.size()); }
    MonsterAssets At(int index, Sprites&) const;  // after the last one comes the first again

private:
    std::vector<std::string> monsterAssets;  // folders of assets/art/monster-feeder
};

struct MonsterModel {
    std::string choice;  // the letter group that it eats; empty for one that only looks on
    MonsterAssets monsterAssets;
};

}  // namespace Kelmo
