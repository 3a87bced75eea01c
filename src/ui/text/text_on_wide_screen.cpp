#include "ui/text/text_on_wide_screen.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TextOnWideScreen, property<&T::size, &T::isLeft>())

void TextOnWideScreen::FitNode(Axis) {
    const bool isWide = WideScreen::Is(*node);
    TextStyle& style = node->Get<Text>()->style;
    style.size = isWide && size > 0 ? size : otherwise.size;
    style.alignment = isWide && isLeft ? TextAlignment::Left : otherwise.alignment;
}

}  // namespace Kelmo
