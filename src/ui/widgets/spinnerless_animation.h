// Rows that shimmer in the place of a list which is still on its way.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/drawing/graphic.h"
#include "ui/effects/round_bevel_effect.h"

namespace Kelmo {

class SpinnerlessAnimation : public Component {
    DESCRIBED
public:
    void StartAnimation(int itemsCount = 0);  // 0: as many as the template says
    void StopAnimation();

private:
    static constexpr int highlightItems = 6;  // rows that are lit at a time
    struct ShimmerObject {
        Ref<Graphic> graphic;
        Ref<RoundBevelEffect> roundBevelEffect;
    };

    void OnStarted() override { node->LayOut(); }
    void OnEnabled() override;
    void MakeRows(int count);
    void AddRow(const Ref<Node>&);
    void Paint(const ShimmerObject&, float dimness) const;  // 0 is the brightest
    void Step();

    std::string preloadingTemplate;
    int loadingItems = 6;
    float staggerOffset = 0.1f;
    Color baseColor, baseBevelColor, highlightColor, highlightBevelColor;
    Ref<ListBuilder> list;  // that of its own node, which it gives way to
    std::vector<ShimmerObject> shimmerObjects;
    Ref<Sequence> shimmerTween;
    int highlight = 0;
};

}  // namespace Kelmo
