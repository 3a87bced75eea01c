#include "ui/buttons/kelmo_content.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "engine/text/text.h"

namespace Kelmo {

DESCRIBE(KelmoContent, property<&T::textComponent, &T::iconComponent>())

void KelmoContent::ApplyModel(const std::string& text) {
    if (const Ref<Text> label = textComponent.Get<Text>(!text.empty())) label->text = text;
}

void KelmoContent::ApplyModel(const Ref<Sprite>& icon) {
    if (const Ref<Picture> picture = iconComponent.Get<Picture>(icon != nullptr)) picture->sprite = icon;
}

void KelmoContent::ApplyModel(const std::string& text, const Ref<Sprite>& icon) {
    ApplyModel(text);
    ApplyModel(icon);
}

}  // namespace Kelmo
