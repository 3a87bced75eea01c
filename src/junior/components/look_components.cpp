#include "junior/components/look_components.h"
#include "engine/world/world.h"
#include "junior/elements/hop_beside.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

DESCRIBE(FloatingAnimation, extends<Component>())
DESCRIBE(VisibilityTracker, extends<Component>())
DESCRIBE(ShelterSprite, extends<Component>())

void FloatingAnimation::OnEnabled() {
    Node& picture = *node->Get<ElementLook>()->picture;
    floatingTween = Animate(EndsWhen::SwitchedOff)
                        .Append(By<&Node::position, &Vec2::y>(picture, 0.15f, 1.5f, ease::InOutSine))
                        .Repeat(endless, Loop::BackAndForth);
}

void FloatingAnimation::SetPaused(bool paused) {
    if (floatingTween) floatingTween->paused = paused;
}

void VisibilityTracker::OnLateUpdate(float) {
    const CameraModes mode = Use<CameraController>().GetCurrentCameraMode();
    const bool followsTheChild = mode == CameraModes::PlayMode || mode == CameraModes::MivoHouse;
    const Ref<World> world = World::Of(*node);
    if (!followsTheChild || !world || !world->MainCamera()) return;
    if (IsInSight(*node->Get<ElementBehaviourManager>()) == isVisible) return;
    isVisible = !isVisible;
    isVisible ? OnBecameVisibleAction() : OnBecameInvisibleAction();
}

void ShelterSprite::SetShelterState(bool isFull) {
    const Ref<ElementBehaviourManager> element = node->Get<ElementBehaviourManager>();
    if (const IShelter* const shelter = element->Model().As<IShelter>())
        element->Look().Show(isFull ? shelter->FullSprite : shelter->EmptySprite);
}

}  // namespace Kelmo::Junior
