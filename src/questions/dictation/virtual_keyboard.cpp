#include "questions/dictation/virtual_keyboard.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(SoundBoardRow, json<&T::skin, &T::keys, &T::formattedKeys>())
DESCRIBE(SoundsOfLanguage, json<&T::vowels, &T::consonants, &T::endings>())
DESCRIBE(SoundBoards, json<&T::sounds>())
DESCRIBE(VirtualKeyboardKey, property<&T::button, &T::light>())
DESCRIBE(VirtualKeyboard,
    inject<&T::skinSet, &T::localeManager>(),
    property<&T::boards, &T::smoothScroller, &T::rows>())

const SoundsOfLanguage& SoundBoards::SoundsOf(KelmoLocale locale) const {
    const auto own = sounds.find(std::string(locale.Name));
    return own != sounds.end() ? *own->second : *sounds.at(std::string(KelmoLocale::nl_NL.Name));
}

// One begins with what can be sung, the other with what stands around it.
std::vector<Ref<SoundBoardRow>> SoundsOfLanguage::InOrderOf(std::string_view provider) const {
    std::vector<Ref<SoundBoardRow>> rows = vowels, others = consonants;
    if (provider != "rid") rows.swap(others);
    rows.insert(rows.end(), others.begin(), others.end());
    rows.insert(rows.end(), endings.begin(), endings.end());
    return rows;
}

// ---- a key ----

static Ref<SkinModel> PaleSkinOf(const SkinModel& family) {
    const auto skin = Make<SkinModel>();
    skin->button = skin->button_disabled_bevel = family.Secondary();
    skin->bevel = skin->button_down = skin->button_disabled_text = family.SecondaryDark();
    skin->primary_dark = family.PrimaryDark();
    skin->button_text = family.VeryDark();
    skin->button_disabled = Between(family.Light(), Color{}, 0.6f);
    return skin;
}

void VirtualKeyboardKey::OnStarted() {
    button->Button()->onClick.Add(*this, [this] { onClick(); });
}

void VirtualKeyboardKey::ApplyModel(const std::string& sound, const std::string& formattedKey,
                                    const SkinModel& family) {
    node->name = key = sound;
    const auto model = Make<ButtonModel>();
    model->text = formattedKey.empty() ? sound : formattedKey;
    model->skin = PaleSkinOf(family);
    button->ApplyModel(model);
}

void VirtualKeyboardKey::SetInteractable(bool on, bool isHinted) {
    button->Button()->SetInteractable(on);
    light->SetActive(isHinted);
}

// ---- the board ----

void VirtualKeyboard::ApplyModel(const VirtualKeyboardModel& model) {
    const std::vector<Ref<SoundBoardRow>> board = boards->SoundsOf(localeManager->Locale()).InOrderOf(model.type);
    keys.clear();
    rows->Ensure(board.size());
    for (std::size_t line = 0; const Ref<SoundBoardRow>& row : board) {
        const Ref<ListBuilder> builder = rows->Resolve<ListBuilder>(line++);
        builder->Ensure(row->keys.size());
        for (std::size_t place = 0; const std::string& sound : row->keys) {
            const Ref<VirtualKeyboardKey> key = keys[sound] = builder->Resolve<VirtualKeyboardKey>(place++);
            const std::string label = row->formattedKeys.contains(sound) ? row->formattedKeys.at(sound) : "";
            key->ApplyModel(sound, label, *skinSet->NameToSkin(row->skin));
            key->onClick = [this, sound] { OnKeyPressed(sound); };
        }
    }
    RemoveHint();
}

void VirtualKeyboard::SetKeys(bool areInteractable) {
    SafeKill(hint);
    for (const auto& [sound, key] : keys) key->SetInteractable(areInteractable);
}

void VirtualKeyboard::HintKey(const std::string& keyValue) {
    const auto found = keys.find(keyValue);
    if (found == keys.end()) return;
    smoothScroller->ScrollTo(*found->second->node, 0, 1);
    DisableKeys();
    hint = Animate().Wait(0.8f).Call([key = found->second] { key->SetInteractable(true, true); });
}

}  // namespace Kelmo::App::UI
