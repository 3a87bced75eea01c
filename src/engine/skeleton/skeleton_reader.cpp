/*
 * Turns the texts of a skeleton and its atlas into data whose names have become indices, and
 * throws with a reason at the first thing that does not fit. The atlas comes first, then bones,
 * slots, skins, events and animations, since each may name only what has been read before it.
 * Slots, skins and animations share one numbering of placeholders, so their count is known only at
 * the end.
 */
#include "engine/skeleton/skeleton_data.h"

#include <nlohmann/json.hpp>

#include <sstream>
#include <stdexcept>

namespace Engine {
namespace {

// Not the ordered kind, which copies its members while it grows, and so overflows the stack when they nest deeply.
using Document = nlohmann::json;

// The bytes are those of both texts together, 8,388,608 at most; the parts are counted for each
// list of bones, slots and skins on its own.
constexpr std::size_t mostBytes = 8 << 20, mostParts = 1000;
constexpr double largestNumber = 100'000;
constexpr int largestPicture = 8192;

void Require(bool holds, const std::string& otherwise) {
    if (!holds) throw std::invalid_argument(otherwise);
}

// ---- the atlas ----

using Regions = std::map<std::string, Rect>;

Vec2 ReadPictureSize(std::istream& words) {
    int width = 0, height = 0;
    words >> width >> height;
    // A word that is missing or no number leaves a 0 behind, so this one check refuses it too.
    Require(width > 0 && height > 0 && std::max(width, height) <= largestPicture, "the atlas has an impossible size");
    return {static_cast<float>(width), static_cast<float>(height)};
}

void ReadRegion(std::istream& words, Vec2 size, Regions& regions) {
    std::string name;
    float left = 0, top = 0, width = 0, height = 0;
    words >> name >> left >> top >> width >> height;
    // The state of the stream comes first: it tells whether the name and all four numbers were
    // there.
    Require(words && left >= 0 && top >= 0 && width > 0 && height > 0 && left + width <= size.x &&
                top + height <= size.y,
            "the region " + name + " does not lie in the picture");
    // The atlas counts from the top and the result from the bottom. In a picture 100 high, a
    // region at top 10 with height 20 reaches from 0.7 to 0.9. A later region of the same name
    // replaces the earlier one.
    regions[name] = {Vec2{left, size.y - top - height} / size, Vec2{left + width, size.y - top} / size};
}

Regions ReadAtlas(std::string_view text) {
    Regions regions;
    Vec2 size;
    std::istringstream lines{std::string(text)};
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string kind;
        words >> kind;
        // Must come before the regions, which are measured against it. Lines of other kinds are
        // passed over, so a misspelt region is noticed only when an attachment asks for it.
        if (kind == "size") size = ReadPictureSize(words);
        if (kind == "region") ReadRegion(words, size, regions);
    }
    return regions;
}

// ---- values ----

float NumberIn(const Document& json) {
    const double number = json.get<double>();
    // Checked before the number is narrowed, since a double such as 1e300 does not fit into a
    // float.
    Require(std::abs(number) <= largestNumber, "a number is too large");
    return static_cast<float>(number);
}

template <std::size_t count>
std::array<float, count> NumbersIn(const Document& json) {
    std::array<float, count> numbers;
    // Too few numbers make the access throw; further ones are ignored.
    for (std::size_t i = 0; i < count; ++i) numbers[i] = NumberIn(json.at(i));
    return numbers;
}

Vec2 PairIn(const Document& json, const char* x, const char* y) { return {NumberIn(json.at(x)), NumberIn(json.at(y))}; }

// Empty when it is absent.
const Document& MemberOf(const Document& json, const char* key) {
    // Lives as long as the program, so the reference stays valid. Going through a null document
    // yields nothing, which lets callers loop over an absent member without asking.
    static const Document none;
    return json.contains(key) ? json[key] : none;
}

const Document& PartsOf(const Document& json, const std::string& key) {
    // The checked access throws when the key is absent; the plain ones after it rely on its
    // presence.
    Require(json.at(key).is_array() && json[key].size() <= mostParts, "the " + key + " are no list, or too many");
    return json[key];
}

template <class Part>
std::size_t IndexOf(const std::vector<Part>& parts, const std::string& name, const std::string& kind) {
    // The first of several parts with the same name is the one that is found.
    const auto found = std::ranges::find(parts, name, &Part::name);
    Require(found != parts.end(), "there is no " + kind + " " + name);
    return found - parts.begin();
}

// Calls with the time of each key, and the key.
template <class Call>
void ForEachKey(const Document& keys, Call call) {
    float last = 0;
    for (const Document& key : keys) {
        const float time = NumberIn(key.at(0));
        // Compares with the time before and stores the new one in a single step. Starting from 0
        // rules out negative times; equal times are allowed, so 0.1, 0.3, 0.3 passes and 0.3, 0.1
        // does not.
        Require(time >= std::exchange(last, time), "keys are out of order");
        call(time, key);
    }
}

template <std::size_t count>
Timeline<count> TimelineIn(const Document& keys) {
    Timeline<count> timeline;
    ForEachKey(keys, [&](float time, const Document& key) {
        timeline.keys.push_back({time, NumbersIn<count>(key.at(1)), std::nullopt});
        // A key is a list of its time, its values and, if it has a third entry, the four handles
        // of the curve that leads to it.
        if (key.size() > 2) timeline.keys.back().curve = NumbersIn<4>(key[2]);
    });
    return timeline;
}

// ---- the skeleton ----

class SkeletonReader {
public:
    explicit SkeletonReader(std::string_view atlas) : regions(ReadAtlas(atlas)) {}

