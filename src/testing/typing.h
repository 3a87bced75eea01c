// Typing with a finger, on the app's own keyboard.
#pragma once

#include "testing/stage_tester.h"

namespace Kelmo {

// Waits until the keyboard is up, and finds each character as a child would: under shift, on the other layout, or by a
// long press. Throws when it is nowhere.
void TypeOnKeyboard(StageTester&, std::string_view text);

}  // namespace Kelmo
