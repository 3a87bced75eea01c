/*
 * Shows the spots of the matching game, lays them out in curved rows and plays what happens when
 * they are tapped, matched or rewarded. Spots are dealt to the rows first, and the rows then fit
 * their curves to the number they received. A tap animates its spot and raises an event; the spot
 * itself knows nothing of groups and waits to be told that it was matched or must turn back. The
 * reward box swaps its pictures in a timed sequence of its own.
 */
#include "junior/matching/matching_board.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

DESCRIBE(CircleDistributionItem, child<&T::ground>(), child<&T::picture>(), child<&T::labelText>("label"))
DESCRIBE(MatchingGameSpot, property<&T::startScale, &T::labelStartScale>())
DESCRIBE(SpotRow, child<&T::spots>(), child<&T::start>(), child<&T::bend>(), child<&T::end>())
DESCRIBE(SpotAssignmentUtility, property<&T::layoutRows>())
DESCRIBE(MatchingRewardBox, child<&T::box>(), child<&T::reward>(), child<&T::completionParticles>())

static Vec3 Times(float scale) { return {scale, scale, 1}; }

void CircleDistributionItem::Initialize(const MatchingSpotModel& spot, const MatchItemModel& item, bool isFaceUp) {
    constexpr float captionSize = 56;
    ShowSprite(*ground, isFaceUp ? spot.SpotImageVisible : spot.SpotImageHidden);
    ShowSprite(*picture, isFaceUp ? item.image : nullptr);
    labelText->text = isFaceUp ? item.text : "";
    // Without an image the label keeps the place and size it has, as the text alone is the
    // content.
    if (!item.image) return;
    labelText->node->position = {0, -140};
    labelText->style.size = captionSize;
}

// ---- a spot ----

void MatchingGameSpot::OnCreated() {
    look = node->Get<CircleDistributionItem>();
    look->ground->node->scale = look->picture->node->scale = Times(startScale);
    look->labelText->node->scale = Times(labelStartScale);
}

void MatchingGameSpot::ApplySpotModel(const MatchingGameModel& game) {
    spotModel = game.matching_spot;
    isMemory = game.Type() == EMatchingLogic::Memory;
}

// Needs ApplySpotModel first, because turning the spot reads both the spot's model and whether
// this is a memory game.
void MatchingGameSpot::ApplyItemModel(const Ref<MatchItemModel>& item) {
    itemModel = item;
    Turn(false);
}

// Outside a memory game the item shows its face whatever is asked for, so selecting and
// deselecting change only its scale.
void MatchingGameSpot::Turn(bool isFaceUp) { look->Initialize(*spotModel, *itemModel, isFaceUp || !isMemory); }

void MatchingGameSpot::OnPointerDown(Pointer&) {
    if (!interactable) return;
    Use<AudioController>().PlaySFX(this, spotModel->SpotTappedAudio);
    // A first tap reports itself later, from the end of its animation, while a tap on a selected
    // spot is reported at once.
    if (!isSelected) return SelectSpot();
    DeSelectSpot();
    OnSpotDeselected(*this);
}

void MatchingGameSpot::SelectSpot() {
    Turn(true);
    // Taps are ignored until the spot counts as selected, so that it can't be reported twice or
    // taken back halfway.
    interactable = false;
    // 0.3 s of growing and 0.5 s of waiting pass before the listeners hear of it. The flags are
    // set before the event, since a listener may deselect or match this very spot and must have
    // the last word.
    ScaleItem(1.5f, labelStartScale * 1.35f, 0.3f, ease::OutBack).Wait(0.5f).Call([this] {
        isSelected = interactable = true;
        OnSpotSelected(*this);
    });
}

void MatchingGameSpot::DeSelectSpot() {
    Turn(false);
    interactable = true;
    isSelected = false;
    ScaleItem(1, labelStartScale, 0.25f, ease::InBack);
}

void MatchingGameSpot::SpotMatched(const Node& rewardBox) {
    interactable = false;
    // The box is elsewhere in the tree, so its place on the stage is brought into this spot's own
    // coordinates, in which the picture and label move.
    const Vec2 box = (node->ToStage().Inverse() * rewardBox.StagePosition()).Flat();
    ScaleItem(0, 0, 0.8f, ease::InBack)
        .Join(To<&Node::position>(*look->picture->node, box, 0.8f, ease::InBack))
        .Join(To<&Node::position>(*look->labelText->node, box, 0.8f, ease::InBack))
        .Append(To<&Node::scale>(*look->ground->node, Times(0), 0.5f, ease::InBack));
}

