#include "minigames/hosting/game_view.h"

#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/physics/physics.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(GameView, on<&T::StandAbove>(MissionSignals::cmd_question_stand_above))

void CameraStack::Insert(int index, WorldCamera& camera) {
    Remove(camera);
    camera.order = index;
    cameras.emplace_back(Ref<WorldCamera>(camera));
    world = Ref<Node>(*camera.node->WorldNode());
}

void CameraStack::Remove(const Ref<WorldCamera>& camera) {
    std::erase_if(cameras, [&](const Weak<WorldCamera>& each) { return !each.Get() || each.Get() == camera.Get(); });
}

void CameraStack::Close(const Node& scene) {
    for (const Ref<WorldCamera>& camera : scene.GetAllBelow<WorldCamera>(false)) Remove(camera);
    if (world.Get() && world.Get()->Parent() == &scene) world = {};
}

std::vector<Ref<WorldCamera>> CameraStack::Cameras() const {
    std::vector<Ref<WorldCamera>> running;
    for (const Weak<WorldCamera>& camera : cameras)
        if (camera.Get() && camera.Get()->IsRunning()) running.push_back(camera.Lock());
    std::ranges::sort(running, {}, &WorldCamera::order);
    return running;
}

bool GameView::IsUnder(const Pointer& pointer) { return !pointer.over || pointer.over->Get<GameView>(); }

bool GameView::IsHeldBy(const Pointer& pointer) {
    const Ref<Node>& view = pointer.pressed;
    return view && view->Get<GameView>() && view->stage.TopmostAt(pointer.pressedAt) == view;
}

// The world slides in and out with its screen.
void GameView::OnLateUpdate(float) {
    const Vec2 place = node->StagePosition().Flat();
    const Ref<Node> world = node->stage.Shared<CameraStack>().ShownWorld();
    if (!world) return;
    world->SetStagePosition({place.x, place.y, 0});
    world->Get<World>()->coveredBelow = coveredBelow;
}

void GameView::OnDisabled() {
    SafeKill(steppingBack);
    coveredBelow = 0;
}

void GameView::StandAbove(Vec2 taken) {
    SafeKill(steppingBack);
    steppingBack = Animate().Append(
        To<&GameView::coveredBelow>(*this, taken.y / node->stage.Root().rect.Size().y, 0.4f, ease::OutCubic));
}

void GameView::OnPointerDown(Pointer& pointer) {
    for (const Ref<WorldCamera>& camera : node->stage.Shared<CameraStack>().Cameras() | std::views::reverse) {
        const Ray ray = camera->RayAt(pointer.position);
        const std::optional<Hit> hit = Physics::Of(*camera->node)->Pick(ray, camera->far, {camera->cullingMask});
        pressed = hit ? hit->collider->node->GetAbove<PressHandler>() : nullptr;
        if (pressed) return pressed->OnPointerDown(pointer);
    }
}

void GameView::OnPointerUp(Pointer& pointer) {
    if (const Ref<PressHandler> handler = std::exchange(pressed, nullptr)) handler->OnPointerUp(pointer);
}

void GameView::Draw(Painter& painter) {
    const Ref<Node> world = node->stage.Shared<CameraStack>().ShownWorld();
    if (!world || !world->IsActive()) return;
    world->BeginDrawing(painter);
    world->EndDrawing(painter);
}

}  // namespace Kelmo
