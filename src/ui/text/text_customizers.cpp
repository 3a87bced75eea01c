/*
 * Copies the settings of a TextData further up to the text or picture on a node. This happens in
 * OnStarted only, so nothing here follows a TextData that changes later. TextContentSizeFitter
 * works without a TextData and leaves the measuring to a SizeFitter that it adds.
 */
#include "ui/text/text_customizers.h"
#include "engine/canvas/fitters.h"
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
DESCRIBE(TextContentSizeFitter)

TextAlignment TextAlignmentUtility::ToAlignmentOptions(Alignment alignment) {
    switch (alignment) {
        case Alignment::TopLeft: return TextAlignment::TopLeft;
        case Alignment::Top: return TextAlignment::Top;
        case Alignment::TopRight: return TextAlignment::TopRight;
        case Alignment::Left: return TextAlignment::MidlineLeft;  // beside a picture, what is drawn has to be level
        case Alignment::Centre: return TextAlignment::Centre;
        case Alignment::Right: return TextAlignment::MidlineRight;
        case Alignment::BottomLeft: return TextAlignment::BottomLeft;
        case Alignment::Bottom: return TextAlignment::Bottom;
        case Alignment::BottomRight: return TextAlignment::BottomRight;
    }
    // Reached only by a value without a case above. With no default in the switch, compilers can
    // warn when Alignment gains a member.
    return TextAlignment::Left;
}

void TextCustomizer::OnStarted() {
    const Ref<TextData> data = node->GetAbove<TextData>();
    const Ref<Text> text = node->Get<Text>();
    if (!data || !text) return;
    TextStyle& style = text->style;
    // Best fit begins at the largest size and may shrink to the smallest, which is kept at 1 or
    // more because 0 stands for no best fit. A minimum of 0 and a maximum of 40 give 40 and 1; a
    // plain fontSize of 40 gives 40 and 0.
    style.size = static_cast<float>(data->resizeTextForBestFit ? data->resizeTextMaxSize : data->fontSize);
    style.smallestSize = static_cast<float>(data->resizeTextForBestFit ? std::max(data->resizeTextMinSize, 1) : 0);
    style.bold = data->bold;
    // TextData has no setting for italics, so an italic text becomes upright.
    style.italic = false;
    style.alignment = TextAlignmentUtility::ToAlignmentOptions(data->alignment);
    style.wraps = data->horizontalOverflow == TextData::Horizontal::Wrap;
    style.overflow =
        data->verticalOverflow == TextData::Vertical::Overflow ? TextOverflow::Show : TextOverflow::Truncate;
    if (!data->ignoreColor) text->color = data->color;
    text->catchesTouches = data->raycast;
    if (data->lineSpacing != 0) style.lineSpacing = data->lineSpacing;
}

void ImageCustomizer::OnStarted() {
    const Ref<TextData> data = node->GetAbove<TextData>();
    const Ref<Picture> image = node->Get<Picture>();
    if (data && image && !data->ignoreColor) image->color = data->color;
}

void TextContentSizeFitter::AfterAwake() {
    // The fitter goes on the node of the text, not on this one. That text has to exist by
    // AfterAwake, as the result is used at once.
    SizeFitter& fitter = node->GetBelow<Text>()->node->Add<SizeFitter>();
    fitter.width = fitter.height = SizeFitter::Fit::Preferred;
}

}  // namespace Kelmo
