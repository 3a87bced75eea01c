// What the files of a 2D skeleton hold; docs/skeletons.md describes them. Names have become indices, and all of these
// are in range.
#pragma once

#include "engine/scene/geometry.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Numbers that run from key to key.
template <std::size_t count>
struct Timeline {
    using Value = std::array<float, count>;
    struct Key {
        float time = 0;
        Value value{};
        std::optional<std::array<float, 4>> curve;  // the handles of the Bézier curve that leads to it
    };

    Value At(float time, const Value& beforeFirstKey) const;

    std::vector<Key> keys;  // by time
};

struct SkeletonEvent {
    std::string name;
    std::string audioPath;  // empty unless it is a sound
};

// A slot together with the name of an attachment, which each skin fills in a way of its own.
using Placeholder = std::optional<std::size_t>;

struct SkeletonAnimation {
    struct BoneTimelines {
        std::size_t bone = 0;
        Timeline<1> rotate;
        Timeline<2> translate, scale;
    };
    struct SlotTimelines {
        std::size_t slot = 0;
        std::vector<std::pair<float, Placeholder>> attachment;  // by time
        Timeline<4> color;
    };

    float seconds = 0;
    std::vector<BoneTimelines> bones;
    std::vector<SlotTimelines> slots;
    std::vector<std::pair<float, SkeletonEvent>> events;  // by time
};

struct SkeletonData {
    struct Bone {
        std::string name;
        std::optional<std::size_t> parent;  // comes before it
        Vec2 position;
    };
    struct Slot {
        std::string name;
        std::size_t bone = 0;
        Placeholder attachment;
    };
    struct Attachment {
        std::string region;
        Rect place;  // in the space of the bone
        Rect uv;     // from the lower left corner of the picture
    };
    struct Skin {
        std::string name;
        std::map<std::size_t, Attachment> attachments;  // by placeholder
    };

    std::optional<std::size_t> FindBone(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;
    const SkeletonAnimation* FindAnimation(std::string_view name) const;

    Rect bounds;              // of the setup pose
    std::vector<Bone> bones;  // at least the root
    std::vector<Slot> slots;  // from back to front
    std::vector<Skin> skins;  // at least the default one, which has what the others lack
    std::size_t placeholders = 0;
    std::map<std::string, SkeletonAnimation, std::less<>> animations;
};

// The texts may come from a server. Throws std::invalid_argument, which says what is wrong with them.
SkeletonData ReadSkeleton(std::string_view json, std::string_view atlas);

}  // namespace Engine
