// Which keys a language has: keyboard_nl.json and its like. What one of them leaves out is as in keyboard_shared.json.
// Each letter of the language has a key of its own: what only a long press offers, children do not find.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"
#include "engine/scene/assets.h"

namespace Kelmo {

enum class KeyboardLocale { NL, PL, DE };
enum class KeyboardKeyType { Undefined, CharacterKey, SpaceBarKey, ShiftKey, BackspaceKey, LayoutSwitchKey, CheckKey };

class KeyData : public Object {
    DESCRIBED
public:
    std::string GetDisplayLabel() const { return KeyType == KeyboardKeyType::SpaceBarKey ? "Space" : Symbol; }
    std::string_view GetKeyBusSignal() const;  // none for backspace, which acts while it is held

    KeyboardKeyType KeyType = KeyboardKeyType::CharacterKey;
    std::string Symbol;
    std::vector<std::string> LongPressSymbols;
    std::string KeyIcon;
    int PreferredKeyWidth = 0;  // with the gap beside it; 0 is that of a letter
    bool UseSecondarySkin = false;
};

// In a file, a character key may be a text: its symbol, and after it those of a long press, as in "e ë é".
void Read(const JsonValue&, Ref<KeyData>&);

class KeyboardLocaleRow : public Object {
    DESCRIBED
public:
    std::vector<Ref<KeyData>> Keys;
    int KeyHeight = 200;  // with the gap below
    int LeftMargin = 0, RightMargin = 0;
};

using KeyboardLayout = std::vector<Ref<KeyboardLocaleRow>>;

class KeyboardLocaleData : public Asset {
    DESCRIBED
public:
    const KeyboardLayout& GetCurrentLayout(bool isTablet, bool isSpecial, bool isNumeric, bool isLow = false) const;

    KeyboardLocale Locale = KeyboardLocale::NL;
    std::string KeySkinPrimary = "kelmo_*_key";  // the star stands for the child's age segment
    std::string KeySkinSecondary = "kelmo_*_quiet_key";
    std::string KeySkinCheckKey = "kelmo_*_check_key";
    int PopoutVerticalOffset = 320;  // so far below the popout a finger gives up a long press

private:
    void OnLoaded(Assets&) override;

    KeyboardLayout KeyRowsPortrait, KeyRowsLandscape;  // for phones and for tablets
    KeyboardLayout KeyRowsLow;  // for a phone on its side, which has room for longer rows, but not for more of them
    KeyboardLayout KeyRowsSpecialPortrait, KeyRowsSpecialLandscape;
    KeyboardLayout KeyRowsNumericPortrait, KeyRowsNumericLandscape;
};

}  // namespace Kelmo
