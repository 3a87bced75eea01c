// Fans the children of a panel out on a ring round the middle, and gathers them again in the lower left corner.
// Each call first brings the movement before it to its end.
#pragma once

#include "core/engine.h"
#include "engine/canvas/groups.h"
#include "engine/scene/node.h"

namespace Kelmo::Junior {

class SpreadUIUtility : public Component {
    DESCRIBED
public:
    void Spread();
    void Recollect(std::function<void()> callback);  // does nothing, and calls nobody, unless they are spread

    void BringIntoReach(Node& item);  // from beyond the panel's edge, or from where the obstacle would lie under it

    static float GetMaxRadiusInAngle(Rect, float degrees);  // from its middle to its edge
    static Rect GetRectRelativeTo(const Node& target, const Node& parent);

    Ref<Node> container;  // the panel; its own node unless another one is given
    Ref<Node> forbidden;  // a child that stays where it is, and that the others keep clear of
    Ref<Node> obstacle;   // lies over the panel; no item lands on it

private:
    void OnCreated() override { canvasGroup = node->Get<CanvasGroup>(); }
    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<Ref<Node>> CollectItems() const;
    void CacheRects();
    Vec2 BottomLeft() const { return allowedRect.min + Vec2{shapePadding, shapePadding}; }
    Vec2 BesideObstacle(Vec2 place, const Node& item) const;
    void AddFlightOut(Node& item, float degrees, bool isInner);
    float DurationOf(float shareOfLongest) const;

    float shapePadding = 4;
    float spreadMinDuration = 0.35f, spreadMaxDuration = 1.1f, spreadMaxStagger = 0.12f;
    Ease spreadEase = ease::OutCubic, recollectEase = ease::InCubic;

    Ref<CanvasGroup> canvasGroup;
    Ref<Sequence> spreadTween;
    Rect allowedRect;
    std::optional<Rect> forbiddenRect;
    bool spread = false;
};

}  // namespace Kelmo::Junior
