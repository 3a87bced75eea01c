#include "ui/pairing/pairing_channel.h"

namespace Kelmo {

DESCRIBE(PairingChannel)

void PairingChannel::OnItemSelected(const Ref<IPairableItem>& item) {
    if (const Ref<IPairableItem> before = SelectedItem; before && before != item) OnItemDeselected(*before);
    SelectedItem = item;
    ItemSelected(*item);
}

void PairingChannel::OnItemDeselected(IPairableItem& item) {
    SelectedItem = nullptr;
    ItemDeselected(item);
}

void PairingChannel::TryToPair(IPairableItem& pair, IPairableItem& otherPair) {
    if (pair.IsPairableWith(otherPair)) {
        pair.PairedWith(otherPair);
        otherPair.PairedWith(pair);
        OnPairMade(pair, otherPair);
    } else {
        pair.PairedUnsuccessful(otherPair);
        otherPair.PairedUnsuccessful(pair);
    }
    SelectedItem = nullptr;
}

void PairingChannel::ClearEvents() {
    PairMade = {};
    ItemSelected = ItemDeselected = {};
}

}  // namespace Kelmo
