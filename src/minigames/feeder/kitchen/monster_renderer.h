// A monster's body: a thick line along a Bézier curve, which dances and wiggles as its mood says. All places are
// those of its node, whose children the control points are.
#pragma once

#include "engine/scene/stage.h"
#include "minigames/feeder/round/score_channel.h"
#include "ui/effects/line_renderer_ui.h"

namespace Kelmo {

class MonsterRenderer : public Component {
    DESCRIBED
public:
    struct Mood {  // of one that is neither happy nor sad
        float lineThickness = 5;  // units of the world, like both amplitudes
        float facePositionPercentage = 0.15f;
        float wiggleAmplitude = 0.05f, wiggleTimeScale = 1;
        float danceAmplitude = 1, danceSpeed = 1;
        float lerpSpeedHead = 4;
        Vec2 DefaultHeadPositionOffset;
    };
    struct BodyPoint {
        Vec2 position;
        float angle;  // of the normal there, in degrees
    };
    using Curve = std::array<Vec2, 4>;

    void InitializeMonster() { BuildMonsterBody(); }  // again, after its control points have been edited
    void SetExcitement(int streak);
    const Mood& CurrentMood() const { return mood; }
    void SetBodyTexture(const Ref<Sprite>& body) { lineRenderer->Sprite = body; }
    void DisableSwayingMovement();

    void Follow(const Ref<Node>& food) { followTransform = food; }
    void StopFollowing();
    void AvoidPosition(Vec3 onStage);
    void SetDefaultHeadPosition();
    void ForceToTargetPosition() { Head().position = HeadPositionTarget; }

    Vec2 HeadPosition() const { return Head().position; }
    BodyPoint GetPositionInBody(float t) const;  // from 0 at the head to 1 at the base

    static Vec2 CalculateCubicBezierPoint(float t, const Curve&);
    static Vec2 CalculateBezierTangent(float t, const Curve&);

private:
    void OnCreated() override;
    void OnLateUpdate(float seconds) override;

    void BuildMonsterBody();
    void MoveHead(float seconds);
    void UpdatePositions();
    Node& Head() const { return *controlPoints[0]; }
    Vec2 FromStage(Vec3 onStage) const { return (node->ToStage().Inverse() * onStage).Flat(); }
    double Time() const { return node->stage.clock.game; }

    Ref<MonsterFeederScoreChannel> scoreChannel;
    Ref<LineRendererUI> lineRenderer;
    std::vector<Ref<Node>> controlPoints;  // head, upper body, lower body, base
    int renderLineVerticeCount = 2;
    float faceDistance = 0;  // from the top of the head to the mouth
    float wiggleFrequency = 0, oppositeBodyDanceMultiplier = 0, avoidDistance = 0;
    Vec2 SadHeadOffset;

    Mood mood;
    Vec2 DefaultHeadPosition, DefaultBodyPosition, HeadPositionTarget;
    Weak<Node> followTransform;
    bool isAvoiding = false;
    Curve curve;               // of this frame
    std::vector<Vec2> points;  // of the line, in the world
};

}  // namespace Kelmo
