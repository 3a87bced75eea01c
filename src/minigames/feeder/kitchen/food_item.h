// The least that can be eaten: it disappears when it is paired, and never asks for that itself.
#pragma once

#include "ui/pairing/pairing_channel.h"

namespace Kelmo {

class FoodItem : public Component, public IPairableItem {
    DESCRIBED
public:
    Node& element() const override { return *node; }
    void PairedWith(IPairableItem&) override { node->SetActive(false); }
    void PairedUnsuccessful(IPairableItem&) override {}
    bool IsPairableWith(const IPairableItem&) const override { return false; }
};

}  // namespace Kelmo
