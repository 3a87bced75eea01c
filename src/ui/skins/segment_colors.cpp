#include "ui/skins/segment_colors.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

template <class T>
static T Choose(SegmentsEnum segment, const T& junior, const T& medior, const T& senior) {
    if (segment == SegmentsEnum::senior) return senior;
    return segment == SegmentsEnum::medior ? medior : junior;
}

const Skin& SegmentColorSet::operator[](SegmentsEnum segment) const {
    const auto own = std::ranges::find(colors, segment, &SegmentColorModel::segment);
    return own != colors.end() ? own->skin : colors.front().skin;
}

Color SegmentedKelmoColor::GetKelmoColor(const ISegmentationProvider& provider, const KelmoColors& colors) const {
    return colors[Choose(provider.GetCurrentSegmentation(), juniorColor, mediorColor, seniorColor)];
}

void Read(const Setting& setting, SegmentedKelmoColor& target) {
    std::string_view rest = setting.text, name;
    for (EKelmoColor* color : {&target.juniorColor, &target.mediorColor, &target.seniorColor}) {
        if (!rest.empty()) name = NextItem(rest);
        Read(Setting{name, setting.scope}, *color);
    }
}

DESCRIBE(GraphicSegmentedKelmoColor,
    inject<&T::segmentationProvider, &T::kelmoColors>(),
    part<&T::segmentedKelmoColor, &SegmentedKelmoColor::juniorColor>("junior"),
    part<&T::segmentedKelmoColor, &SegmentedKelmoColor::mediorColor>("medior"),
    part<&T::segmentedKelmoColor, &SegmentedKelmoColor::seniorColor>("senior"),
    property<&T::graphic>(),
    on<&T::OnImageSetChanged>(SegmentationSignals::cmd_Switch))

void GraphicSegmentedKelmoColor::OnImageSetChanged() {
    if (graphic) graphic->color = segmentedKelmoColor.GetKelmoColor(*segmentationProvider, *kelmoColors);
}

DESCRIBE(ImageSegmentation,
    inject<&T::segmentationManager>(),
    property<&T::targetImage, &T::juniorImage, &T::mediorImage, &T::seniorImage, &T::repeatable>(),
    on<&T::OnImageSetChanged>(SegmentationSignals::cmd_Switch))

void ImageSegmentation::OnImageSetChanged() {
    targetImage->sprite = Choose(segmentationManager->GetCurrentSegmentation(), juniorImage, mediorImage, seniorImage);
    if (repeatable) targetImage->kind = Picture::Kind::Tiled;
}

}  // namespace Kelmo