Sequence& MatchingGameSpot::ScaleItem(float pictureScale, float labelScale, float seconds, const Ease& ease) {
    // One sequence at a time may scale the item; an older one would pull against the new one.
    SafeKill(selectionSequence);
    selectionSequence = Animate()
                            .Append(To<&Node::scale>(*look->picture->node, Times(pictureScale), seconds, ease))
                            .Join(To<&Node::scale>(*look->labelText->node, Times(labelScale), seconds, ease));
    return *selectionSequence;
}

// What the last group has in common is the lesson, and a quick child must not miss it.
Routine MatchingGameSpot::SayName(std::function<void()> callback) {
    AudioController& audio = Use<AudioController>();
    co_await audio.WaitToSpeak(EAudioPriorityType::Standard);
    audio.PlayVoice(this, itemModel->item_audio);
    if (!callback) co_return;
    // The callback waits for the length of the recording, so what it starts follows the item's
    // name.
    co_await Seconds(SecondsOf(itemModel->item_audio));
    callback();
}

// ---- the rows ----

MatchingGameSpot& SpotRow::AddSpot() {
    const Ref<Node> spot = node->stage.templates.Instantiate("matching_spot", *spots);
    node->Get<Spline3DLayout>()->EnableElementAt(static_cast<int>(spot->Order()));
    return *spot->Get<MatchingGameSpot>();
}

void SpotRow::ClearSpots() {
    node->Get<Spline3DLayout>()->ClearElements();
    // Walks over a copy, as destroying a child changes the list of children.
    for (const Ref<Node>& spot : std::vector(spots->Children())) spot->DestroyNow();
}

// A parabola, with its peak at the row's own place.
void SpotRow::UpdateRowLayout() {
    constexpr float spacing = 370, sinking = 0.028f / worldUnit;
    // Half the length of the row: 3 spots give 370, and a single one gives 0, which puts all three
    // points in one place. The count becomes a float before 1 is taken off, so an empty row can't
    // wrap around.
    const float reach = spacing * (static_cast<float>(spots->Children().size()) - 1) / 2;
    const float drop = sinking * reach * reach;
    start->position = {-reach, -drop};
    // On a quadratic curve the middle is a quarter of each end plus half of the bend, so this
    // height brings it to exactly 0.
    bend->position = {0, drop};
    end->position = {reach, -drop};
    node->Get<Spline3DLayout>()->UpdateLayout();
}

std::vector<Ref<MatchingGameSpot>> SpotAssignmentUtility::AssignSpots(const MatchingGameModel& game,
                                                                      std::vector<Ref<MatchItemModel>> items) {
    for (const Ref<SpotRow>& row : layoutRows) row->ClearSpots();
    Shuffle(items);
    std::vector<Ref<MatchingGameSpot>> spots;
    for (const Ref<MatchItemModel>& item : items) {
        // With 2 rows and 5 items the first row gets 3 and the second 2. There must be at least
        // one row.
        MatchingGameSpot& spot = layoutRows[spots.size() % layoutRows.size()]->AddSpot();
        spot.ApplySpotModel(game);
        spot.ApplyItemModel(item);
        spots.push_back(spot);
    }
    // Only now is the number of spots in each row final, and the curve's length depends on it.
    for (const Ref<SpotRow>& row : layoutRows) row->UpdateRowLayout();
    return spots;
}

// ---- the box ----

void MatchingRewardBox::ApplyModel(const MatchingGameModel& game) {
    rewardModel = game.reward;
    ShowSprite(*box, rewardModel->image_closed);
    ShowSprite(*reward, rewardModel->image_reward);
    reward->node->scale = Times(0);
}

void MatchingRewardBox::OpenRewardBox() {
    const bool hasReward = rewardModel->image_reward != nullptr;
    // The wait leaves time for the camera; without a reward picture the box opens at once, and no
    // voice follows.
    Animate()
        .Wait(hasReward ? 3 : 0)
        .Call([this] { SwapOpenSpriteAndEffect(); })
        .Append(To<&Node::scale>(*reward->node, Times(1), 0.4f))
        .Join(JumpBy<&Node::position>(*reward->node, {-5 * worldUnit, 0}, 2 * worldUnit, 0.4f))
        .Call([this, hasReward] { PlayRewardAudio(hasReward); });
}

void MatchingRewardBox::PlayRewardAudio(bool hasReward) {
    if (hasReward) Use<AudioController>().PlayVoice(this, rewardModel->reveal_audio);
}

void MatchingRewardBox::SwapOpenSpriteAndEffect() {
    ShowSprite(*box, rewardModel->image_open);
    completionParticles->Play();
}

}  // namespace Kelmo::Junior
