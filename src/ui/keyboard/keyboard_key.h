// The keys of the app's keyboard, and those that a long press offers. They talk to the keyboard over the bus only.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "ui/buttons/contracts.h"
#include "ui/keyboard/keyboard_locale_data.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

struct KeyboardLongPressKeyModel {
    std::string key;  // in the present case
    std::string lowercaseKey, uppercaseKey;
    float preferredWidth = 0;
    Ref<SkinModel> skin;
};

struct KeyboardKeyModel : KeyboardLongPressKeyModel {
    bool IsValid() const { return !command.empty(); }

    KeyboardKeyType keyboardKeyType = KeyboardKeyType::Undefined;
    std::string_view command;  // published on a tap, with:
    std::string source;
    Ref<Sprite> image;
    std::vector<KeyboardLongPressKeyModel> longPressKeys;  // its own character among them
    bool stayPressed = false;
};

// What both kinds of keys share: a finger may slide from one to the next, and types the one that it leaves the screen
// on.
class SlidingKey : public BehaviourV2,
                   public IButton,
                   public IColorSkinnable,
                   public HoverHandler,
                   public PressHandler {
    DESCRIBED
public:
    bool Interactable() const override { return isEnabled; }
    void SetInteractable(bool on) override { isEnabled = on; }
    void ApplySkin(const Ref<SkinModel>&) override;
    Picture& ButtonImage() const { return *buttonImage; }

protected:
    virtual void ApplySkin() = 0;
    virtual void SetState(ButtonStates);
    virtual void WhenPressed() = 0;
    virtual void WhenClicked() = 0;
    virtual bool TakesOver(const Pointer&) const = 0;  // a finger that is down already
    bool IsDown() const { return currenState == ButtonStates::Pressed; }

    Ref<Picture> buttonImage;
    LaizyComponent label;
    Ref<SkinModel> skin;

private:
    void OnDisabled() override { currenState = ButtonStates::Normal; }
    void OnPointerEnter(Pointer&) override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;

    ButtonStates currenState = ButtonStates::Normal;
    bool isEnabled = true;
};

class KeyboardKey : public SlidingKey {
    DESCRIBED
public:
    using SlidingKey::ApplySkin;

    void ApplyModel(KeyboardKeyModel);
    void SetCapital(bool isCapital);
    void SetLook(const Ref<Sprite>& image, bool stayPressed);
    void EnableKeyboardKey() { SetInteractable(true); }
    void DisableKeyboardKey() { SetInteractable(false); }
    void SetInteractable(bool) override;
    void LetGo();  // and types what it holds, if it is down

    const KeyboardKeyModel& Model() const { return model; }

private:
    void AfterAwake() override;
    void OnEnabled() override { ApplySkin(); }
    void OnPointerExit(Pointer&) override { SetState(ButtonStates::Normal); }
    void ApplySkin() override;
    void SetState(ButtonStates) override;
    void WhenPressed() override;
    void WhenClicked() override;
    bool TakesOver(const Pointer&) const override;
    void ShowModel();

    LaizyComponent icon;
    Ref<RoundBevelEffect> bevelEffect;
    Ref<BevelConfig> bevelConfig;
    float usualWidth = 0;
    KeyboardKeyModel model;
};

class KeyboardLongPressKey : public SlidingKey {
    DESCRIBED
public:
    using SlidingKey::ApplySkin;

    void ApplyModel(const KeyboardLongPressKeyModel&);
    void Select();  // it is what the finger types, until another one is
    void Deselect() { SetState(ButtonStates::Normal); }
    void WhenClicked() override;

private:
    void ApplySkin() override;
    void WhenPressed() override;
    bool TakesOver(const Pointer&) const override { return true; }

    KeyboardLongPressKeyModel model;
};

}  // namespace Kelmo
