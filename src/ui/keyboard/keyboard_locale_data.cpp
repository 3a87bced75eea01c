/*
 * Describes the JSON form of the keyboard layouts and picks the layout to be shown. A key is read
 * either from a full object or from a short text. Once a language is loaded, its missing special
 * and numeric rows come from the shared asset, so that GetCurrentLayout can choose by screen and
 * mode alone.
 */
#include "ui/keyboard/keyboard_locale_data.h"
#include "core/signals/keyboard_signals.h"

#include <sstream>

namespace Kelmo {

DESCRIBE(KeyData,
    json<&T::KeyType, &T::Symbol, &T::LongPressSymbols, &T::KeyIcon, &T::PreferredKeyWidth, &T::UseSecondarySkin>())
DESCRIBE(KeyboardLocaleRow, json<&T::Keys, &T::KeyHeight, &T::LeftMargin, &T::RightMargin>())
DESCRIBE(KeyboardLocaleData,
    json<&T::Locale, &T::KeySkinPrimary, &T::KeySkinSecondary, &T::KeySkinCheckKey, &T::PopoutVerticalOffset>(),
    json<&T::KeyRowsPortrait, &T::KeyRowsLandscape, &T::KeyRowsLow>(),
    json<&T::KeyRowsSpecialPortrait, &T::KeyRowsSpecialLandscape>(),
    json<&T::KeyRowsNumericPortrait, &T::KeyRowsNumericLandscape>())

std::string_view KeyData::GetKeyBusSignal() const {
    switch (KeyType) {
        case KeyboardKeyType::ShiftKey: return KeyboardSignals::cmd_Shift;
        case KeyboardKeyType::BackspaceKey: return {};
        case KeyboardKeyType::LayoutSwitchKey: return KeyboardSignals::cmd_Toggle;
        case KeyboardKeyType::CheckKey: return KeyboardSignals::cmd_Submit;
        default: return KeyboardSignals::cmd_CharacterKey;
    }
}

// The text "e ë é" gives Symbol "e" and the long presses "ë" and "é". Such a key keeps the default
// type, CharacterKey.
void Read(const JsonValue& value, Ref<KeyData>& key) {
    key = Make<KeyData>();
    if (!value.json.is_string()) return Read(value, *key);
    std::istringstream symbols(value.json.get<std::string>());
    symbols >> key->Symbol;
    for (std::string symbol; symbols >> symbol;) key->LongPressSymbols.push_back(symbol);
}

void KeyboardLocaleData::OnLoaded(Assets& assets) {
    using Data = KeyboardLocaleData;
    for (const auto layout : {&Data::KeyRowsSpecialPortrait, &Data::KeyRowsSpecialLandscape,
                              &Data::KeyRowsNumericPortrait, &Data::KeyRowsNumericLandscape})
        if ((this->*layout).empty()) this->*layout = (*assets.Get<Data>("keyboard_shared")).*layout;
}

const KeyboardLayout& KeyboardLocaleData::GetCurrentLayout(bool isTablet, bool isSpecial, bool isNumeric,
                                                           bool isLow) const {
    // Numeric goes before special, and isLow counts for letters only: without low rows, a phone on
    // its side gets the portrait ones.
    if (isNumeric) return isTablet ? KeyRowsNumericLandscape : KeyRowsNumericPortrait;
    if (isSpecial) return isTablet ? KeyRowsSpecialLandscape : KeyRowsSpecialPortrait;
    if (isTablet) return KeyRowsLandscape;
    return isLow && !KeyRowsLow.empty() ? KeyRowsLow : KeyRowsPortrait;
}

}  // namespace Kelmo