    SkeletonData Read(const Document& json) && {
        Require(json.at("format") == 1, "its format is unknown");
        const auto [left, bottom, width, height] = NumbersIn<4>(json.at("bounds"));
        // The file gives a corner and a size: -50, 0, 100, 200 becomes the corners (-50, 0) and
        // (50, 200).
        data.bounds = {{left, bottom}, {left + width, bottom + height}};
        for (const Document& bone : PartsOf(json, "bones")) AddBone(bone);
        for (const Document& slot : PartsOf(json, "slots")) AddSlot(slot);
        for (const Document& skin : PartsOf(json, "skins")) AddSkin(skin);
        Require(!data.bones.empty() && !data.skins.empty(), "it has no bones, or no skin");
        for (const auto& [name, event] : MemberOf(json, "events").items()) AddEvent(name, event);
        for (const auto& [name, animation] : MemberOf(json, "animations").items())
            data.animations[name] = AnimationIn(animation);
        data.placeholders = placeholders.size();
        // Gives the data away, which is why reading needs a reader that is about to go and can be
        // done once.
        return std::move(data);
    }

private:
    // Only earlier bones can be parents, which rules out cycles.
    void AddBone(const Document& json) {
        SkeletonData::Bone bone{json.at("name"), std::nullopt, PairIn(json, "x", "y")};
        if (json.contains("parent")) bone.parent = IndexOf(data.bones, json["parent"], "earlier bone");
        // Added only after the search for its parent, so that a bone cannot name itself.
        data.bones.push_back(std::move(bone));
    }

    void AddSlot(const Document& json) {
        // The number of slots so far is the index this one is about to get, and its placeholder is
        // filed under that.
        data.slots.push_back({json.at("name"), IndexOf(data.bones, json.at("bone"), "bone"),
                              PlaceholderOf(data.slots.size(), MemberOf(json, "attachment"))});
    }

    void AddSkin(const Document& json) {
        SkeletonData::Skin skin{json.at("name"), {}};
        for (const auto& [slotName, attachments] : json.at("attachments").items()) {
            const std::size_t slot = IndexOf(data.slots, slotName, "slot");
            for (const auto& [name, attachment] : attachments.items())
                skin.attachments[*PlaceholderOf(slot, name)] = AttachmentIn(attachment);
        }
        data.skins.push_back(std::move(skin));
    }

