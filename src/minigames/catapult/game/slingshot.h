// The slingshot in the foreground, which has a camera of its own, and the hand on its pouch.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/canvas/groups.h"
#include "engine/scene/stage.h"
#include "engine/sound/audio_clips.h"
#include "engine/world/world_camera.h"

namespace Kelmo::Catapult {

class CatapultWorldCamera;
class CatapultProjectileShooter;

class CatapultClickHitbox : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    void SetEnabledMovement(bool on) { movementEnabled = on; }
    void StretchBands();
    void LetGo();
    static float EaseInExpoNormal(float t) { return std::pow(2.0f, 10 * (t - 1)); }

    bool isDrawn = false;  // from the grab to the shot

private:
    static constexpr float minXPosition = 176.3f, maxXPosition = 177.4f;

    void AfterAwake() override { ResetCatapultPosition(); }
    void OnPointerDown(Pointer&) override {}  // or the finger would touch what stands behind
    void OnUpdate(float) override;
    void OnLateUpdate(float) override { StretchBands(); }
    bool IsUnder(const Pointer&) const;
    void Grab();

    void ResetCatapultPosition() { pouchStartPos = pouch->LocalPosition(); }
    void ShowPull(float share);
    Vec3 GetNewWorldPosition() const;

    Ref<Animator> catapultAnimator;
    Ref<WorldCamera> catapultCamera;
    Ref<Node> pouch, lJoint, lGoal, rJoint, rGoal;  // each band reaches from its joint on the pouch to its goal
    Ref<AudioClip> dragBandAudioClip;
    Vec3 pouchStartPos;
    bool movementEnabled = true;
};

inline constexpr float uprightReach = 0.2f;

// One attempt allows one shot.
class CatapultPlayer : public BehaviourV2 {
    DESCRIBED
public:
    // How far the pouch can be drawn, as a share of the screen's height. Where that is low, the slingshot stands higher
    // to make room for a child's hand.
    static float Reach(const Stage& stage) { return LiesSideways(stage) ? 0.3f : uprightReach; }

    void Initialize(const Ref<CatapultWorldCamera>&);
    void EnableMovement(bool isEnabled);
    void ReturnToBase();
    void Turn(Quaternion by) { slingshotModel->SetStageRotation(modelOriginRotation * by); }

    bool IsAiming() const { return catapultClickHitbox->isDrawn && node->stage.pointers.First().isDown; }
    Vec3 GetCurrentProjectilePositionOnScreen() const;
    Vec3 InitProjectilePositionOnScreen() const { return cameraCatapult->WorldToScreen(restingPlace); }

    Event<> shot;

private:
    static constexpr Vec3 projectileScale{0.3f, 0.3f, 0.3f};

    static bool LiesSideways(const Stage& stage) { return stage.screen.pixels.x > stage.screen.pixels.y; }
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;

    void OnCatapultReposition();
    bool IsPulled(const Pointer&) const;
    void Release();
    void FadeTo(float alpha, float seconds = 0.1f);

    Ref<Node> slingshotModel, projectileHolder;
    std::string projectileTemplate;
    Ref<CatapultClickHitbox> catapultClickHitbox;
    Ref<WorldCamera> cameraCatapult;
    Ref<AudioClip> catapultReleaseAudioClip;

    Quaternion modelOriginRotation;
    Ref<Node> projectile;  // that rests in the pouch
    Vec3 restingPlace;
    Weak<CatapultWorldCamera> parentWorldCamera;
    Weak<CatapultProjectileShooter> projectileShooter;
    bool movementEnabled = false;
};

}  // namespace Kelmo::Catapult
