#include "ui/widgets/spinnerless_animation.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <numbers>

namespace Kelmo {

DESCRIBE(SpinnerlessAnimation,
    property<&T::preloadingTemplate, &T::loadingItems, &T::staggerOffset>(),
    property<&T::baseColor, &T::baseBevelColor, &T::highlightColor, &T::highlightBevelColor>())

void SpinnerlessAnimation::OnEnabled() {
    list = node->Get<ListBuilder>();
    if (list && list->Ensured > 0) return;
    StartAnimation();
    if (!list) return;
    list->OnChildAdded.Remove(*this);
    list->OnChildAdded.Add(*this, [this](Node&) {
        StopAnimation();
        list->OnChildAdded.Remove(*this);
    });
}

void SpinnerlessAnimation::AddRow(const Ref<Node>& row) {
    shimmerObjects.push_back({row->Get<Graphic>(), row->Get<RoundBevelEffect>()});
}

void SpinnerlessAnimation::MakeRows(int count) {
    if (static_cast<int>(shimmerObjects.size()) == count) return;
    if (list)
        for (const ShimmerObject& row : shimmerObjects) row.graphic->node->Destroy();
    shimmerObjects.clear();
    if (list)
        for (int i = 0; i < count; ++i) AddRow(node->stage.templates.Instantiate(preloadingTemplate, list->Target()));
    else
        for (const Ref<Node>& child : node->Children()) AddRow(child);
}

void SpinnerlessAnimation::StartAnimation(int itemsCount) {
    MakeRows(itemsCount > 0 ? itemsCount : loadingItems);
    SafeKill(shimmerTween);
    if (shimmerObjects.empty()) return;
    for (const ShimmerObject& row : shimmerObjects) {
        row.graphic->node->SetActive(true);
        Paint(row, 1);
    }
    highlight = 0;
    shimmerTween = Animate().Call([this] { Step(); }).Wait(staggerOffset).Repeat();
}

void SpinnerlessAnimation::StopAnimation() {
    for (const ShimmerObject& row : shimmerObjects) row.graphic->node->SetActive(false);
    SafeKill(shimmerTween);
}

// A soft wave goes down the list.
void SpinnerlessAnimation::Step() {
    const auto count = static_cast<int>(shimmerObjects.size());
    const int width = std::min(count, highlightItems);
    for (int k = 0; k < width; ++k) {
        const float place = static_cast<float>(k + 1) / static_cast<float>(width);
        const float height = std::sin(std::numbers::pi_v<float> * place);
        Paint(shimmerObjects[(highlight - k + count) % count], std::clamp(1 - height, 0.0f, 1.0f));
    }
    highlight = (highlight + 1) % count;
}

void SpinnerlessAnimation::Paint(const ShimmerObject& row, float dimness) const {
    row.graphic->color = Between(highlightColor, baseColor, dimness);
    if (!row.roundBevelEffect) return;
    row.roundBevelEffect->SetBevelColor(Between(highlightBevelColor, baseBevelColor, dimness));
}

}  // namespace Kelmo
