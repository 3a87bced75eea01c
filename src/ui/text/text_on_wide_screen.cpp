/*
 * Keeps the style and colour that the text was created with, and FitNode writes either the wide
 * values or the kept ones, so that leaving the wide layout brings them back.
 */
#include "ui/text/text_on_wide_screen.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TextOnWideScreen, property<&T::size, &T::lineSpacing, &T::fromHeight, &T::isLeft, &T::color>())

void TextOnWideScreen::OnCreated() {
    const Text& text = *node->Get<Text>();
    otherwise = text.style;
    otherColor = text.color;
}

void TextOnWideScreen::FitNode(Axis) {
    const bool isWide = WideScreen::Is(*node) && node->stage.screen.CanvasSize().y >= fromHeight;
    Text& text = *node->Get<Text>();
    TextStyle& style = text.style;
    // An alpha, size or line spacing of 0 leaves that property alone.
    if (color.a > 0) text.color = isWide ? color : otherColor;
    if (size > 0) style.size = isWide ? size : otherwise.size;
    if (lineSpacing > 0) style.lineSpacing = isWide ? lineSpacing : otherwise.lineSpacing;
    style.alignment = isWide && isLeft ? TextAlignment::Left : otherwise.alignment;
}

}  // namespace Kelmo
