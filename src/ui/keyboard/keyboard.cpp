// The keyboard's layouts, and how it comes and goes. What is typed on it is in keyboard_typing.cpp.
#include "ui/keyboard/keyboard.h"
#include "core/i18n/locale.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/segmentation_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(Keyboard,
    inject<&T::preferences, &T::segmentation>(),
    inject<&T::isTablet>("isTablet"),
    property<&T::localeDataObjects, &T::panel, &T::rowsBuilder, &T::keyboardKeyPopout, &T::raycastBlocker>(),
    property<&T::shiftKeySprites, &T::submitKeySprites>(),
    on<&T::Show>(KeyboardSignals::cmd_Show),
    on<&T::ShowDelayed>(KeyboardSignals::cmd_ShowDelayed),
    on<&T::Hide>(KeyboardSignals::cmd_Hide),
    on<&T::ForceHide>(KeyboardSignals::cmd_ForceHide),
    on<&T::Toggle>(KeyboardSignals::cmd_Toggle),
    on<&T::SetNumeric>(KeyboardSignals::cmd_SetNumeric),
    on<&T::SetBackSpaceState>(KeyboardSignals::cmd_SetBackSpaceState),
    on<&T::OnSegmentChanged>(SegmentationSignals::cmd_Switch),
    on<&T::Type>(KeyboardSignals::cmd_CharacterKey),
    on<&T::Backspace>(KeyboardSignals::cmd_Backspace),
    on<&T::ClearStringBuilder>(KeyboardSignals::cmd_ClearStringBuilder),
    on<&T::CreatePopout>(KeyboardSignals::cmd_CreatePopout),
    on<&T::ReceiveKeyboardLongPressKey>(KeyboardSignals::cmd_ReceiveLongPressKey),
    on<&T::ToggleRaycastBlocker>(KeyboardSignals::cmd_ToggleRaycastBlocker))

static constexpr float keyboardOffset = 882;  // the height of the panel

static bool IsLow(const Stage& stage) {
    constexpr float phoneHeight = 1920;
    // One unit of slack, so that a canvas of 1919.5 that rounding has made still counts as full
    // height.
    return stage.screen.CanvasSize().y < phoneHeight - 1;
}

float Keyboard::HeightOn(const Stage& stage) {
    constexpr float lowShare = 0.42f;
    // A canvas 1600 high gets 672, one of 1920 or more the full 882.
    return IsLow(stage) ? stage.screen.CanvasSize().y * lowShare : keyboardOffset;
}

void Keyboard::AfterAwake() {
    raycastBlocker->dragged.Add(*this, [this](Vec2 position) { ReceiveRaycastBlockerPosition(position); });
}

void Keyboard::OnResized() {
    constexpr float widest = 2160, margins = 2 * 13;
    // The panel is laid out at its full height and then scaled, so its width is divided by the
    // scale to fill the node again. On a canvas 1080 wide and 1600 high the scale is 672 / 882,
    // and the panel is 1417.5 wide before scaling.
    const float scale = HeightOn(node->stage) / keyboardOffset, width = node->rect.Size().x / scale;
    panel->scale = {scale, scale, 1};
    panel->size = {width, keyboardOffset};
    // Divided by the scale as well, so that the limit on the rows holds for what is seen and not
    // for the unscaled panel.
    rowsBuilder->node->size.x = std::min(width, widest / scale + margins);
    // A new size can make the canvas low or not low, which may choose another layout. Before the
    // first Begin there is no language to show.
    if (currentLocale) ApplyModel(*currentLocale);
}

// ---- for whom ----

void Keyboard::CreateKeyboard(const Ref<InputField>& field) {
    // Until the next frame a Hide does nothing, so one that is published in the same frame cannot
    // close the new keyboard. ForceHide is not held back by this.
    createdThisFrame = true;
    ExecuteInNextFrame([this] { createdThisFrame = false; });
    Begin(false);
    Serve(field);
    if (!field) return logger->Warning("No inputfield");
    // Has to follow Begin, which empties the text. Caret and anchor both go to the end, so typing
    // continues there.
    stringBuilder.text = field->Value();  // of a question that another screen has covered meanwhile
    stringBuilder.caret = stringBuilder.anchor = stringBuilder.text.size();
}

void Keyboard::CreateKeyboard(bool isNumeric) { Begin(isNumeric); }

void Keyboard::Begin(bool isNumeric) {
    ClearStringBuilder();
    HidePopout();
    // A slide that is still running would go on moving the panel, and one on its way out would
    // switch it off later.
    SafeKill(motion);
    panel->position.y = -keyboardOffset;
    panel->SetActive(false);
    // Must come before SetNumeric, which lays out the keys of currentLocale and needs it to be
    // set.
    currentLocale = ChooseLanguage();
    SetBackSpaceState(true);
    SetNumeric(isNumeric);
}

// ---- layouts ----

