// The ways in which a finger pairs things. Each of these stands on the node of an IPairableItem.
//
//     apple:
//         Picture sprite=things/apple
//         Food
//         DragPairableItem pairingChannel=feeding graphic=apple      # feeding.json: {"class": "PairingChannel"}
//         TappablePairItem pairingChannel=feeding
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/scene/pointer.h"
#include "ui/pairing/pairing_channel.h"

namespace Kelmo {

class PairingPart : public Component {
    DESCRIBED
protected:
    Ref<IPairableItem> pairableItem() const { return node->Get<IPairableItem>(); }

    Ref<PairingChannel> pairingChannel;
};

// Follows the finger. Where it goes afterwards is up to the game.
class DragPairableItem : public PairingPart, public DragHandler {
    DESCRIBED
public:
    Event<> onDragStart, onDragEnd;
    bool IsHeld() const { return isHeld; }

private:
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void OnDisabled() override;
    void PickUp();
    void LetGo();

    Ref<Graphic> graphic;  // lets touches through while it is held, so that what lies below gets the drop
    bool isTapSoFar = false, isHeld = false;
};

class DropPairableItem : public PairingPart, public DropHandler {
    DESCRIBED
    void OnDrop(Pointer&) override;
};

// One tap selects, a tap on another item pairs the two.
class TappablePairItem : public PairingPart, public ClickHandler {
    DESCRIBED
public:
    void OnPointerClick();

    Event<> onSelected, onDeselected;

private:
    void OnEnabled() override;
    void OnDisabled() override { pairingChannel->ItemDeselected.Remove(*this); }
    void OnClick(Pointer&) override { OnPointerClick(); }
    void Select();

    bool allowSameTypePairing = false;
    bool unselectable = false;  // it only completes a pair
};

}  // namespace Kelmo
