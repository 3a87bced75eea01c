// What screens and the app's own keyboard tell each other, so that neither has to hold the other.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
class InputField;
}
namespace Kelmo {
class KeyboardKey;
class KeyboardLongPressKey;
enum class ButtonStates;
}  // namespace Kelmo

namespace Kelmo::KeyboardSignals {

// To the keyboard.
inline constexpr Command<Ref<InputField>> cmd_Create{"cmd://keyboard/CreateKeyboard"};            // to serve
inline constexpr Command<bool> cmd_CreateForForm{"cmd://keyboard/CreateKeyboard/NewInputField"};  // is it numeric?
inline constexpr Command<> cmd_Show{"cmd://keyboard/ShowKeyboard"};
inline constexpr Command<> cmd_ShowDelayed{"cmd://keyboard/ShowKeyboardDelayed"};
inline constexpr Command<> cmd_Hide{"cmd://keyboard/HideKeyboard"};  // not in the frame of cmd_Create
inline constexpr Command<> cmd_ForceHide{"cmd://keyboard/ForceHideKeyboard"};
inline constexpr Command<bool> cmd_SetNumeric{"cmd://keyboard/SetNumeric"};
inline constexpr Command<> cmd_ClearStringBuilder{"cmd://keyboard/ClearStringBuilder"};
inline constexpr Command<bool> cmd_SetSubmitState{"cmd://keyboard/SetSubmitState"};  // was it right?
inline constexpr Command<bool> cmd_SetBackSpaceState{"cmd://keyboard/cmd_Keyboard_SetBackSpaceState"};

// From it.
inline constexpr Command<std::string> cmd_CharacterKey{"cmd://keyboard/CharacterKey"};  // the character
inline constexpr Command<> cmd_Backspace{"cmd://keyboard/Backspace"};
inline constexpr Command<> cmd_Submit{"cmd://keyboard/Submit"};
inline constexpr Command<std::string> cmd_SetTextInInputField{"cmd://keyboard/SetTextInInputField"};  // the whole text

// Between its parts.
inline constexpr Command<> cmd_Toggle{"cmd://keyboard/Toggle"};
inline constexpr Command<> cmd_Shift{"cmd://keyboard/Shift"};
inline constexpr Command<bool> cmd_SetCapital{"cmd://keyboard/SetCapital"};
inline constexpr Command<> cmd_CaretPositionChanged{"cmd://keyboard/CaretPositionChanged"};
inline constexpr Command<ButtonStates> cmd_BackspaceState{"cmd://keyboard/SendBackspaceButtonStateTransition"};
inline constexpr Command<Ref<KeyboardKey>> cmd_CreatePopout{"cmd://keyboard/CreatePopout"};  // the key that is pressed
inline constexpr Command<bool> cmd_ToggleRaycastBlocker{"cmd://keyboard/ToggleRaycastBlocker"};
inline constexpr Command<Ref<KeyboardLongPressKey>> cmd_ReceiveLongPressKey{
    "cmd://keyboard/ReceiveKeyboardLongPressKey"};

// About the keyboard of the system.
inline constexpr Command<int> cmd_ChangeKeyboardHeight{"cmd://keyboard/ChangeKeyboardHeight"};  // pixels

}  // namespace Kelmo::KeyboardSignals
