/*
 * Turns touches into key states, and key states into signals on the bus. A press announces the
 * key, which brings up its popout, and a release publishes the key's command with its character.
 * What a key shows comes from its model: a change of the model runs through ShowModel, which ends
 * by colouring the key, while a change of state only colours it anew. SlidingKey holds the
 * handling of the finger, and the two kinds of keys decide what a press, a release and a takeover
 * mean.
 */
#include "ui/keyboard/keyboard_key.h"
#include "core/signals/keyboard_signals.h"
#include "engine/canvas/groups.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SlidingKey, property<&T::buttonImage, &T::label>())
DESCRIBE(KeyboardKey, extends<SlidingKey>(),
    property<&T::icon, &T::bevelEffect, &T::bevelConfig>(),
    on<&T::SetCapital>(KeyboardSignals::cmd_SetCapital))
DESCRIBE(KeyboardLongPressKey, extends<SlidingKey>())

// ---- under the finger ----

void SlidingKey::ApplySkin(const Ref<SkinModel>& other) {
    // Stored first, since the overload without arguments, which each kind of key writes for
    // itself, reads it from the field.
    skin = other;
    ApplySkin();
}

void SlidingKey::SetState(ButtonStates state) {
    currenState = state;
    ApplySkin();
}

void SlidingKey::OnPointerEnter(Pointer& pointer) {
    if (!pointer.isDown || !isEnabled || !TakesOver(pointer)) return;
    // From here on the pointer belongs to this key, so that the release comes here and not to the
    // key where the finger first went down.
    pointer.pressed = pointer.dragged = *node;
    OnPointerDown(pointer);
}

void SlidingKey::OnPointerDown(Pointer&) {
    // A key that is down already is not announced again, which would start its popout from the
    // beginning.
    if (!isEnabled || IsDown()) return;
    SetState(ButtonStates::Pressed);
    WhenPressed();
}

void SlidingKey::OnPointerUp(Pointer& pointer) {
    // A keyboard key that the finger has left is back to normal, so a later release types nothing
    // on it.
    if (!IsDown()) return;
    SetState(ButtonStates::Normal);
    // An up that comes while the finger is still on the screen puts the key back without typing.
    if (isEnabled && !pointer.isDown) WhenClicked();
}

// ---- keys ----

void KeyboardKey::AfterAwake() {
    // Read before a model overwrites it, for the models that give no width of their own.
    usualWidth = node->preferred.x;
    bevelEffect->SetRadius(bevelConfig->cornerRadius);
    bevelEffect->SetDivisions(bevelConfig->cornerDivisions);
}

// Keys share their row in proportion to their widths, so that one layout fills every screen.
void KeyboardKey::ApplyModel(KeyboardKeyModel shown) {
    model = std::move(shown);
    skin = model.skin;
    node->flexible.x = node->preferred.x = model.preferredWidth > 0 ? model.preferredWidth : usualWidth;
    ShowModel();
}

void KeyboardKey::ShowModel() {
    constexpr float letterSize = 66, wordSize = 52;
    if (const Ref<Text> text = label.Get<Text>(!model.key.empty())) {
        text->text = model.key;
        // A single letter such as ä gets 66, a word such as OK gets 52.
        text->style.size = Utf16Length(model.key) == 1 ? letterSize : wordSize;
    }
    if (const Ref<Picture> picture = icon.Get<Picture>(bool(model.image))) picture->sprite = model.image;
    node->name = model.key.empty() ? std::string(NameOf(model.keyboardKeyType)) : model.key;
    ApplySkin();
}

void KeyboardKey::SetCapital(bool isCapital) {
    if (model.keyboardKeyType != KeyboardKeyType::CharacterKey) return;
    // The same choice serves the face, the character that is typed and the alternatives of a long
    // press, so that they cannot disagree: with capitals an a shows, types and offers its upper
    // case forms.
    const auto form = isCapital ? &KeyboardKeyModel::uppercaseKey : &KeyboardKeyModel::lowercaseKey;
    model.source = model.key = model.*form;
    for (KeyboardLongPressKeyModel& alternative : model.longPressKeys) alternative.key = alternative.*form;
    ShowModel();
}

