#include "testing/typing.h"
#include "engine/objects/unicode.h"
#include "ui/keyboard/keyboard_key.h"

#include <algorithm>

namespace Kelmo {

static bool TypeOnLayout(StageTester& app, const std::string& character) {
    const std::vector<Ref<KeyboardKey>> keys = app.Find("keyboard.keys")->GetAllBelow<KeyboardKey>();
    for (const Ref<KeyboardKey>& key : keys)
        if (key->Model().source == character) return app.Tap(*key->node), true;
    for (const Ref<KeyboardKey>& key : keys) {
        if (!std::ranges::count(key->Model().longPressKeys, character, &KeyboardLongPressKeyModel::key)) continue;
        app.Press("keyboard.rows." + key->node->name);
        app.Step(35);
        app.Slide("keyboard.popout." + character);
        app.Release();
        return true;
    }
    return false;
}

static bool TapIfThere(StageTester& app, KeyboardKeyType type) {
    for (const Ref<KeyboardKey>& key : app.Find("keyboard.keys")->GetAllBelow<KeyboardKey>())
        if (key->Model().keyboardKeyType == type) return app.Tap(*key->node), true;
    return false;
}

static bool TypeWithShift(StageTester& app, const std::string& character) {
    if (ToLower(character) != character) TapIfThere(app, KeyboardKeyType::ShiftKey);
    return TypeOnLayout(app, character);
}

void TypeOnKeyboard(StageTester& app, std::string_view text) {
    app.Until([&] { return app.Sees("keyboard.keys") && app.Find("keyboard.keys")->position.y == 0; }, 200);
    for (const char32_t code : CharactersOf(text)) {
        std::string character;
        Append(character, code);
        if (TypeWithShift(app, character)) continue;
        if (!TapIfThere(app, KeyboardKeyType::LayoutSwitchKey) || !TypeWithShift(app, character))
            throw std::runtime_error("the keyboard has no " + character);
    }
}

}  // namespace Kelmo
