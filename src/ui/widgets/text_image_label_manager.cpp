#include "ui/widgets/text_image_label_manager.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TextImageLabelManager, property<&T::text, &T::image>())

void TextImageLabelManager::ShowImageOnly(const Ref<Sprite>& sprite) {
    text->node->SetActive(false);
    image->node->SetActive(true);
    image->sprite = sprite;
}

void TextImageLabelManager::ShowTextOnly() {
    text->node->SetActive(true);
    image->node->SetActive(false);
}

}  // namespace Kelmo
