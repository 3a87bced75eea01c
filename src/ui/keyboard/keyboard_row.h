// One row of the keyboard, which makes its keys from a layout.
#pragma once

#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "ui/keyboard/keyboard_key.h"

namespace Kelmo {

class Keyboard;

struct KeySkins {
    Ref<SkinModel> primary, secondary, checkKey;
};

class KeyboardRow : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyKeyboardRowModel(const KeyboardLocaleRow&, const KeySkins&, Keyboard&);

private:
    KeyboardKeyModel ModelOf(const KeyData&, const KeySkins&) const;

    Ref<Babel> babel;
    Ref<ListBuilder> keyBuilder;
};

}  // namespace Kelmo
