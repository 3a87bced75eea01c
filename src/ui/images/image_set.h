// Which pictures stand for the keys: the asset "image_set".
#pragma once

#include "engine/drawing/sprites.h"
#include "engine/scene/assets.h"
#include "ui/images/images_enum.h"

namespace Kelmo {

class ImageSet : public Asset {
    DESCRIBED
public:
    // By the names that Sprites know.
    const std::string& operator[](ImagesEnum) const;
    bool Contains(ImagesEnum key) const { return imagesDictionary.contains(key); }
    void Add(ImagesEnum, std::string sprite);  // throws std::invalid_argument if the key has one
    void Remove(ImagesEnum key) { imagesDictionary.erase(key); }

private:
    void OnLoaded(Assets&) override;

    std::string defaultSprite;  // for keys that have none
    std::map<std::string, std::string> images;
    std::map<ImagesEnum, std::string> imagesDictionary;
};

class IImageSetManager {
public:
    virtual ~IImageSetManager() = default;
    virtual Ref<ImageSet> CurrentImageSet() const = 0;
    virtual Ref<Sprite> operator[](ImagesEnum) const = 0;
};

// Null when the name is no key; capitals do not matter.
std::optional<ImagesEnum> FindImage(std::string_view name);

}  // namespace Kelmo
