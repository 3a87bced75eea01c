/*
 * Shows a default sprite until the downloader delivers the one for the current address, then fades
 * that in. A new address and switching on both lead to Refresh, and the reply comes back through
 * OnSpriteData. Switching off releases the image but keeps the address, so that switching on can
 * ask for it again.
 */
#include "ui/images/content_image.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ContentImage,
    property<&T::image, &T::ignoreImageColor, &T::useOwnColor>(),
    property<&T::DefaultSprite>("defaultSprite"),
    property<&T::cacheName, &T::color, &T::fadeDuration>())

void ContentImage::AfterAwake() {
    if (!image) image = node->Get<Picture>();
    if (useOwnColor) color = image->color;
}

void ContentImage::ApplyModel(const std::string& imageUrl) {
    // The same address again would only restart the download and the fade.
    if (!ShouldDownloadSprite(imageUrl)) return;
    // Has to come before the next line, while model still holds the old address.
    if (downloader) downloader->ReleaseImage(model);
    model = imageUrl;
    Refresh();
}

void ContentImage::ShowDefault() {
    // A fade that went on would overwrite the colour set below.
    SafeKill(fadeTween, true);
    image->sprite = DefaultSprite;
    // With no sprite at all the picture is made invisible, unless ignoreImageColor keeps it.
    if (!DefaultSprite && !ignoreImageColor) image->color = {0, 0, 0, 0};
}

void ContentImage::Refresh() {
    ShowDefault();
    // An earlier fade or a spell without a sprite may have left the colour transparent.
    if (DefaultSprite) image->color = color;
    if (model.empty()) return;
    if (!downloader) downloader = graph->Get<IImageDownloader>(cacheName.name);
    const auto show = [this](const std::string& url, const Ref<Engine::Sprite>& sprite) { OnSpriteData(url, sprite); };
    downloader->GetImage(model, *node, show);
}

// Replies may come late, and in any order.
void ContentImage::OnSpriteData(const std::string& url, const Ref<Engine::Sprite>& sprite) {
    // If A was asked for and then B, a late reply for A is dropped. A sprite that is already shown
    // does not fade in twice.
    if (!sprite || url != model || sprite == image->sprite) return;
    SafeKill(fadeTween);
    image->sprite = sprite;
    image->color = color.WithAlpha(0);
    // Ends at the alpha of `color`, so a colour of alpha 0.5 fades from 0 to 0.5.
    fadeTween = Animate().Append(To<&Picture::color, &Color::a>(*image, color.a, fadeDuration));
    if (OnSpriteSet) OnSpriteSet(sprite);
}

void ContentImage::SetDefaultSprite(const Ref<Engine::Sprite>& sprite) {
    DefaultSprite = sprite;
    image->sprite = sprite;
    image->color = color;
}

void ContentImage::SetColor(Color value) {
    SafeKill(fadeTween, true);
    color = value;
    // With no default and nothing loaded both sides are null, so an invisible picture stays
    // invisible; the new colour is used once a sprite arrives.
    if (image->sprite != DefaultSprite) image->color = color;
}

void ContentImage::OnDisabled() {
    ShowDefault();
    if (OnSpriteSet) OnSpriteSet(nullptr);
    if (downloader) downloader->ReleaseImage(model);
}

}  // namespace Kelmo
