/*
 * Turns one row of layout data into live keys. The row first takes its margins and height from the
 * data, then the builder supplies a key for each entry, which gets its model and is handed to the
 * keyboard.
 */
#include "ui/keyboard/keyboard_row.h"
#include "engine/canvas/layout.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/keyboard/keyboard.h"

namespace Kelmo {

DESCRIBE(KeyboardRow, inject<&T::babel>(), property<&T::keyBuilder>())

void KeyboardRow::ApplyKeyboardRowModel(const KeyboardLocaleRow& row, const KeySkins& skins, Keyboard& keyboard) {
    Edges& padding = node->Get<Row>()->padding;
    padding.left = static_cast<float>(row.LeftMargin);
    padding.right = static_cast<float>(row.RightMargin);
    node->minimum.y = node->preferred.y = static_cast<float>(row.KeyHeight);
    keyBuilder->Ensure(row.Keys.size());
    for (std::size_t i = 0; i < row.Keys.size(); ++i) {
        const Ref<KeyboardKey> key = keyBuilder->Resolve<KeyboardKey>(i);
        key->ApplyModel(ModelOf(*row.Keys[i], skins));
        keyboard.AddBehaviour(key);
    }
}

KeyboardKeyModel KeyboardRow::ModelOf(const KeyData& key, const KeySkins& skins) const {
    const bool isCheck = key.KeyType == KeyboardKeyType::CheckKey;
    const Ref<SkinModel> skin = isCheck ? skins.checkKey : key.UseSecondarySkin ? skins.secondary : skins.primary;
    // The main key and its long-press keys all go through this, so they share the width and skin
    // of the entry and differ only in their label.
    const auto labelled = [&](const std::string& label) -> KeyboardLongPressKeyModel {
        return {label, ToLower(label), ToUpper(label), static_cast<float>(key.PreferredKeyWidth), skin};
    };
    const bool isSpace = key.KeyType == KeyboardKeyType::SpaceBarKey;
    KeyboardKeyModel model;
    // Fills only the base part of the model; the fields that follow belong to the main key alone.
    static_cast<KeyboardLongPressKeyModel&>(model) =
        labelled(isSpace ? babel->GetText("Space") : key.GetDisplayLabel());
    model.keyboardKeyType = key.KeyType;
    model.command = key.GetKeyBusSignal();
    model.source = key.Symbol;
    if (!key.KeyIcon.empty()) model.image = node->stage.Shared<Sprites>().Find(key.KeyIcon);
    // The key's own letter leads its long presses: "e ë é" offers e, ë, é. Without other symbols
    // the list stays empty.
    if (!key.LongPressSymbols.empty()) model.longPressKeys.push_back(labelled(key.Symbol));
    for (const std::string& symbol : key.LongPressSymbols) model.longPressKeys.push_back(labelled(symbol));
    return model;
}

}  // namespace Kelmo