const Ref<KeyboardLocaleData>& Keyboard::ChooseLanguage() const {
    // Languages that are not listed here, or have no data, keep the keyboard's present layout; at
    // the first call they get the first of the list, which therefore must not be empty.
    constexpr std::pair<KelmoLocale, KeyboardLocale> known[] = {
        {KelmoLocale::nl_NL, KeyboardLocale::NL},
        {KelmoLocale::pl_PL, KeyboardLocale::PL},
        {KelmoLocale::de_DE, KeyboardLocale::DE},
    };
    const int stored = preferences->Int("locale");
    for (const auto& [locale, keys] : known)
        for (const Ref<KeyboardLocaleData>& data : localeDataObjects)
            if (locale.Id == stored && data->Locale == keys) return data;
    return currentLocale ? currentLocale : localeDataObjects.front();
}

void Keyboard::Toggle() {
    showSpecialLayout = !showSpecialLayout;
    ApplyModel(*currentLocale);
}

void Keyboard::SetNumeric(bool on) {
    showNumericLayout = on;
    ApplyModel(*currentLocale);
}

Ref<SkinModel> Keyboard::SkinOf(const std::string& pattern) const {
    // The pattern lists skins by segment and must have an entry for the current one, since the
    // result of the search is used as it is.
    std::vector<ColorSegment> skins;
    Read(Setting{pattern, *node}, skins);
    return Find(skins, segmentation->GetCurrentSegmentation())->skin;
}

void Keyboard::ApplyModel(const KeyboardLocaleData& data) {
    const KeyboardLayout& rows =
        data.GetCurrentLayout(isTablet, showSpecialLayout, showNumericLayout, IsLow(node->stage));
    // Compares addresses, not contents: the same layout is not built again. OnSegmentChanged sets
    // the pointer to null, so that the next call rebuilds the rows with the new skins. The layout
    // must outlive its use here, as only its address is kept.
    if (std::exchange(currentLayout, &rows) == &rows) return;
    const Ref<Component> behaviours[] = {keyboardShiftKey, keyboardSubmitKey, keyboardBackspaceKey};
    // Has to happen before the rows are filled, because AddBehaviour then puts new behaviours into
    // the same three members.
    for (const Ref<Component>& old : behaviours)
        if (old) old->node->DestroyNow();
    const KeySkins skins{SkinOf(data.KeySkinPrimary), SkinOf(data.KeySkinSecondary), SkinOf(data.KeySkinCheckKey)};
    rowsBuilder->Ensure(rows.size());
    for (std::size_t i = 0; i < rows.size(); ++i)
        rowsBuilder->Resolve<KeyboardRow>(i)->ApplyKeyboardRowModel(*rows[i], skins, *this);
}

// On a node of its own, which goes when the key serves another layout.
template <class Behaviour>
static Ref<Behaviour> AddTo(const KeyboardKey& key) {
    return key.node->AddChild("behaviour").Add<Behaviour>();
}

void Keyboard::AddBehaviour(const Ref<KeyboardKey>& key) {
    const KeyboardKeyType type = key->Model().keyboardKeyType;
    // A layout can be rebuilt while erasing is off, so a new backspace key takes over the present
    // state.
    key->SetInteractable(canErase || type != KeyboardKeyType::BackspaceKey);
    if (type == KeyboardKeyType::ShiftKey) {
        keyboardShiftKey = AddTo<KeyboardShiftKey>(*key);
        keyboardShiftKey->Attach(key, shiftKeySprites);
    } else if (type == KeyboardKeyType::CheckKey) {
        keyboardSubmitKey = AddTo<KeyboardSubmitKey>(*key);
        keyboardSubmitKey->Attach(key, submitKeySprites);
    } else if (type == KeyboardKeyType::BackspaceKey) {
        keyboardBackspaceKey = AddTo<KeyboardBackspaceKey>(*key);
        keyboardBackspaceKey->keyboardKey = key;
    }
}

void Keyboard::SetBackSpaceState(bool isEnabled) {
    // Remembered even when the layout has no backspace key, for the one that a later layout
    // brings.
    canErase = isEnabled;
    if (keyboardBackspaceKey) keyboardBackspaceKey->keyboardKey->SetInteractable(isEnabled);
}

// ---- coming and going ----

// With letters, whatever the last question has needed.
void Keyboard::SlideIn(Ease ease, float delay) {
    // A slide out that was cut short must not reach its last step, which would switch the panel
    // off again.
    SafeKill(motion);
    // Only a keyboard that was away goes back to letters; a second Show while it is up leaves the
    // special layout alone. The numeric layout is not touched, so a keyboard begun as numeric
    // comes up with its digits.
    if (std::exchange(isAway, false) && std::exchange(showSpecialLayout, false)) ApplyModel(*currentLocale);
    panel->SetActive(true);
    if (keyboardSubmitKey) keyboardSubmitKey->Reset();
    motion = Animate().Wait(delay).Append(To<&Node::position, &Vec2::y>(*panel, 0, secondsToCome, std::move(ease)));
}

void Keyboard::Hide() {
    if (!createdThisFrame) SlideOut(secondsToLeave);
}

// Out of sight it is switched off, and costs the other screens nothing.
void Keyboard::SlideOut(float seconds) {
    SafeKill(motion);
    HidePopout();
    // Set at the start of the slide and not at its end, so that a Show halfway through already
    // counts as a new coming.
    isAway = true;
    motion = Animate()
        .Append(To<&Node::position, &Vec2::y>(*panel, -keyboardOffset, seconds, ease::InOutQuad))
        .Call([this] { panel->SetActive(false); });
}

}  // namespace Kelmo
