#include "ui/text/text_customizers.h"
#include "engine/drawing/color_table.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TextData,
    property<&T::fontSize, &T::alignment, &T::horizontalOverflow, &T::verticalOverflow>(),
    property<&T::ignoreColor, &T::color, &T::raycast, &T::lineSpacing, &T::bold>(),
    property<&T::resizeTextForBestFit, &T::resizeTextMinSize, &T::resizeTextMaxSize>())
DESCRIBE(TextCustomizer)
DESCRIBE(ImageCustomizer)

void TextCustomizer::OnStarted() {
    const Ref<TextData> data = node->GetAbove<TextData>();
    const Ref<Text> text = node->Get<Text>();
    if (!data || !text) return;
    TextStyle& style = text->style;
    style.size = static_cast<float>(data->resizeTextForBestFit ? data->resizeTextMaxSize : data->fontSize);
    style.smallestSize = static_cast<float>(data->resizeTextForBestFit ? data->resizeTextMinSize : 0);
    style.bold = data->bold;
    style.alignment = AlignmentOf(data->alignment);
    style.wraps = data->horizontalOverflow == TextData::Horizontal::Wrap;
    style.overflow = data->verticalOverflow == TextData::Vertical::Overflow ? TextOverflow::Show : TextOverflow::Truncate;
    if (!data->ignoreColor) text->color = data->color;
    text->catchesTouches = data->raycast;
    if (data->lineSpacing != 0) style.lineSpacing = data->lineSpacing;
}

void ImageCustomizer::OnStarted() {
    const Ref<TextData> data = node->GetAbove<TextData>();
    const Ref<Picture> image = node->Get<Picture>();
    if (data && image && !data->ignoreColor) image->color = data->color;
}

}  // namespace Kelmo