    void AddEvent(const std::string& name, const Document& json) {
        constexpr std::size_t longest = 200;  // each key has a copy
        const SkeletonEvent& event = events[name] = {name, json.value("audio", "")};
        Require(event.audioPath.size() <= longest, "the sound of " + name + " has too long a name");
    }

    Placeholder PlaceholderOf(std::size_t slot, const Document& name) {
        if (name.is_null()) return std::nullopt;
        // The size is taken before the insertion, so a new pair gets the next free number and a
        // known one keeps its own: for one slot, "open", "shut", "open" give 0, 1, 0.
        return placeholders.try_emplace({slot, name.get<std::string>()}, placeholders.size()).first->second;
    }

    SkeletonData::Attachment AttachmentIn(const Document& json) const {
        const std::string region = json.at("region");
        Require(regions.contains(region), "the atlas has no region " + region);
        // The file gives the middle and the full size: x 10 with width 4 reaches from 8 to 12.
        const Vec2 middle = PairIn(json, "x", "y"), half = PairIn(json, "width", "height") * 0.5f;
        return {region, {middle - half, middle + half}, regions.at(region)};
    }

    SkeletonAnimation AnimationIn(const Document& json) {
        SkeletonAnimation animation{.seconds = NumberIn(json.at("length"))};
        Require(animation.seconds >= 0, "an animation has a negative length");
        for (const auto& [name, lines] : MemberOf(json, "bones").items())
            animation.bones.push_back({IndexOf(data.bones, name, "bone"), TimelineIn<1>(MemberOf(lines, "rotate")),
                                       TimelineIn<2>(MemberOf(lines, "translate")),
                                       TimelineIn<2>(MemberOf(lines, "scale"))});
        for (const auto& [name, lines] : MemberOf(json, "slots").items())
            animation.slots.push_back(SlotTimelinesIn(lines, IndexOf(data.slots, name, "slot")));
        ForEachKey(MemberOf(json, "events"), [&](float time, const Document& key) {
            const std::string name = key.at(1);
            Require(events.contains(name), "there is no event " + name);
            // The check before it keeps this access from adding an empty event under an unknown
            // name.
            animation.events.emplace_back(time, events[name]);
        });
        return animation;
    }

    SkeletonAnimation::SlotTimelines SlotTimelinesIn(const Document& json, std::size_t slot) {
        SkeletonAnimation::SlotTimelines lines{.slot = slot, .color = TimelineIn<4>(MemberOf(json, "colour"))};
        ForEachKey(MemberOf(json, "attachment"), [&](float time, const Document& key) {
            // A null in place of a name gives an empty placeholder, with which the slot shows
            // nothing from that time on.
            lines.attachment.emplace_back(time, PlaceholderOf(slot, key.at(1)));
        });
        return lines;
    }

    const Regions regions;
    std::map<std::pair<std::size_t, std::string>, std::size_t> placeholders;  // by slot and name
    std::map<std::string, SkeletonEvent> events;
    SkeletonData data;
};

}  // namespace

// The try spans the whole function, so whatever the JSON library throws while values are read also
// leaves as std::invalid_argument; the reasons from Require pass through unchanged.
SkeletonData ReadSkeleton(std::string_view json, std::string_view atlas) try {
    Require(json.size() + atlas.size() <= mostBytes, "its files are too large");
    // Without exceptions, a text that cannot be parsed gives a discarded document, which is no
    // object and fails the next check.
    const Document document = Document::parse(json, nullptr, false);
    Require(document.is_object(), "it is cut short, or no JSON");
    return SkeletonReader(atlas).Read(document);
} catch (const Document::exception& error) {
    const std::string_view text = error.what();
    // The library puts a bracketed label before its words; what follows the first "] " is kept,
    // such as "type must be string, but is number".
    throw std::invalid_argument(std::string(text.substr(text.find("] ") + 2)));  // without the library's number for it
}

}  // namespace Engine
