// What the palette and the buttons of a colouring page say.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {
class ColorButton;
}

namespace Kelmo::App::Mission::ColoringSignals {

inline constexpr Command<Ref<ColorButton>> cmd_ColorSelect{"cmd://coloring-picture-question/color-select"};
inline constexpr Command<> cmd_BrushTool{"cmd://coloring-picture-question/brush-tool"};
inline constexpr Command<> cmd_EraserTool{"cmd://coloring-picture-question/eraser-tool"};
inline constexpr Command<> cmd_BucketTool{"cmd://coloring-picture-question/bucket-tool"};
inline constexpr Command<> cmd_OpenToolMenu{"cmd://coloring-picture-question/open-tool-menu"};
inline constexpr Command<> cmd_ClickedToolOverlay{"cmd://coloring-picture-question/clicked-tool-overlay"};
inline constexpr Command<> cmd_ClearCanvas{"cmd://coloring-picture-question/clear-canvas"};
inline constexpr Command<> cmd_ShowHideHint{"cmd://coloring-picture-question/show-hide-hint"};
inline constexpr Command<> cmd_Next{"cmd://coloring-picture-question/next"};

}  // namespace Kelmo::App::Mission::ColoringSignals
