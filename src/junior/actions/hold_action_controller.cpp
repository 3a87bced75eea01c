/*
 * Hangs an element on a hold point and drops it again, with separate tables for who holds what,
 * which movement runs and which picture was replaced. Execute empties the point, attaches the
 * target at once and lets it glide into place; Arrive then changes the picture and records the
 * hold. Cancel goes by what hangs on the point, so it also drops a target that is still gliding
 * in.
 */
#include "junior/actions/hold_action_controller.h"
#include "core/utilities/extensions.h"
#include "junior/actions/move_action_controller.h"

namespace Kelmo::Junior {

constexpr float holdSeconds = 0.25f;

Ref<ElementBehaviourManager> HoldActionController::HeldAt(const Node& point) {
    return point.Children().empty() ? nullptr : point.Children().front()->Get<ElementBehaviourManager>();
}

// The holder owns the movement, and one that is under way is finished: no holder waits in vain for what has been
// eaten or snatched meanwhile.
void HoldActionController::Execute(const HoldEvent& hold) {
    if (!hold.Holder || !hold.Target) {
        Log().Error("HoldActionController: holder or target is null");
        return CallBack(hold.OnComplete);
    }
    ElementBehaviourManager& target = *hold.Target;
    target.PlaySound(hold.AudioClip);
    SetAnimatorSpeed(*hold.Holder, 1);
    // HeldAt looks at the first child alone, so the point has to be empty before another element
    // is attached.
    Cancel(*hold.Holder, *hold.TargetTransform);

    // An attached target may have a holder who waits for it; one that is falling after a drop is
    // detached, and its movement is merely cut off.
    SafeKill(activeSequences.Take(target), target.IsAttached());
    target.StopBodyTweens();
    target.SetInputEnabled(false);
    target.AttachTo(*hold.TargetTransform);
    Node& held = *target.node;
    activeSequences.Put(
        target, hold.Holder->Animate()
                    .Append(To<&Node::LocalPosition, &Node::SetLocalPosition>(held, {}, holdSeconds, ease::OutBack))
                    .Join(target.ScaleTo(1, holdSeconds, ease::OutBack))
                    .Join(To<&Node::LocalRotation, &Node::SetLocalRotation>(held, {}, holdSeconds, ease::OutBack))
                    .WhenDone([this, hold] { Arrive(hold); }));
}

void HoldActionController::Arrive(const HoldEvent& hold) {
    // The target may be gone by now. The holder is called back all the same.
    if (hold.Target && !hold.AlternativeSprite.empty()) {
        // Noted before Show replaces it, as Cancel takes the former picture from here.
        activeOriginalSprites.Put(*hold.Target, {hold.Target->Look().Shown()});
        hold.Target->Look().Show(hold.AlternativeSprite);
    }
    activeHolds.Put(*hold.Holder, hold.Target);
    CallBack(hold.OnComplete);
}

void HoldActionController::Cancel(ElementBehaviourManager& holder, const Node& point) {
    const Ref<ElementBehaviourManager> held = HeldAt(point);
    if (!held) return;
    held->Look().Show(activeOriginalSprites.Take(*held).Sprite);
    held->StopBodyTweens();
    held->Detach();

    const Vec3 feet = holder.Position();
    // Half a unit from the feet, or less where the ground ends sooner; with no ground on the way
    // it is the feet themselves.
    const Vec3 dropPoint = Use<MoveActionController>().LastPointOnGround(feet, feet + way::back * 0.5f);
    SafeKill(activeSequences.Take(*held));
    activeSequences.Put(*held, held->AnimateBody()
                                   .Append(held->MoveTo(dropPoint, holdSeconds, ease::InQuad))
                                   .Join(held->ScaleTo(1, holdSeconds, ease::InQuad))
                                   .WhenDone([&dropped = *held] { dropped.SetInputEnabled(true); }));
    // A target still gliding in has no hold recorded yet, and a record of another element must
    // stay.
    if (IsBeingTracked(holder, *held)) ForceClear(holder);
}

bool HoldActionController::IsBeingTracked(const ElementBehaviourManager& holder,
                                          const ElementBehaviourManager& target) {
    const Weak<ElementBehaviourManager>* const held = activeHolds.Find(holder);
    return held && held->Refers(target);
}

}  // namespace Kelmo::Junior
