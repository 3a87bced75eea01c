/*
 * Turns an image key into a sprite through the current image set and puts it on a picture.
 * ImageReference does this when it is switched on, when its key changes and when the signal for a
 * new set arrives; all three go through Apply.
 */
#include "ui/images/image_reference.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ImageSetManager, property<&T::currentImageSet>())
DESCRIBE(ImageReference,
    inject<&T::imageSet>(),
    property<&T::graphic, &T::image>(),
    on<&T::OnImageSetChanged>(SegmentationSignals::cmd_Switch))

Ref<Sprite> ImageSetManager::operator[](ImagesEnum key) const {
    // A key that the set lacks still gives a name, that of the set's default sprite.
    return currentImageSet ? node->stage.Shared<Sprites>().Get((*currentImageSet)[key]) : nullptr;
}

const Ref<Picture>& ImageReference::Graphic() {
    if (!graphic) graphic = node->Get<Picture>();
    return graphic;
}

void ImageReference::SetImage(ImagesEnum key) {
    image = key;
    Apply();
}

void ImageReference::OnImageSetChanged() {
    logger->Info("ImageSet change detected, changing {0}", node->name);
    Apply();
}

void ImageReference::Apply() {
    // Until the component runs the key is only stored; OnEnabled applies it later.
    if (!IsRunning()) return;
    if (!imageSet->CurrentImageSet()) return logger->Warning("There is no current image set for {0}", node->name);
    SetSprite((*imageSet)[image], false);
}

void ImageReference::SetSprite(const Ref<Sprite>& sprite, bool overrideSprite) {
    // Graphic() goes first, since it fills in `graphic`, which is used at the end. Apply passes
    // false, so NoImage leaves the picture's own sprite alone.
    if (Graphic() && (image != ImagesEnum::NoImage || overrideSprite)) graphic->sprite = sprite;
}

void Read(const Setting& setting, ImagesEnum& target) {
    const std::optional<ImagesEnum> found = FindImage(setting.text);
    if (!found) throw std::invalid_argument("there is no image key " + std::string(setting.text));
    target = *found;
}

}  // namespace Kelmo
