#pragma once

#include "ui/skins/segmentation.h"

namespace Kelmo {

// The one of a template's colours that is meant for the child; white where there is none.
inline Color ColorOfAge(const ISegmentationProvider& segmentation, std::span<const ColorSegment> colors) {
    const ColorSegment* const own = Find(colors, segmentation.GetCurrentSegmentation());
    return own ? own->Color() : Color{1, 1, 1, 1};
}

}  // namespace Kelmo
