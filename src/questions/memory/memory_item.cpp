#include "questions/memory/memory_item.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "questions/memory/memory_question_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(MemoryItem,
    property<&T::content, &T::feedBackBorderImage, &T::cardFace, &T::backImage, &T::sparkles>(),
    property<&T::bounceCurve, &T::feedbackColor, &T::correctColor, &T::wrongColor, &T::noColor>(),
    on<&T::KillAnimation>(MemoryQuestionSignals::cmd_Card_Kill_Animation))

void MemoryItem::AfterAwake() {
    content->GetBelow<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void MemoryItem::SetSize(float size) {
    node->preferred = {size, size};
    content->size = {size, size};
}

// ---- dealing ----

void MemoryItem::ApplyModel(const Ref<MemoryItemModel>& card, const Places& around) {
    model = card;
    places = around;
    cardFace->ApplyModel(*model->model);
    backImage.Get<Picture>(true);
    locked = true;
    cardStartSequence = Animate(EndsWhen::SwitchedOff).Wait(Random::Between(1, 1.2f));
    FlipToFront(*cardStartSequence);
    if (model->isMemory) FlipToBack(cardStartSequence->Wait(model->show_time));
    cardStartSequence->Call([this] {
        locked = false;
        bus->Publish(MemoryQuestionSignals::cmd_Start_Question);
    });
}

void MemoryItem::Turn(Sequence& sequence, bool toFront) {
    sequence.Append(To<&Node::rotation, &Vec3::y>(*content, toFront ? 90 : -90, 0.2f))
        .Join(To<&Node::scale>(*content, {1.4f, 1.4f, 1}, 0.2f))
        .Call([this, toFront] { backImage.Get<Picture>(!toFront); })
        .Append(To<&Node::rotation, &Vec3::y>(*content, 0, 0.2f))
        .Join(To<&Node::scale>(*content, {1, 1, 1}, 0.2f));
}

void MemoryItem::TurnAboveOthers(Sequence& sequence, bool toFront) {
    sequence.Call([this] { FlipStageCard(); });
    Turn(sequence, toFront);
    sequence.Call([this] { ResetStageCard(); });
}

void MemoryItem::ResetStageCard() {
    content->SetParent(*node);
    content->position = {};
}

// ---- picking ----

void MemoryItem::WhenClicked() {
    if (locked) return;
    locked = true;
    cardClickedSequence = Animate();
    ShowSelectFeedback(*cardClickedSequence);
    cardClickedSequence->Call([this] { bus->Publish(MemoryQuestionSignals::cmd_Card_Flip, Ref<MemoryItem>(*this)); });
}

void MemoryItem::ShowSelectFeedback(Sequence& sequence) {
    if (model->isMemory) TurnAboveOthers(sequence, true);
    ShowBorder(sequence, feedbackColor);
}

void MemoryItem::ShowBorder(Sequence& sequence, Color color) {
    sequence.Call([this] { feedBackBorderImage->node->SetActive(true); })
        .Append(To<&Picture::color>(*feedBackBorderImage, color, 0.1f));
}

void MemoryItem::ShowResult(bool correct, bool isLeft) {
    isCorrectlyAnswered = correct;
    positionLeft = isLeft;
    correct ? StashResult() : ResetResult();
}

// ---- a found pair meets in the middle and flies into the collection ----

Vec2 MemoryItem::CalculateCardPos(bool isLeft) const {
    const float aside = content->size.x / 2 + 24;
    return {isLeft ? -aside : aside, 0};
}

void MemoryItem::StashResult() {
    sparkles->Play();
    SafeKill(cardStashSequence);
    cardStashSequence = Animate();
    ShowBorder(*cardStashSequence, correctColor);
    cardStashSequence->Wait(0.15f)
        .Append(To<&Node::position>(*content, CalculateCardPos(positionLeft), positionLeft ? 0.3f : 0.35f, bounceCurve))
        .Wait(model->correct_show_time)
        .Append(To<&Node::StagePosition, &Node::SetStagePosition>(
            *content, places.collectionButton->StagePosition(), 0.2f, ease::InQuint))
        .Join(To<&Node::scale>(*content, {0.2f, 0.2f, 1}, 0.2f, ease::InSine))
        .Call([this] { Stash(); });
}

void MemoryItem::Stash() {
    animationDone = true;
    bus->Publish(MemoryQuestionSignals::cmd_Card_Stash, Ref<MemoryItem>(*this));
}

void MemoryItem::Collect(Node& grid) {
    feedBackBorderImage->node->SetActive(false);
    content->scale = {1, 1, 1};
    content->SetParent(grid);
}

// ---- a wrong one shakes and turns back ----

void MemoryItem::ResetResult() {
    SafeKill(cardResetSequence);
    content->rotation.z = 0;  // a shake that is cut short would leave it askew
    cardResetSequence = Animate();
    ShowBorder(*cardResetSequence, wrongColor);
    cardResetSequence->Wait(Random::Between(0, 0.2f))
        .Append(Punch<&Node::rotation, &Vec3::z>(*content, 10, 0.5f))
        .Wait(0.6f)
        .Append(To<&Picture::color>(*feedBackBorderImage, noColor, 0.1f))
        .Call([this] { feedBackBorderImage->node->SetActive(false); });
    if (model->isMemory) TurnAboveOthers(*cardResetSequence, false);
    cardResetSequence->Call([this] { locked = false; });
}

// ---- the child looks at its collection meanwhile ----

void MemoryItem::KillAnimation() {
    if (!locked || animationDone) return;
    SafeKill(cardClickedSequence);
    if (!isCorrectlyAnswered) return ResetResult();
    SafeKill(cardStashSequence);
    cardStashSequence = Animate()
        .Wait(0.2f)
        .Append(To<&Node::position>(*content, {positionLeft ? -180.0f : 180.0f, 0}, 0.2f, bounceCurve))
        .Wait(0.2f)
        .Append(To<&Node::position>(*content, {10, -10}, 0.2f, ease::InQuint))
        .Join(To<&Node::scale>(*content, {1, 1, 1}, 0.4f, ease::InSine))
        .Call([this] { Stash(); });
}

// What is under way ends at once, so that no card is left between two states.
void MemoryItem::OnDisabled() {
    for (const Ref<Sequence>& sequence : {cardClickedSequence, cardResetSequence, cardStashSequence})
        SafeKill(sequence, true);
}

}  // namespace Kelmo::App::Mission
