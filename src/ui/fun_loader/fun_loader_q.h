// A firefly of the fun loader. At each edge of the screen it blinks, turns, speeds up and gets another eye colour.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/physics/colliders.h"
#include "engine/physics/rigidbody.h"

namespace Kelmo {

class FunLoaderQ : public BehaviourV2, public ContactHandler {
    DESCRIBED
public:
    void SetSpawnPosition(Vec3 onStage) { node->SetStagePosition(onStage); }
    Rigidbody& GetRigidbody2D() const { return *rigidbody2D; }
    float GetForce() const { return force; }

    void StartBreathingTween();
    void StopBreathingTween();
    void Blink();
    void ApplyRandomForceAndDirection();
    void ApplyRandomRotation();
    void ApplyRandomColor();
    void AddForce();
    void UpdateSpriteAppearance(const Ref<Sprite>&, bool glowEnabled);

private:
    void AfterAwake() override { rigidbody2D = node->Get<Rigidbody>(); }
    void OnTriggerEnter(const Contact&) override;

    Ref<KelmoColors> kelmoColors;
    Ref<Rigidbody> rigidbody2D;
    Ref<Picture> pupilSvgImage, glowSvgImage;
    Ref<Sprite> eyeClosedSprite, eyeOpenedSprite;
    std::vector<EKelmoColor> pupilColors{EKelmoColor::AzurePrimary,  EKelmoColor::GreenNeon,
                                         EKelmoColor::PurplePrimary, EKelmoColor::MagicPinkPrimary,
                                         EKelmoColor::SeaNeon,       EKelmoColor::YellowPrimary};
    float force = 10, maxSpeed = 10, minSpeed = 5;  // metres a second
    float breathingMaxScale = 1.1f, breathingTweenDuration = 0.75f;
    Ref<Sequence> blinkingTween, breathingTween;
};

Quaternion RandomTurn();  // about the screen's normal

}  // namespace Kelmo
