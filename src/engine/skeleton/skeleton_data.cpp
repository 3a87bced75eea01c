/*
 * Looks up the parts of a skeleton by name and works out what a timeline holds at a moment. A
 * timeline finds the keys around that moment and blends them, evenly or along a Bézier curve; the
 * keys must be sorted by time.
 */
#include "engine/skeleton/skeleton_data.h"

namespace Engine {

// The height of the cubic Bézier curve from (0, 0) to (1, 1) where its x is `share`.
static float HeightOfCurve(const std::array<float, 4>& handles, float share) {
    const auto along = [](float first, float second, float s) {
        return 3 * (1 - s) * s * ((1 - s) * first + s * second) + s * s * s;
    };
    const auto [x1, y1, x2, y2] = handles;
    float s = 0.5f;
    // Halves the interval, which works while x grows with s, as it does for handles whose x lies
    // between 0 and 1.
    for (float step = 0.25f; step > 1e-6f; step /= 2) s += along(x1, x2, s) < share ? step : -step;
    return along(y1, y2, s);
}

template <std::size_t count>
auto Timeline<count>::At(float time, const Value& beforeFirstKey) const -> Value {
    // Finds the first key later than the time, so the last of several keys at one moment counts,
    // and the division below never meets a zero. Keys of 10 at 1 s and 20 at 3 s give 15 at 2 s.
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (after == keys.begin()) return beforeFirstKey;
    const Key& before = after[-1];
    if (after == keys.end() || after->value == before.value) return before.value;
    float share = (time - before.time) / (after->time - before.time);
    if (after->curve) share = HeightOfCurve(*after->curve, share);
    Value value = before.value;
    for (std::size_t i = 0; i < count; ++i) value[i] += (after->value[i] - value[i]) * share;
    return value;
}

template struct Timeline<1>;
template struct Timeline<2>;
template struct Timeline<4>;

std::optional<std::size_t> SkeletonData::FindBone(std::string_view name) const {
    const auto found = std::ranges::find(bones, name, &Bone::name);
    return found == bones.end() ? std::nullopt : std::optional<std::size_t>(found - bones.begin());
}

const SkeletonData::Skin* SkeletonData::FindSkin(std::string_view name) const {
    const auto found = std::ranges::find(skins, name, &Skin::name);
    return found == skins.end() ? nullptr : &*found;
}

const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
    const auto found = animations.find(name);
    return found == animations.end() ? nullptr : &found->second;
}

}  // namespace Engine
