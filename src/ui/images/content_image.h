// Shows the picture at a web address, which fades in when it has come.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "net/assets/downloaders.h"
#include "ui/images/cache_choice.h"

namespace Kelmo {

class ContentImage : public BehaviourV2 {
    DESCRIBED
public:
    std::function<void(const Ref<Engine::Sprite>&)> OnSpriteSet;  // also with null, when it is switched off
    Ref<Engine::Sprite> DefaultSprite;  // while there is nothing else; counts from the next change on

    void ApplyModel(const std::string& imageUrl);
    bool ShouldDownloadSprite(const std::string& url) const { return url != model; }

    void SetDefaultSprite(const Ref<Engine::Sprite>&);  // in place of what is shown, too
    void SetColor(Color);
    void ChangeFadeDuration(float seconds) { fadeDuration = seconds; }
    Ref<Engine::Sprite> Sprite() const { return image->sprite; }
    void SetSprite(const Ref<Engine::Sprite>& sprite) { image->sprite = sprite; }
    const Ref<Picture>& Image() const { return image; }
    void SetImage(const Ref<Picture>& picture) { image = picture; }

private:
    void AfterAwake() override;
    void OnEnabled() override { Refresh(); }
    void OnDisabled() override;
    void Refresh();
    void OnSpriteData(const std::string& url, const Ref<Engine::Sprite>&);
    void ShowDefault();

    Ref<Picture> image;  // that of its own node, unless told otherwise
    bool ignoreImageColor = false;  // stays visible without any picture
    bool useOwnColor = false;       // takes the picture's colour for `color`
    CacheChoice cacheName;
    Color color;
    float fadeDuration = 0.1f;

    Ref<IImageDownloader> downloader;
    std::string model;  // the address
    Ref<Sequence> fadeTween;
};

}  // namespace Kelmo
