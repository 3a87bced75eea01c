// What screens and the app's own keyboard tell each other, so that neither has to hold the other.
#pragma once

#include <string_view>

namespace Kelmo::KeyboardSignals {

// To the keyboard.
inline constexpr std::string_view cmd_Create = "cmd://keyboard/CreateKeyboard";  // with the Ref<InputField> to serve
inline constexpr std::string_view cmd_CreateForForm = "cmd://keyboard/CreateKeyboard/NewInputField";  // bool: numeric
inline constexpr std::string_view cmd_Show = "cmd://keyboard/ShowKeyboard";
inline constexpr std::string_view cmd_ShowDelayed = "cmd://keyboard/ShowKeyboardDelayed";
inline constexpr std::string_view cmd_Hide = "cmd://keyboard/HideKeyboard";  // not in the frame of cmd_Create
inline constexpr std::string_view cmd_ForceHide = "cmd://keyboard/ForceHideKeyboard";
inline constexpr std::string_view cmd_SetNumeric = "cmd://keyboard/SetNumeric";  // bool
inline constexpr std::string_view cmd_ClearStringBuilder = "cmd://keyboard/ClearStringBuilder";
inline constexpr std::string_view cmd_SetSubmitState = "cmd://keyboard/SetSubmitState";  // bool: it was right
inline constexpr std::string_view cmd_SetBackSpaceState = "cmd://keyboard/cmd_Keyboard_SetBackSpaceState";  // bool

// From it.
inline constexpr std::string_view cmd_CharacterKey = "cmd://keyboard/CharacterKey";  // the character
inline constexpr std::string_view cmd_Backspace = "cmd://keyboard/Backspace";
inline constexpr std::string_view cmd_Submit = "cmd://keyboard/Submit";
inline constexpr std::string_view cmd_SetTextInInputField = "cmd://keyboard/SetTextInInputField";  // the whole text

// Between its parts.
inline constexpr std::string_view cmd_Toggle = "cmd://keyboard/Toggle";
inline constexpr std::string_view cmd_Shift = "cmd://keyboard/Shift";
inline constexpr std::string_view cmd_SetCapital = "cmd://keyboard/SetCapital";  // bool
inline constexpr std::string_view cmd_CaretPositionChanged = "cmd://keyboard/CaretPositionChanged";
inline constexpr std::string_view cmd_BackspaceState = "cmd://keyboard/SendBackspaceButtonStateTransition";
inline constexpr std::string_view cmd_CreatePopout = "cmd://keyboard/CreatePopout";  // the key that is pressed
inline constexpr std::string_view cmd_ToggleRaycastBlocker = "cmd://keyboard/ToggleRaycastBlocker";  // bool
inline constexpr std::string_view cmd_ReceiveLongPressKey = "cmd://keyboard/ReceiveKeyboardLongPressKey";

// About the keyboard of the system.
inline constexpr std::string_view cmd_ChangeKeyboardHeight = "cmd://keyboard/ChangeKeyboardHeight";  // int: pixels

}  // namespace Kelmo::KeyboardSignals
