// What the palette and the buttons of a colouring page say.
#pragma once

#include <string_view>

namespace Kelmo::App::Mission::ColoringSignals {

inline constexpr std::string_view cmd_ColorSelect = "cmd://coloring-picture-question/color-select";  // a ColorButton
inline constexpr std::string_view cmd_BrushTool = "cmd://coloring-picture-question/brush-tool";
inline constexpr std::string_view cmd_EraserTool = "cmd://coloring-picture-question/eraser-tool";
inline constexpr std::string_view cmd_BucketTool = "cmd://coloring-picture-question/bucket-tool";
inline constexpr std::string_view cmd_OpenToolMenu = "cmd://coloring-picture-question/open-tool-menu";
inline constexpr std::string_view cmd_ClickedToolOverlay = "cmd://coloring-picture-question/clicked-tool-overlay";
inline constexpr std::string_view cmd_ClearCanvas = "cmd://coloring-picture-question/clear-canvas";
inline constexpr std::string_view cmd_ShowHideHint = "cmd://coloring-picture-question/show-hide-hint";
inline constexpr std::string_view cmd_Next = "cmd://coloring-picture-question/next";

}  // namespace Kelmo::App::Mission::ColoringSignals
