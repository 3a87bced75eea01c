// Fans the children of its node out on a ring round the middle, and gathers them again in the lower left corner.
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

    static float GetMaxRadiusInAngle(Rect, float degrees);  // from its middle to its edge
    static Rect GetRectRelativeTo(const Node& target, const Node& parent);

    Ref<Node> forbidden;  // a child that stays where it is, and that the others keep clear of

private:
    void OnCreated() override { canvasGroup = node->Get<CanvasGroup>(); }
    void OnDisabled() override;

    std::vector<Ref<Node>> CollectItems() const;
    void CacheRects();
    Vec2 BottomLeft() const { return allowedRect.min + Vec2{shapePadding, shapePadding}; }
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
