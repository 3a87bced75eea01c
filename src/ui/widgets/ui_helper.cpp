#include "ui/widgets/ui_helper.h"
#include "engine/drawing/color_table.h"

namespace Kelmo {

Sequence& KelmoUIHelper::UpdateAnimation(const void* id, Text& target, int start, int end, float duration) {
    const auto show = [label = Ref<Text>(target)](float value) {
        if (label) label->text = std::to_string(std::lrint(value));  // halves go to the even number
    };
    return target.Animate().Tagged(id).Wait(0.5f).Append(
        FromTo(static_cast<float>(start), static_cast<float>(end), duration, show, ease::OutQuart));
}

std::function<Color(float)> KelmoUIHelper::GetSimpleGradient(Color a, Color b) {
    a.a = b.a = 1;
    return [=](float place) { return Between(a, b, std::clamp(place, 0.0f, 1.0f)); };
}

}  // namespace Kelmo
