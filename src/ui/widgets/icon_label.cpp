#include "ui/widgets/icon_label.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(IconLabel, property<&T::label, &T::img>())
DESCRIBE(IconSprites, property<&T::buttonIcon, &T::normal, &T::highlighted, &T::pressed, &T::disabled>())

void IconLabel::ApplyModel(const Ref<Sprite>& icon, const std::string& text) {
    label->text = text.empty() ? "0" : text;
    img->sprite = icon;
}

}  // namespace Kelmo
