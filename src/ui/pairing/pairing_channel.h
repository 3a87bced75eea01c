// Joins two things of a game into a pair. It knows no rules: the items say whether they fit, and react themselves.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "engine/scene/node.h"

namespace Kelmo {

class IPairableItem {
public:
    virtual ~IPairableItem() = default;

    virtual Node& element() const = 0;
    virtual void PairedWith(IPairableItem& pair) = 0;
    virtual void PairedUnsuccessful(IPairableItem& pair) = 0;
    virtual bool IsPairableWith(const IPairableItem& otherPair) const = 0;
};

// All items of a game share one, so that none has to know another. It outlives their screen.
class PairingChannel : public Asset {
    DESCRIBED
public:
    void OnItemSelected(const Ref<IPairableItem>&);  // in place of the one that was
    void OnItemDeselected(IPairableItem&);
    void TryToPair(IPairableItem& pair, IPairableItem& otherPair);  // the first decides; then nothing is selected
    void OnPairMade(IPairableItem& a, IPairableItem& b) { PairMade(a, b); }
    void ClearEvents();

    bool Dragged = false;
    Ref<IPairableItem> SelectedItem;

    Event<IPairableItem&, IPairableItem&> PairMade;
    Event<IPairableItem&> ItemSelected, ItemDeselected;
};

}  // namespace Kelmo