void KeyboardKey::SetLook(const Ref<Sprite>& image, bool stayPressed) {
    model.image = image;
    model.stayPressed = stayPressed;
    ShowModel();
}

// A key that would do nothing is not seen. Its place stays free, so that the others are where they always are.
void KeyboardKey::SetInteractable(bool on) {
    // Let go through SetState, so that a backspace key also tells the bus. The release that
    // follows finds the key up and types nothing.
    if (IsDown()) SetState(ButtonStates::Normal);
    SlidingKey::SetInteractable(on);
    // Added only when a key is first hidden, and kept afterwards with an alpha of 1.
    if (!on && !node->Get<CanvasGroup>()) node->Add<CanvasGroup>();
    if (const Ref<CanvasGroup> group = node->Get<CanvasGroup>()) group->alpha = on ? 1 : 0;
}

void KeyboardKey::LetGo() {
    if (!IsDown()) return;
    // Back to normal before it types, so that the finger's own release later does not type the
    // character a second time.
    SetState(ButtonStates::Normal);
    WhenClicked();
}

void KeyboardKey::ApplySkin() {
    if (!skin) return;
    const bool isDark = IsDown() || model.stayPressed;
    const float height = IsDown() ? bevelConfig->bevelPressedHeight : bevelConfig->bevelHeight;
    // A key that stays pressed lies flat, even under the finger; the others sink from bevelHeight
    // to bevelPressedHeight.
    bevelEffect->SetBevelDistance(model.stayPressed ? 0 : height);
    bevelEffect->SetBevelColor(skin->SecondaryDark());
    bevelEffect->SetCarveColor(skin->PrimaryDark());
    buttonImage->color = isDark ? skin->Dark() : skin->Secondary();
    for (const Ref<Node>& part : {label.Instance(), icon.Instance()})
        if (part) part->Get<Graphic>()->color = isDark ? skin->button_down_text : skin->button_text;
}

void KeyboardKey::SetState(ButtonStates state) {
    // Published before the state changes, so listeners get the new state as the argument while the
    // key itself still has the old one.
    if (model.keyboardKeyType == KeyboardKeyType::BackspaceKey)
        bus->Publish(KeyboardSignals::cmd_BackspaceState, state);
    SlidingKey::SetState(state);
}

bool KeyboardKey::TakesOver(const Pointer& pointer) const {
    // Only a finger that went down on another key of the keyboard may slide in; one that comes
    // from elsewhere on the screen presses nothing.
    return pointer.pressed && pointer.pressed->Get<KeyboardKey>();
}

void KeyboardKey::WhenPressed() { bus->Publish(KeyboardSignals::cmd_CreatePopout, Ref<KeyboardKey>(*this)); }

void KeyboardKey::WhenClicked() {
    // A key without a command publishes nothing when it is tapped.
    if (model.IsValid()) bus->Publish(model.command, model.source);
}

// ---- what a long press offers ----

void KeyboardLongPressKey::ApplyModel(const KeyboardLongPressKeyModel& shown) {
    model = shown;
    if (const Ref<Text> text = label.Get<Text>(!model.key.empty())) text->text = model.key;
    if (model.preferredWidth > 0) node->minimum.x = model.preferredWidth;
    node->name = model.key;
    ApplySkin(model.skin);
}

void KeyboardLongPressKey::ApplySkin() {
    if (!skin) return;
    buttonImage->color = IsDown() ? skin->Primary() : skin->Dark();
    if (label.Instance()) label.Instance()->Get<Text>()->color = IsDown() ? skin->button_text : skin->button_down_text;
}

void KeyboardLongPressKey::Select() {
    // No finger has entered this key, so it is pressed without the checks of OnPointerDown and
    // then announced as if one had.
    SetState(ButtonStates::Pressed);
    WhenPressed();
}

void KeyboardLongPressKey::WhenPressed() {
    bus->Publish(KeyboardSignals::cmd_ReceiveLongPressKey, Ref<KeyboardLongPressKey>(*this));
}

void KeyboardLongPressKey::WhenClicked() { bus->Publish(KeyboardSignals::cmd_CharacterKey, model.key); }

}  // namespace Kelmo
