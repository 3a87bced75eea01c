// The app's own keyboard. It keeps the text that is being typed, and tells the screen all of it after every change.
//
//     bus->Publish(KeyboardSignals::cmd_Create, field);   // it comes up when the field gets the focus
//     on<&T::SetText>(KeyboardSignals::cmd_SetTextInInputField), on<&T::Judge>(KeyboardSignals::cmd_Submit)
//
// What a physical keyboard types into that field takes the same way.
#pragma once

#include "engine/database/preferences.h"
#include "engine/text/input_field.h"
#include "ui/keyboard/keyboard_key_popout.h"
#include "ui/keyboard/keyboard_row.h"
#include "ui/keyboard/special_keys.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class Keyboard : public BehaviourV2 {
    DESCRIBED
public:
    static float HeightOn(const Stage&);  // what it covers of the screen; less of one that is low
    static constexpr float secondsToCome = 0.5f, secondsToLeave = 0.3f;

    void CreateKeyboard(const Ref<InputField>&);
    void CreateKeyboard(bool isNumeric);  // for a form, which takes the characters itself
    void ApplyModel(const KeyboardLocaleData&);
    void AddBehaviour(const Ref<KeyboardKey>&);  // if the key is one of the special ones

    void Show() { SlideIn(ease::InOutQuad, 0); }
    void ShowDelayed() { SlideIn(ease::OutBack, 0.85f); }
    void Hide();
    void ForceHide() { SlideOut(0.1f); }

    void Toggle();
    void SetNumeric(bool);
    void SetBackSpaceState(bool isEnabled);
    void OnSegmentChanged() { currentLayout = nullptr; }

    void Type(const std::string& character);
    void Backspace();
    void ClearStringBuilder() { stringBuilder = {}; }

    void CreatePopout(const Ref<KeyboardKey>&);
    void ReceiveKeyboardLongPressKey(const Ref<KeyboardLongPressKey>&);
    void ToggleRaycastBlocker(bool on) { raycastBlocker->node->SetActive(on); }

    Event<const std::string&> OnKeyboardKeyClicked;
    Event<> OnKeyboadBackspaceClicked;

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnResized() override;
    void OnDisabled() override { Serve(nullptr); }

    void Begin(bool isNumeric);
    void Serve(const Ref<InputField>&);
    const Ref<KeyboardLocaleData>& ChooseLanguage() const;
    Ref<SkinModel> SkinOf(const std::string& pattern) const;
    void SlideIn(Ease, float delay);
    void SlideOut(float seconds);

    void ReturnOnTouch();
    void OnPhysicalKey(const KeyPress&);
    void PublishText();

    void ReceiveRaycastBlockerPosition(Vec2);
    void CheckForLongPressKeyPress();
    void HidePopout();

    Ref<Preferences> preferences;
    Ref<ISegmentationProvider> segmentation;
    bool isTablet = false;

    std::vector<Ref<KeyboardLocaleData>> localeDataObjects;  // the first is for languages without one
    Ref<Node> panel;
    Ref<ListBuilder> rowsBuilder;
    Ref<KeyboardKeyPopout> keyboardKeyPopout;
    Ref<KeyboardRaycastBlocker> raycastBlocker;
    std::vector<Ref<Sprite>> shiftKeySprites, submitKeySprites;

    Ref<KeyboardLocaleData> currentLocale;
    const KeyboardLayout* currentLayout = nullptr;  // that the rows show
    bool showSpecialLayout = false, showNumericLayout = false;
    bool isAway = true;  // or on its way out
    Ref<KeyboardKey> lastPressed;
    Ref<KeyboardShiftKey> keyboardShiftKey;
    Ref<KeyboardSubmitKey> keyboardSubmitKey;
    Ref<KeyboardBackspaceKey> keyboardBackspaceKey;
    bool canErase = true;
    Ref<KeyboardLongPressKey> currentKeyboardLongPressKey;

    Ref<InputField> currentInputField;
    TextEditor stringBuilder;
    bool createdThisFrame = false;
    Ref<Sequence> motion;
};

}  // namespace Kelmo
