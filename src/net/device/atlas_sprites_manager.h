// Cuts pictures out of one that the server has packed, by the list that comes with it.
#pragma once

#include "core/smart_logger.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class AtlasSprite : public Object {
    DESCRIBED
public:
    std::string name;
    float x = 0, y = 0, width = 0, height = 0;  // pixels, from the upper left
    Ref<Sprite> sprite;
};

class AtlasSprites : public Object {
    DESCRIBED
public:
    std::vector<Ref<AtlasSprite>> sprites;
};

class AtlasSpritesManager : public Object {
    DESCRIBED
public:
    AtlasSpritesManager(Named<Ref<IImageDownloader>, "ContentNavigation">,
                        Named<Ref<ITextDownloader>, "ContentNavigation">);

    // `onReady` is not called when either cannot be had.
    void Download(const std::string& imageUrl, const std::string& atlasUrl,
                  std::function<void(const Ref<AtlasSprites>&)> onReady);
    Ref<Sprite> GetAtlasSprite(std::string_view name) const;  // of the first atlas that has one of this name, or null

private:
    Ref<AtlasSprites> CreateAtlasImage(const Sprite& packed, const std::string& list);

    SmartLogger& logger = SmartLogger::GetLogger<AtlasSpritesManager>();
    const Ref<IImageDownloader> imageDownloader;
    const Ref<ITextDownloader> textDownloader;
    std::vector<Ref<AtlasSprite>> allAtlasSprites;
};

}  // namespace Kelmo
