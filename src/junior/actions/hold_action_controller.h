// Hangs an element on a point of another one, in its hand or on its head, and drops it again.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

struct HoldEvent {
    Ref<ElementBehaviourManager> Holder, Target;
    std::string AudioClip = {};
    Ref<Node> TargetTransform;  // the hold point
    Junior::OnComplete OnComplete = {};
    std::string AlternativeSprite = {};  // while it is held
};

// What a held element showed before its alternative.
struct OriginalSprite {
    std::string Sprite;
};

class HoldActionController : public Service {
public:
    using Service::Service;

    void Execute(const HoldEvent&);                                   // drops what hangs there first
    void Cancel(ElementBehaviourManager& holder, const Node& point);  // drops it at the holder's feet

    void ForceClear(const ElementBehaviourManager& holder) { activeHolds.Take(holder); }  // only forgets the hold
    bool IsBeingTracked(const ElementBehaviourManager& holder, const ElementBehaviourManager& target);

    static Ref<ElementBehaviourManager> HeldAt(const Node& point);  // null when nothing hangs there

private:
    void Arrive(const HoldEvent&);

    PerElement<Weak<ElementBehaviourManager>> activeHolds;  // by holder
    PerElement<Ref<Sequence>> activeSequences;              // by what is held
    PerElement<OriginalSprite> activeOriginalSprites;       // likewise
};

}  // namespace Kelmo::Junior
