#include "ui/pairing/pairable_items.h"
#include "engine/scene/setting.h"

#include <typeinfo>

namespace Kelmo {

DESCRIBE(PairingPart, property<&T::pairingChannel>())
DESCRIBE(DragPairableItem, extends<PairingPart>(), property<&T::graphic>())
DESCRIBE(DropPairableItem, extends<PairingPart>())
DESCRIBE(TappablePairItem, extends<PairingPart>(), property<&T::allowSameTypePairing, &T::unselectable>())

// ---- by dragging ----

void DragPairableItem::OnBeginDrag(Pointer&) { isTapSoFar = true; }

void DragPairableItem::PickUp() {
    isTapSoFar = false;
    isHeld = true;
    onDragStart();
    graphic->catchesTouches = false;
    if (!pairingChannel) return;
    pairingChannel->Dragged = true;
    pairingChannel->OnItemSelected(pairableItem());
}

// A finger may slip while it taps.
void DragPairableItem::OnDrag(Pointer& pointer) {
    constexpr float slip = 90;  // 5 mm on a phone
    if (isTapSoFar && (pointer.position - pointer.pressedAt).Length() >= slip) PickUp();
    if (isHeld) node->SetStagePosition({pointer.position.x, pointer.position.y, node->StagePosition().z});
}

void DragPairableItem::OnEndDrag(Pointer&) {
    const Ref<TappablePairItem> tappable = node->Get<TappablePairItem>();
    if (std::exchange(isTapSoFar, false) && tappable) tappable->OnPointerClick();
    if (!isHeld) return;
    LetGo();
    onDragEnd();
}

// A game that switches the item off when it is dropped keeps the end of the drag from arriving.
void DragPairableItem::OnDisabled() {
    isTapSoFar = false;
    if (isHeld) LetGo();
}

void DragPairableItem::LetGo() {
    isHeld = false;
    if (graphic) graphic->catchesTouches = true;
    if (!pairingChannel) return;
    pairingChannel->Dragged = false;
    if (const Ref<IPairableItem> item = pairableItem()) pairingChannel->OnItemDeselected(*item);
}

void DropPairableItem::OnDrop(Pointer& pointer) {
    const Ref<DragPairableItem> dropped = pointer.dragged ? pointer.dragged->Get<DragPairableItem>() : nullptr;
    if (dropped && dropped->IsHeld())
        pairingChannel->TryToPair(*pairableItem(), *dropped->node->Get<IPairableItem>());
}

// ---- by tapping ----

void TappablePairItem::OnEnabled() {
    pairingChannel->ItemDeselected.Add(*this, [this](const IPairableItem& item) {
        if (&item == pairableItem().Get()) onDeselected();
    });
}

void TappablePairItem::OnPointerClick() {
    const Ref<IPairableItem> selected = pairingChannel->SelectedItem;
    if (!selected) return unselectable ? void() : Select();
    IPairableItem &own = *pairableItem(), &other = *selected;
    if (unselectable || allowSameTypePairing || typeid(own) != typeid(other))
        pairingChannel->TryToPair(own, other);
    else if (&own == &other)
        pairingChannel->OnItemDeselected(own);
    else
        Select();
}

void TappablePairItem::Select() {
    pairingChannel->Dragged = false;
    pairingChannel->OnItemSelected(pairableItem());
    onSelected();
}

}  // namespace Kelmo
