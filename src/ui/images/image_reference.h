// Pictures by key, which change with the image set.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/images/image_set.h"

namespace Kelmo {

class ImageSetManager : public BehaviourV2, public IImageSetManager {
    DESCRIBED
public:
    Ref<ImageSet> CurrentImageSet() const override { return currentImageSet; }
    Ref<Sprite> operator[](ImagesEnum) const override;

private:
    Ref<ImageSet> currentImageSet;
};

// Shows the picture of a key:
//
//     Picture
//     ImageReference image=Coin
class ImageReference : public BehaviourV2 {
    DESCRIBED
public:
    ImagesEnum Image() const { return image; }
    void SetImage(ImagesEnum);
    const Ref<Picture>& Graphic();
    void SetGraphic(const Ref<Picture>& picture) { graphic = picture; }

    // One that is there for the moment. Without a key it shows only if it is to replace the template's own picture.
    void SetSprite(const Ref<Sprite>&, bool overrideSprite);
    void OnImageSetChanged();

private:
    void OnEnabled() override { Apply(); }
    void Apply();

    Ref<IImageSetManager> imageSet;
    Ref<Picture> graphic;  // that of its own node, unless told otherwise
    ImagesEnum image = ImagesEnum::NoImage;
};

void Read(const Setting&, ImagesEnum&);

}  // namespace Kelmo
