#include "junior/island/signpost.h"
#include "core/utilities/extensions.h"
#include "junior/blocks/pattern_card.h"
#include "junior/elements/hop_beside.h"

namespace Kelmo::Junior {

DESCRIBE(Signpost, extends<Component>())

void Signpost::OnEnabled() {
    CameraController& camera = Use<CameraController>();
    camera.OnCameraModeTransitionRequested.Add(WhileOn(), [this](CameraModes mode) { HandleCameraModeChange(mode); });
    Element().OnInteractedWith.Add(WhileOn(), [this](auto& interactor) { TriggerInteractedWith(interactor); });
}

// Whoever has come to read it hops to its side, so as not to stand before the board; then the others find a free one.
void Signpost::TriggerInteractedWith(ElementBehaviourManager& interactor) {
    Use<CameraController>().RequestCameraToSignPostMode(*node);
    stepAside = HopBeside(interactor, Element());
    (stepAside ? *stepAside : Animate()).Call([this] { ClearSign(Element()); });
}

void Signpost::HandleCameraModeChange(CameraModes mode) {
    SafeKill(stepAside, true);  // the child wants to go on
    Element().GetBehaviourById(EBehaviourId::UserDrag)->SetEnabled(mode != CameraModes::SignpostMode);
}

void Signpost::ApplyModel(const Ref<Pattern>& pattern) {
    model = pattern;
    const Rect place = Element().Look().Area("board");
    if (!board) board = node->stage.templates.Instantiate("pattern_card", *Element().Look().Joint("all"));
    board->drawOrder = ElementLook::inFront;
    board->position = place.Centre();
    board->scale = Vec3{1, 1, 1} * (place.Size().x / board->size.x);
    board->Get<PatternCard>()->ApplyModel(*pattern);
}

// The post may be mirrored, as any element is that has been moved to the left; what it says must not be.
void Signpost::OnLateUpdate(float) {
    if (board) board->scale.x = std::copysign(board->scale.x, node->scale.x);
}

int Signpost::ReferenceID() const {
    if (model && model->GetElement()) return static_cast<int>(model->GetElement()->model->id);
    Log().Error("No model applied to this sign post");
    return 0;
}

}  // namespace Kelmo::Junior
