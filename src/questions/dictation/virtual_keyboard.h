// The board with a key for each sound of the language (sound_boards.json), in the order of the dictation's provider.
#pragma once

#include "core/builders/list_builder.h"
#include "core/i18n/locale_manager.h"
#include "ui/buttons/the_button.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::UI {

class SoundBoardRow : public Object {
    DESCRIBED
public:
    std::string skin;
    std::vector<std::string> keys;
    std::map<std::string, std::string> formattedKeys;  // labels, for the keys that do not show their own sound
};

class SoundsOfLanguage : public Object {
    DESCRIBED
public:
    std::vector<Ref<SoundBoardRow>> InOrderOf(std::string_view provider) const;

    std::vector<Ref<SoundBoardRow>> vowels, consonants, endings;
};

class SoundBoards : public Asset {
    DESCRIBED
public:
    const SoundsOfLanguage& SoundsOf(KelmoLocale) const;

    std::map<std::string, Ref<SoundsOfLanguage>> sounds;  // by "nl-NL"
};

struct VirtualKeyboardModel {
    std::string type;  // the provider
};

class VirtualKeyboardKey : public Component {
    DESCRIBED
public:
    void ApplyModel(const std::string& sound, const std::string& formattedKey, const SkinModel& family);
    const std::string& Key() const { return key; }
    void SetInteractable(bool on, bool isHinted = false);

    std::function<void()> onClick;

private:
    void OnStarted() override;

    std::string key;
    Ref<TheButton> button;
    Ref<Node> light;
};

class VirtualKeyboard : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const VirtualKeyboardModel&);
    void HintKey(const std::string& keyValue);  // scrolls to it, and after a moment only that key can be pressed
    void DisableKeys() { SetKeys(false); }
    void RemoveHint() { SetKeys(true); }
    void ResetScroll() { smoothScroller->ResetContentAnchor(); }

    Event<const std::string&> OnKeyPressed;

private:
    void SetKeys(bool areInteractable);

    Ref<SkinSetData> skinSet;
    Ref<ILocaleManager> localeManager;
    Ref<SoundBoards> boards;
    Ref<SmoothScrollerManager> smoothScroller;
    Ref<ListBuilder> rows;
    std::map<std::string, Ref<VirtualKeyboardKey>> keys;
    Ref<Sequence> hint;
};

}  // namespace Kelmo::App::UI
