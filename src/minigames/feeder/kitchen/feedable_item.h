// A cake with a word on it. It is dragged to a monster, or tapped and then sent there by a tap on the monster.
#pragma once

#include "engine/canvas/groups.h"
#include "engine/canvas/layout.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "minigames/feeder/round/feedable_item_model.h"
#include "ui/pairing/pairing_channel.h"

namespace Kelmo {

class Monster;

class FeedableItem : public Component, public IPairableItem {
    DESCRIBED
public:
    static constexpr float jumpSeconds = 0.6f;

    void ApplyModel(const Ref<FeedableItemModel>&);
    const Ref<FeedableItemModel>& GetAnswer() const { return feedableItemModel; }
    bool CanBeFed() const { return state == State::Resting || state == State::Lifted || state == State::Landing; }

    Vec2 InitialPosition() const { return initialPosition; }  // its slot on the belt
    void AnimateInToPosition(Vec2 slot, int index, bool callEventMoveToLane);
    void MoveSlot(Vec2);  // it slides there, at once or when it has come to rest

    Node& element() const override { return *node; }
    bool IsPairableWith(const IPairableItem&) const override { return true; }  // the monster decides
    void PairedWith(IPairableItem& monster) override;
    void PairedUnsuccessful(IPairableItem& monster) override;

    Event<> ItemMovedToTheLane;

private:
    enum class State { Landing, Resting, Lifted, Away, Eaten };

    void OnCreated() override;
    void OnTapped();
    void OnDeselect();
    void OnBeginDrag();
    void OnEndDrag();

    Sequence& Enter(State);  // ends what it was doing, and gives the sequence for what it does now
    Sequence& Land();
    void Lift();
    void ResetFeedableItem();
    Sequence& JumpToMonsterTween(const Monster&, State);
    void ReturnFeedableItemToInitialPositionTween();

    Ref<PairingChannel> pairingChannel;
    std::vector<Ref<Sprite>> flavours;
    Ref<Row> jellyLayoutGroup;
    Ref<Picture> jelly;
    Ref<Text> word;
    Ref<CanvasGroup> touches;

    Ref<FeedableItemModel> feedableItemModel;
    Ref<Sequence> sequence, showHintTween;
    State state = State::Resting;
    Vec2 initialPosition;
    Edges normalPadding;
    bool dragging = false;
};

}  // namespace Kelmo
