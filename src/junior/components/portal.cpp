#include "junior/components/portal.h"
#include "core/utilities/extensions.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/world/area_controller.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

DESCRIBE(PortalAreaContextApplier, extends<Component>())
DESCRIBE(Portal, extends<Component>())
DESCRIBE(DoorStateHandler, extends<Component>())
DESCRIBE(DoorWings, extends<Component>())

static PortalModel* PortalModelOf(const Node& node) {
    PortalModel* const model = node.Get<ElementBehaviourManager>()->Model().As<PortalModel>();
    if (!model) Log().Error("model is not a portal model");
    return model;
}

void PortalAreaContextApplier::ApplyAreaContext(const PortalModel& areaModel) {
    PortalModel* const model = PortalModelOf(*node);
    if (!model) return;
    model->next_world_href = areaModel.next_world_href;
    model->theme = areaModel.theme;
    model->theme_image_url = areaModel.theme_image_url;
    model->total_areas = areaModel.total_areas;
    model->completed_areas = areaModel.completed_areas;
    model->is_completed = areaModel.is_completed;

    std::string state(NameOf(model->Theme()));
    std::ranges::replace(state, '_', '-');
    node->Get<ElementLook>()->ShowState(state);
}

// ---- the view ----

void Portal::OnStarted() {
    const PortalModel* const model = PortalModelOf(*node);
    if (!model || model->theme_image_url.empty()) return;
    Use<RuntimeImageController>().Load(model->theme_image_url, {0.5f, 0},
                                       Guarded(*this, [this](const Ref<Sprite>& picture) { ShowView(picture); }));
}

void Portal::ShowView(const Ref<Sprite>& picture) {
    if (!picture) return;
    const Ref<ElementLook> look = node->Get<ElementLook>();
    const Rect opening = look->Area("view");
    Node& view = look->Joint("view")->AddChild("theme");
    view.size = opening.Size();
    view.position = opening.Centre();
    view.drawOrder = look->Part("view")->drawOrder;
    view.Add<Picture>().sprite = picture;
}

// ---- opening ----

constexpr float leftOpen = -1.3f, rightOpen = 1.15f;

// In a world that was completed before, it is simply there, and open.
void DoorStateHandler::OnCreated() {
    const Ref<ElementLook> look = node->Get<ElementLook>();
    leftDoor = look->Joint("wing-left");
    rightDoor = look->Joint("wing-right");
    leftClosed = std::exchange(leftDoor->position.x, leftOpen);
    rightClosed = std::exchange(rightDoor->position.x, rightOpen);
}

void DoorStateHandler::OnEnabled() {
    Use<AreaController>().OpenDoor.Add(WhileOn(), std::bind_front(&DoorStateHandler::OpenDoorAnimation, this));
}

void DoorStateHandler::OpenDoorAnimation(const std::function<void()>& callback) {
    constexpr float untilItIsOpen = 4.2f;
    Use<CameraController>().RequestCameraToFocusOnElementMode(*node, untilItIsOpen);
    node->scale = {};
    leftDoor->position.x = leftClosed;
    rightDoor->position.x = rightClosed;
    SafeKill(doorSequence);
    doorSequence = Animate(EndsWhen::SwitchedOff)
                       .Append(To<&Node::scale>(*node, {1, 1, 1}, 0.6f))
                       .Wait(1)
                       .Call([this] { Use<AreaController>().MoveMivoOutOfWay(); })
                       .Wait(1)
                       .Append(To<&Node::position, &Vec2::x>(*leftDoor, leftOpen, 1))
                       .Join(To<&Node::position, &Vec2::x>(*rightDoor, rightOpen, 1))
                       .Wait(2)
                       .WhenDone(callback);
}

void DoorWings::OnCreated() {
    node->Get<ElementBehaviourManager>()->OnBehaviourStarted.Add(*this, [this](const ElementBehaviour& started) {
        if (started.behaviour_id != EBehaviourId::LoadWorld) return;
        for (const std::string_view name : {"wing-left", "wing-right"})
            if (const Ref<Node> wing = node->Get<ElementLook>()->Joint(name))
                Animate().Append(To<&Node::scale, &Vec3::x>(*wing, 0.24f, 0.8f, ease::InOutSine));
    });
}

}  // namespace Kelmo::Junior
