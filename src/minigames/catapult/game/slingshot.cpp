#include "minigames/catapult/game/slingshot.h"

#include "core/audio/audio_signals.h"
#include "engine/physics/physics.h"
#include "engine/scene/setting.h"
#include "minigames/catapult/game/aiming.h"
#include "minigames/catapult/game/catapult_signals.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::Catapult {

DESCRIBE(CatapultClickHitbox,
    property<&T::catapultAnimator, &T::catapultCamera, &T::dragBandAudioClip>(),
    child<&T::pouch>(),
    child<&T::lJoint>("band-left"), child<&T::lGoal>("goal-left"),
    child<&T::rJoint>("band-right"), child<&T::rGoal>("goal-right"),
    on<&T::ResetCatapultPosition>(SignalsCatapult::cmd_Reposition_Catapult_Sub_Elements))
DESCRIBE(CatapultPlayer,
    property<&T::slingshotModel, &T::projectileTemplate, &T::catapultClickHitbox, &T::cameraCatapult>(),
    property<&T::catapultReleaseAudioClip>(),
    child<&T::projectileHolder>("holder"),
    on<&T::EnableMovement>(SignalsCatapult::cmd_Set_Player_Movement_Enabled))

// ---- the pouch ----

void CatapultClickHitbox::OnUpdate(float) {
    const Pointer& finger = node->stage.pointers.First();
    if (!movementEnabled) return;
    if (!isDrawn && IsUnder(finger)) Grab();
    if (!isDrawn) return;
    pouch->SetStagePosition(GetNewWorldPosition());
    ShowPull(EaseInExpoNormal(1 - catapultCamera->StageToViewport(finger.position).y));
}

// Where that went down, which may have been before the slingshot was there: children do not wait for it.
bool CatapultClickHitbox::IsUnder(const Pointer& finger) const {
    if (!GameView::IsHeldBy(finger)) return false;
    const Ray ray = catapultCamera->RayAt(finger.pressedAt);
    return Physics::Of(*node)->Pick(ray, catapultCamera->far, {catapultCamera->cullingMask}).has_value();
}

void CatapultClickHitbox::Grab() {
    isDrawn = true;
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, dragBandAudioClip);
}

void CatapultClickHitbox::LetGo() {
    isDrawn = false;
    pouch->SetLocalPosition(pouchStartPos);
    catapultAnimator->SetSpeed(1);
    catapultAnimator->Play("3DSlingshot_Shoot");
}

void CatapultClickHitbox::ShowPull(float share) {
    catapultAnimator->SetSpeed(0);
    catapultAnimator->Play("3DSlingshot_Pull");
    catapultAnimator->Update(std::min(share, 0.99f) * catapultAnimator->StateSeconds());
}

Vec3 CatapultClickHitbox::GetNewWorldPosition() const {
    const Vec2 finger = catapultCamera->StageToViewport(node->stage.pointers.First().position);
    const Vec3 place = catapultCamera->ViewportToWorld({finger.x, finger.y, 1});
    return {std::clamp(place.x, minXPosition, maxXPosition), place.y, place.z};
}

void CatapultClickHitbox::StretchBands() {
    for (const auto& [band, goal] : {std::pair(lJoint, lGoal), {rJoint, rGoal}}) {
        band->LookAt(goal->StagePosition());
        band->scale.z = (goal->StagePosition() - band->StagePosition()).Length();
    }
}

// ---- the player ----

void CatapultPlayer::AfterAwake() {
    constexpr float lowered = 0.235f;
    modelOriginRotation = slingshotModel->StageRotation();
    if (LiesSideways(node->stage)) cameraCatapult->node->position.y -= lowered;
}

void CatapultPlayer::OnEnabled() { node->stage.Shared<CameraStack>().Insert(2, *cameraCatapult); }
void CatapultPlayer::OnDisabled() { node->stage.Shared<CameraStack>().Remove(cameraCatapult); }

void CatapultPlayer::Initialize(const Ref<CatapultWorldCamera>& worldCamera) {
    parentWorldCamera = worldCamera;
    projectileShooter = worldCamera->node->Get<CatapultProjectileShooter>();
    projectileShooter.Lock()->SetPlayer(*this);
    OnCatapultReposition();
}

void CatapultPlayer::OnCatapultReposition() {
    projectile = node->stage.templates.Instantiate(projectileTemplate, *projectileHolder);
    projectile->scale = projectileScale;
    restingPlace = projectile->StagePosition();
    projectileShooter.Lock()->EnableAimBeam();
    EnableMovement(true);
    catapultClickHitbox->StretchBands();
    slingshotModel->Get<CanvasGroup>()->alpha = 0;
    FadeTo(1, 0.25f);
}

void CatapultPlayer::EnableMovement(bool isEnabled) {
    movementEnabled = isEnabled;
    catapultClickHitbox->SetEnabledMovement(isEnabled);
    if (const Ref<CatapultWorldCamera> camera = parentWorldCamera.Lock()) camera->SetEnabledMovement(isEnabled);
}

Vec3 CatapultPlayer::GetCurrentProjectilePositionOnScreen() const {
    return cameraCatapult->WorldToScreen(projectile->StagePosition());
}

// The view tilts up with the pull, which brings the lowest answers behind the slingshot: it lets them shine through.
// When the app leaves the screen, or a dialog opens under the hand, nothing is fired.
void CatapultPlayer::OnUpdate(float seconds) {
    if (!catapultClickHitbox->isDrawn) return;
    const Pointer& finger = node->stage.pointers.First();
    const bool isReady = node->stage.Shared<CatapultGame>().currentGameState == CatapultGameState::Ready;
    if (finger.wentUp && (isReady || movementEnabled)) return IsPulled(finger) ? Release() : ReturnToBase();
    if (!GameView::IsHeldBy(finger)) return ReturnToBase();
    float& alpha = slingshotModel->Get<CanvasGroup>()->alpha;
    alpha = std::max(0.45f, alpha - 2 * seconds);
}

// A tap is no shot.
bool CatapultPlayer::IsPulled(const Pointer& finger) const {
    constexpr float least = 0.012f;  // of the screen's height
    return (finger.position - finger.pressedAt).Length() > least * node->stage.Root().Bounds().Size().y;
}

void CatapultPlayer::Release() {
    catapultClickHitbox->SetEnabledMovement(false);
    shot();
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, catapultReleaseAudioClip);
    catapultClickHitbox->LetGo();
    projectile->SetActive(false);
    projectileShooter.Lock()->Shoot(*node);
    FadeTo(1);
    Animate().Wait(0.15f).Append(By<&Node::position, &Vec2::y>(*slingshotModel, -1.3f, 0.3f, ease::InBack));
}

void CatapultPlayer::ReturnToBase() {
    catapultClickHitbox->LetGo();
    FadeTo(1);
    Animate().Append(To<&Node::StageRotation, &Node::SetStageRotation>(*slingshotModel, modelOriginRotation, 0.33f));
    parentWorldCamera.Lock()->MoveCameraBackToOrigin();
    projectileShooter.Lock()->HideAimBeam();
}

void CatapultPlayer::FadeTo(float alpha, float seconds) {
    Animate().Append(To<&CanvasGroup::alpha>(*slingshotModel->Get<CanvasGroup>(), alpha, seconds));
}

}  // namespace Kelmo::Catapult
