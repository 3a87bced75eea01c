#include "minigames/dancedj/game/sleeves.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(VinylAnswer,
    property<&T::label, &T::picture, &T::inputReceptor, &T::baseMesh, &T::correctMesh, &T::incorrectMesh>())
DESCRIBE(AnswerTargets)
DESCRIBE(AnswerPositionController,
    property<&T::answers, &T::bottomBoundingEdge, &T::checkingPosition, &T::incorrectPosition, &T::frustrumInfo>(),
    property<&T::twoTargets, &T::threeTargets, &T::fourMobileTargets>())

// ---- one sleeve ----

void VinylAnswer::OnCreated() {
    const Node& record = *inputReceptor->node;
    recordData = {record.Get<Rigidbody>()->settings, record.LocalPosition()};
    DefaultLocalPosition = node->LocalPosition();
    ShowRecord(*baseMesh);
    inputReceptor->mover->HalfwayTargetReached.Add(*this, [this] { MoveAnswerToCheckingPosition(); });
    inputReceptor->mover->arrived.Add(*this, [this] { Answered(); });
}

void VinylAnswer::ResetAnswerBox() {
    SafeKill(motion);
    Node& record = *inputReceptor->node;
    record.SetParent(*node);
    record.SetLocalPosition(recordData.position);
    record.rotation = {};
    record.scale = {1, 1, 1};  // it left a sleeve that may be larger
    Rigidbody& body = *record.Get<Rigidbody>();
    body.SetVelocity({});
    body.SetAngularVelocity({});
    body.settings = recordData.settings;
    ShowRecord(*baseMesh);
    inputReceptor->Reset();
}

void VinylAnswer::ReceiveAnswer(const QuestionData::Answer& shown) {
    answer = shown;
    picture->sprite = answer.image;
    picture->node->SetActive(bool(answer.image));
    label->text = answer.image ? "" : answer.answer;
}

void VinylAnswer::SetFontSize(float size) {
    label->style.size = size;
    label->style.smallestSize = 0;
}

void VinylAnswer::Answered() {
    played();
    ShowAnswerResult();
}

void VinylAnswer::ShowRecord(const Node& mesh) {
    for (const Ref<Node>& each : {baseMesh, correctMesh, incorrectMesh}) each->SetActive(each.Get() == &mesh);
}

Sequence& VinylAnswer::NextMotion() {
    SafeKill(motion);
    motion = Animate(EndsWhen::SwitchedOff);
    return *motion;
}

void VinylAnswer::MoveTo(const Node& place, float seconds, float delay) {
    const Ease softly = ease::InOutQuad;
    NextMotion()
        .Wait(delay)
        .Append(To<&Node::StagePosition, &Node::SetStagePosition>(*node, place.StagePosition(), seconds, softly))
        .Join(To<&Node::StageRotation, &Node::SetStageRotation>(*node, place.StageRotation(), seconds, softly));
}

// ---- all of them ----

std::vector<Vec3> AnswerTargets::GetPositions() const {
    std::vector<Vec3> positions;
    for (const Ref<Node>& target : node->Children()) positions.push_back(target->StagePosition());
    return positions;
}

void AnswerPositionController::Reset(std::size_t count) {
    bottomBoundingEdge->SetActive(false);
    currentVinylAnswer = nullptr;
    SafeKill(seq);
    const AnswerTargets& targets = count == 2 ? *twoTargets : count == 3 ? *threeTargets : *fourMobileTargets;
    const std::vector<Vec3> places = targets.GetPositions();
    for (std::size_t i = 0; i < answers.size(); ++i) {
        answers[i]->node->rotation = {};
        if (i < count) answers[i]->DefaultLocalPosition = places.at(i);
    }
}

void AnswerPositionController::SetOffsetPositions(float xOffset) {
    for (const Ref<VinylAnswer>& sleeve : answers)
        sleeve->node->SetLocalPosition(sleeve->DefaultLocalPosition + Vec3{xOffset, -preAnimateYOffset});
}

void AnswerPositionController::AnimateUp() {
    SafeKill(seq);
    seq = Animate(EndsWhen::SwitchedOff);
    for (const Ref<VinylAnswer>& sleeve : answers) {
        const float height = sleeve->DefaultLocalPosition.y;
        seq->Append(To<&Node::position, &Vec2::y>(*sleeve->node, height, 0.2f, ease::InOutCubic));
    }
    seq->Call([this] { bottomBoundingEdge->SetActive(true); });
}

// At the edges of the screen, but on a wide one no further out than the booth reaches.
void AnswerPositionController::CalculateCheckingPositions() {
    const float size = answers.front()->node->scale.x, widest = 2.4f * size, inset = 0.9f * size;
    const Rect view = frustrumInfo->CalculatePositions(checkingPosition->depth);
    checkingPosition->position.x = std::max(view.min.x, -widest) + inset;
    incorrectPosition->position.x = std::min(view.max.x, widest) - inset;
}

void AnswerPositionController::MoveAnswerToCheckingSpot(const Ref<VinylAnswer>& chosen) {
    SafeKill(seq, true);
    CalculateCheckingPositions();
    currentVinylAnswer = chosen;
    for (float delay = 0; const Ref<VinylAnswer>& sleeve : answers) {
        if (sleeve == chosen)
            sleeve->MoveTo(*checkingPosition, 0.6f, delay);
        else
            sleeve->NextMotion().Wait(delay).Append(By<&Node::position, &Vec2::y>(
                *sleeve->node, -downPosOffset * sleeve->node->scale.y, 0.4f, ease::InOutQuad));
        delay += 0.1f;
    }
}

void AnswerPositionController::MoveCorrectAnswer() {
    currentVinylAnswer->MoveTo(*incorrectPosition, 0.4f);
    for (const Ref<VinylAnswer>& sleeve : answers | std::views::reverse)
        if (sleeve->node->IsSwitchedOn() && sleeve->IsCorrect()) return sleeve->MoveTo(*checkingPosition, 0.6f);
}

}  // namespace Kelmo::App::DanceDJ
