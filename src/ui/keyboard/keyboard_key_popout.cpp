/*
 * Shows the character of a pressed key above it and, when the key is held for half a second, the
 * alternatives it offers. The keyboard hands over a key, the popout picks a side with room and
 * waits, and then replaces the single character by a row of long press keys. From then on a
 * blocker takes over a finger that moves off them.
 */
#include "ui/keyboard/keyboard_key_popout.h"
#include "core/signals/keyboard_signals.h"
#include "core/utilities/extensions.h"
#include "engine/canvas/layout.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(KeyboardKeyToolTip)
DESCRIBE(KeyboardKeyPopout, property<&T::popoutTop, &T::popoutTail, &T::keyboardKeyToolTip, &T::longPressBuilder>())
DESCRIBE(KeyboardRaycastBlocker)

static constexpr float popoutTimer = 0.5f;
static constexpr float popoutPadding = 66, longPressHolderPadding = 48;  // what tail and bubble are wider than the key

void KeyboardKeyToolTip::ReceiveCharacter(const std::string& character) {
    node->Get<Text>()->text = character;
    node->SetActive(true);
}

void KeyboardKeyPopout::ReceiveKeyboardKey(const Ref<KeyboardKey>& key) {
    // Also stops the timer of the key before, which would otherwise open the alternatives too
    // early for this one.
    HidePopout();
    const KeyboardKeyModel& model = key->Model();
    if (model.key.empty() || model.keyboardKeyType == KeyboardKeyType::SpaceBarKey) return;
    keyboardKey = key;
    // While there is only the character to see, the bubble lets touches through to the keys that
    // it covers.
    popoutTop->catchesTouches = false;
    popoutTop->node->minimum.x = FaceWidth() + longPressHolderPadding;
    popoutTail->size.x = FaceWidth() + popoutPadding;
    Place(1);
    longPressBuilder->Ensure(0);
    node->SetActive(true);
    keyboardKeyToolTip->ReceiveCharacter(model.key);
    popoutSequence = Animate().Wait(popoutTimer).Call([this] { CreateLongPressKeys(); });
}

void KeyboardKeyPopout::HidePopout() {
    SafeKill(popoutSequence);
    keyboardKeyToolTip->DisableToolTip();
    node->SetActive(false);
}

// The key's own character stands right above it and is chosen at first, so that a finger that trembles still types it.
void KeyboardKeyPopout::CreateLongPressKeys() {
    std::vector<KeyboardLongPressKeyModel> entries = keyboardKey->Model().longPressKeys;
    // The key's own character is in the list, so a single entry means that there is no
    // alternative.
    if (entries.size() < 2) return;
    Place(entries.size());
    popoutTop->catchesTouches = true;
    keyboardKeyToolTip->DisableToolTip();
    bus->Publish(KeyboardSignals::cmd_ToggleRaycastBlocker, true);

    std::size_t own = 0;
    if (currentPopoutSide == PopoutSides::Right) {
        // The row ends above the key, so the own character, first in the list, has to become the
        // last: a b c turns into c b a.
        own = entries.size() - 1;
        std::ranges::reverse(entries);
    } else if (currentPopoutSide == PopoutSides::Center) {
        own = (entries.size() - 1) / 2;
        // Moves the own character from the front to the middle and keeps the order of the rest. Of
        // a b c d e it makes b c a d e with own at 2, of a b c d it makes b a c d with own at 1.
        std::rotate(entries.begin(), entries.begin() + 1, entries.begin() + static_cast<std::ptrdiff_t>(own) + 1);
    }
    longPressBuilder->Ensure(entries.size());
    for (std::size_t i = 0; i < entries.size(); ++i)
        longPressBuilder->Resolve<KeyboardLongPressKey>(i)->ApplyModel(entries[i]);
    // Only after all entries have their models, because selecting one announces it to the
    // keyboard.
    longPressBuilder->Resolve<KeyboardLongPressKey>(own)->Select();
}

KeyboardKeyPopout::PopoutSides KeyboardKeyPopout::SideFor(std::size_t entries) const {
    const Rect screen = node->stage.Root().Bounds(), face = keyboardKey->ButtonImage().node->Bounds();
    // The division is between whole numbers and rounds up: five entries count as three face
    // widths, four as two.
    const float half = static_cast<float>((entries + 1) / 2) * face.Size().x;
    const float needed = half + std::max(keyboardKey->Model().preferredWidth, face.Size().x);
    if (face.Centre().x < screen.min.x + needed) return PopoutSides::Left;
    if (face.Centre().x > screen.max.x - needed) return PopoutSides::Right;
    // Two entries have no middle, so the own character stands above the key and the other to its
    // right.
    return entries == 2 ? PopoutSides::Left : PopoutSides::Center;
}

void KeyboardKeyPopout::Place(std::size_t entries) {
    currentPopoutSide = SideFor(entries);
    // The values 0, 1 and 2 give a share of 0, 0.5 and 1, and a direction of -1, 0 and 1.
    const float share = static_cast<float>(currentPopoutSide) / 2, outwards = 2 * share - 1;
    const Rect face = keyboardKey->ButtonImage().node->Bounds();
    node->pivot = {share, 0};
    node->SetStagePosition({face.PointAt({share, 1}).x, face.max.y, 0});

    popoutTail->anchors = {node->pivot, node->pivot};
    popoutTail->pivot = node->pivot;
    // The tail is 66 wider than the face. Half of that, 33, goes beyond the edge on which the
    // pivot lies, so the tail stays centred on the key.
    popoutTail->position.x = outwards * popoutPadding / 2;

    // With four entries the own one is the second, left of the middle. Half a face of padding
    // moves the row right until it stands above the key; the same amount taken off on the other
    // side keeps the width.
    const bool hasNoMiddle = currentPopoutSide == PopoutSides::Center && entries % 2 == 0;
    Edges& padding = node->Get<Column>()->padding;
    padding.left = hasNoMiddle ? std::trunc(FaceWidth() / 2) : 0;
    padding.right = -padding.left;
}

void KeyboardRaycastBlocker::OnPointerEnter(Pointer& pointer) {
    // Makes itself the target of the drag, so that the keyboard, which listens to its dragged
    // event, learns where the finger goes.
    if (pointer.isDown) pointer.pressed = pointer.dragged = *node;
}

}  // namespace Kelmo
