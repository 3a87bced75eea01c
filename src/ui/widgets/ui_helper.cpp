#include "ui/widgets/ui_helper.h"

namespace Kelmo {

Sequence& KelmoUIHelper::UpdateAnimation(const void* id, Text& target, int start, int end, float duration) {
    const auto show = [label = Ref<Text>(target)](float value) {
        if (label) label->text = std::to_string(std::lrint(value));  // halves go to the even number
    };
    return target.Animate().Tagged(id).Wait(0.5f).Append(
        FromTo(static_cast<float>(start), static_cast<float>(end), duration, show, ease::OutQuart));
}

}  // namespace Kelmo
