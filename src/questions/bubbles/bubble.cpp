#include "questions/bubbles/bubble.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(Bubble,
    child<&T::content>(), child<&T::rightMark>(), child<&T::wrongMark>(),
    property<&T::animator, &T::collider, &T::roundPieces, &T::squarePieces>(),
    property<&T::mass, &T::sidewaysDrag, &T::wiggleHertz>(),
    action<&T::DestroyBubble>())

Vec2 BubblePopperUnitManager::StartOf(int column) const {
    const Vec2 unit = canvasSize * (1.0f / static_cast<float>(maxUnit));
    return canvasSize * -0.5f + unit * Vec2{static_cast<float>(column) + 0.5f, -1};
}

int BubblePopperUnitManager::RowAt(float y) const {
    return static_cast<int>(std::nearbyint((y / canvasSize.y + 0.5f) * static_cast<float>(maxUnit)));
}

void Bubble::ApplyModel(const Ref<BubbleModel>& answer, int inColumn, const BubblePopperUnitManager& bath) {
    model = answer;
    column = inColumn;
    units = bath;
    Dress();
    InitializePhysics();
}

void Bubble::Dress() {
    constexpr Vec2 roomForWords{340, 250}, roomForPictures{296, 296};
    ContentModel& shown = *model->model;
    if (shown.hasImageInfo() && !shown.image_url_sprite) {  // the picture has not come
        shown.image_url.clear();
        if (shown.text.empty()) shown.text = "?";
    }
    content->ApplyModel(model->model);
    content->node->rotation.z = Random::Between(-5, 5);
    const bool isRound = !shown.hasImageInfo() && !shown.hasColorInfo();
    content->node->size = isRound ? roomForWords : roomForPictures;
    for (const Ref<Node>& piece : roundPieces) piece->SetActive(isRound);
    for (const Ref<Node>& piece : squarePieces) piece->SetActive(!isRound);
}

void Bubble::InitializePhysics() {
    MoveTo(units.StartOf(column));
    velocity = {0, units.canvasSize.y / worldUnit / Random::Between(model->min_time, model->max_time) + 0.5f};
    oscStartPos = Random::Between(0, 1);
    wiggleHertz += Random::Between(0, 0.5f);
    wiggleForce = static_cast<float>((4 + Random::Below(3)) * (Random::Below(2) ? 1 : -1));
}

// Bubbles pass through each other, so they need no physics but this.
void Bubble::OnPhysicsStep(float seconds) {
    constexpr float gravity = 9.81f;
    age += seconds;
    const float force = isAnswered ? 0 : wiggleForce * std::sin(age * wiggleHertz + oscStartPos);
    velocity.x += (force / mass - velocity.x * sidewaysDrag) * seconds;
    if (isAnswered && !model->is_correct) velocity.y -= gravity * seconds;
}

// It moves with each frame, which is smoother than with each step.
void Bubble::OnUpdate(float seconds) {
    MoveTo(node->position + velocity * (seconds * worldUnit));
    if (units.RowAt(node->position.y) < units.maxUnit + 2) return;
    if (!isAnswered) GiveUpColumn();
    DestroyBubble();
}

// Not past the sides of the bath, where part of its answer would be out of sight.
void Bubble::MoveTo(Vec2 place) {
    const float reach = std::max(units.canvasSize.x - node->size.x, 0.0f) / 2;
    node->position = {std::clamp(place.x, -reach, reach), place.y};
}

void Bubble::StandAsRight() {
    isAnswered = true;
    collider->catchesTouches = false;
    velocity = {};
    Animate().Append(To<&Node::position, &Vec2::y>(*node, 0, 0.6f, ease::OutBack));
    rightMark->SetActive(true);
}

void Bubble::GiveUpColumn() {
    bus->Publish(ExtremeMultiSelectSignals::CLEAROCCUPIER, column);
    model->active_bubbles = std::max(model->active_bubbles - 1, 0);
}

void Bubble::OnPointerDown(Pointer&) {
    if (std::exchange(isAnswered, true)) return;
    collider->catchesTouches = false;
    GiveUpColumn();
    model->frequency = std::max(model->frequency - 1, 0);
    bus->Publish(ExtremeMultiSelectSignals::ONANSWER, model);

    animator->SetTrigger("Pop");
    model->is_correct ? content->SetAnsweredCorrect() : content->SetAnsweredWrong();
    (model->is_correct ? rightMark : wrongMark)->SetActive(true);
}

}  // namespace Kelmo::App::Mission
