/*
 * Moves one cake between its slot, the hand and a monster. Enter is where a movement begins: it
 * ends the running sequence, sets what belongs to the new state and returns an empty sequence for
 * the caller to fill. Land leads back to Resting, and initialPosition holds the slot it returns
 * to, even if that changes on the way. The pairing calls make it Away or Eaten, and then it can't
 * be fed.
 */
#include "minigames/feeder/kitchen/feedable_item.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "minigames/feeder/kitchen/monster.h"
#include "ui/pairing/pairable_items.h"

namespace Kelmo {

DESCRIBE(FeedableItem,
    child<&T::jelly>(),
    child<&T::word>(),
    property<&T::pairingChannel, &T::flavours, &T::jellyLayoutGroup, &T::touches>())

void FeedableItem::OnCreated() {
    normalPadding = jellyLayoutGroup->padding;
    node->Get<TappablePairItem>()->onSelected.Add(*this, [this] { OnTapped(); });
    node->Get<TappablePairItem>()->onDeselected.Add(*this, [this] { OnDeselect(); });
    node->Get<DragPairableItem>()->onDragStart.Add(*this, [this] { OnBeginDrag(); });
    node->Get<DragPairableItem>()->onDragEnd.Add(*this, [this] { OnEndDrag(); });
}

// Its flavour goes by the length of the word, and so gives nothing away.
void FeedableItem::ApplyModel(const Ref<FeedableItemModel>& model) {
    feedableItemModel = model;
    word->text = model->text;
    // There must be at least one flavour, or the remainder divides by zero. With three, a word of
    // length 4 gets flavours[1].
    jelly->sprite = flavours[Utf16Length(model->text) % flavours.size()];
}

Sequence& FeedableItem::Enter(State next) {
    state = next;
    touches->blocksTouches = CanBeFed();
    node->drawOrder = state == State::Landing || state == State::Resting ? 0 : 1;
    // Starts from the normal padding each time, because a tap followed by a drag lifts twice and
    // would otherwise take off 200.
    jellyLayoutGroup->padding = normalPadding;
    if (state == State::Lifted) jellyLayoutGroup->padding.top -= 100;  // it floats a little above the finger
    // A sequence that is cut short can leave the jelly half squashed.
    jelly->node->scale = {1, 1, 1};
    SafeKill(sequence);
    sequence = Animate();
    return *sequence;
}

// ---- on the belt ----

Sequence& FeedableItem::Land() {
    // The callback waits for all the steps the caller appends. MoveSlot then catches up with a
    // slot that was changed during the landing, and does nothing if the cake is already there.
    return Enter(State::Landing).WhenDone([this] {
        state = State::Resting;
        MoveSlot(initialPosition);
    });
}

void FeedableItem::MoveSlot(Vec2 slot) {
    // The slot is kept in every state, but the cake slides only when it rests, so a drop or a drag
    // is not disturbed.
    initialPosition = slot;
    if (state != State::Resting || node->position == slot) return;
    Enter(State::Resting).Append(To<&Node::position>(*node, slot, 0.5f, ease::OutCubic));
}

void FeedableItem::AnimateInToPosition(Vec2 slot, int index, bool callEventMoveToLane) {
    constexpr Vec2 outOfScreen{0, 2200};
    initialPosition = slot;
    node->position = slot + outOfScreen;
    // Each next index waits 0.1 s longer, so the third cake starts 0.2 s after the first.
    Sequence& drop = Land()
        .Wait(0.1f * static_cast<float>(index))
        .Append(To<&Node::position>(*node, slot, 0.35f, ease::InQuad))
        .Append(To<&Node::position>(*node, slot + Vec2{0, 50}, 0.15f))
        .Join(Punch<&Node::scale>(*jelly->node, {-0.25f, 0, 0}, 0.15f))
        .Append(To<&Node::position>(*node, slot, 0.1f))
        .Eased(ease::InOutBounce);
    if (callEventMoveToLane) drop.Call([this] { ItemMovedToTheLane(); });
}

void FeedableItem::ResetFeedableItem() {
    Land()
        .Append(To<&Node::position>(*node, initialPosition, 0.15f, ease::InSine))
        .Join(To<&Node::scale>(*node, {1, 1, 1}, 0.15f))
        .Join(To<&Node::rotation>(*jelly->node, {}, 0.15f))
        .Append(Punch<&Node::scale>(*jelly->node, {-0.15f, 0, 0}, 0.2f, 20));
}

// ---- in the hand ----

// One that is caught while it falls lands first, so that its neighbours make room for it.
void FeedableItem::Lift() {
    // The sequence is held in a local, because completing it runs the callback in Land, which may
    // put a new one in the member.
    if (const Ref<Sequence> landing = sequence; state == State::Landing) SafeKill(landing, true);
    Enter(State::Lifted)
        .Append(To<&Node::scale>(*jelly->node, {1.05f, 0.925f, 1}, 0.15f, ease::InOutSine))
        .Repeat(endless, Loop::BackAndForth);
    node->scale = {1.15f, 1.15f, 1};
    jelly->node->rotation.z = 7.22f;
}

void FeedableItem::OnTapped() {
    Lift();
    // Set after Lift, since finishing a landing puts the cake back on its slot.
    node->position = initialPosition + Vec2{0, worldUnit};
}

void FeedableItem::OnDeselect() {
    // A deselection during a drag must not pull the cake from the finger. One that was just fed is
    // Away or Eaten by now, and stays so.
    if (!dragging && state == State::Lifted) ResetFeedableItem();
}

void FeedableItem::OnBeginDrag() {
    dragging = true;
    Lift();
}

void FeedableItem::OnEndDrag() {
    dragging = false;
    OnDeselect();
}

// ---- to a monster ----

// Its belt takes it away once the monster has swallowed it.
void FeedableItem::PairedWith(IPairableItem& monster) {
    // A tapped cake still has to jump to the mouth. A dragged one is there already and vanishes at
    // once, but enters Eaten first, so that it no longer counts as food.
    if (!pairingChannel->Dragged) return void(JumpToMonsterTween(dynamic_cast<Monster&>(monster), State::Eaten));
    Enter(State::Eaten);
    node->SetActive(false);
}

void FeedableItem::PairedUnsuccessful(IPairableItem& monster) {
    ++feedableItemModel->mistake_count;
    // The jump takes 0.6 s and the wait 3 s, so the cake comes back after 3.6 s.
    JumpToMonsterTween(dynamic_cast<Monster&>(monster), State::Away).Wait(3).WhenDone([this] {
        ReturnFeedableItemToInitialPositionTween();
    });
    if (!feedableItemModel->ShouldShowAnswer()) return;
    SafeKill(showHintTween, true);
    // Has a sequence of its own, apart from the jump. At 1 s the cake has shrunk to nothing, so
    // the word changes unseen.
    showHintTween = Animate().Wait(1).Call([this] { word->text = feedableItemModel->Hint(); });
}

Sequence& FeedableItem::JumpToMonsterTween(const Monster& monster, State next) {
    // Both points are in the stage, while the node's position is measured in its parent, so the
    // way between them is turned to the parent's axes.
    const Vec3 toMouth = node->Parent()->ToStage().Inverse().Turn(monster.MouthPosition() - node->StagePosition());
    const Vec2 way = pairingChannel->Dragged ? Vec2{0, 0.5f * worldUnit} : toMouth.Flat();
    return Enter(next)
        .Append(To<&Node::scale>(*node, {0, 0, 1}, jumpSeconds, ease::Linear))
        .Join(JumpBy<&Node::position>(*node, way, 3 * worldUnit, jumpSeconds));
}

void FeedableItem::ReturnFeedableItemToInitialPositionTween() {
    // The lane may answer by calling MoveSlot. As the cake is still Away, that only changes
    // initialPosition, which the next line uses.
    ItemMovedToTheLane();  // with its hint it may need more room
    node->position = initialPosition + Vec2{0, 300};
    jelly->node->rotation = {};
    // The jump goes down by the same 300 that was added above, and so ends on the slot. The scale
    // has to grow back from zero.
    Land()
        .Append(JumpBy<&Node::position>(*node, {0, -300}, 500, jumpSeconds, 1, ease::InQuart))
        .Join(To<&Node::scale>(*node, {1, 1, 1}, jumpSeconds, ease::InQuart))
        .Append(Punch<&Node::scale>(*jelly->node, {0.1f, 0, 0}, 0.15f));
}

}  // namespace Kelmo
