#include "ui/skins/segmentation.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

#include <algorithm>

namespace Kelmo {

const ColorSegment* Find(std::span<const ColorSegment> segments, SegmentsEnum wanted) {
    const auto found = std::ranges::find(segments, wanted, &ColorSegment::segment);
    return found == segments.end() ? nullptr : &*found;
}

void ISegmentationProvider::ApplySegmentToBevelSkinner(BevelSkinner& skinner,
                                                       std::span<const ColorSegment> segments) const {
    for (const ColorSegment& one : segments)
        if (one.segment == GetCurrentSegmentation()) skinner.ApplyModel(one.skin);
}

// ---- in templates ----

static void AddForEach(std::string text, Node& scope, std::vector<ColorSegment>& target) {
    static constexpr std::pair<SegmentsEnum, std::string_view> names[] = {
        {SegmentsEnum::default_, "jr"}, {SegmentsEnum::junior, "jr"},     {SegmentsEnum::medior, "md"},
        {SegmentsEnum::senior, "sr"},   {SegmentsEnum::not_loaded, "jr"},
    };
    const std::size_t star = text.find('*');
    for (const auto& [segment, name] : names) {
        Skin skin;
        Read(Setting{std::string(text).replace(star, 1, name), scope}, skin);
        target.push_back({segment, skin.model, skin.color});
    }
}

void Read(const Setting& setting, std::vector<ColorSegment>& target) {
    target.clear();
    for (std::string_view rest = setting.text; !rest.empty();) {
        const std::string_view item = NextItem(rest);
        if (item.find('*') != item.npos) {
            AddForEach(std::string(item), setting.scope, target);
            continue;
        }
        const std::size_t colon = item.find(':');
        if (colon == item.npos) throw std::invalid_argument(std::string(item) + " is not a segment:skin:colour");
        ColorSegment one;
        Skin skin;
        Read(Setting{item.substr(0, colon), setting.scope}, one.segment);
        Read(Setting{item.substr(colon + 1), setting.scope}, skin);
        target.push_back({one.segment, skin.model, skin.color});
    }
}

}  // namespace Kelmo
