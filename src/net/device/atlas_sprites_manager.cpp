#include "net/device/atlas_sprites_manager.h"
#include "engine/objects/json.h"
#include "engine/objects/parse_json.h"

namespace Kelmo {

DESCRIBE(AtlasSprite, json<&T::name, &T::x, &T::y, &T::width, &T::height>())
DESCRIBE(AtlasSprites, json<&T::sprites>())
DESCRIBE(AtlasSpritesManager, singleton(),
         constructor<T, Named<Ref<IImageDownloader>, "ContentNavigation">,
                     Named<Ref<ITextDownloader>, "ContentNavigation">>())

AtlasSpritesManager::AtlasSpritesManager(Named<Ref<IImageDownloader>, "ContentNavigation"> images,
                                         Named<Ref<ITextDownloader>, "ContentNavigation"> texts)
    : imageDownloader(images), textDownloader(texts) {}

void AtlasSpritesManager::Download(const std::string& imageUrl, const std::string& atlasUrl,
                                   std::function<void(const Ref<AtlasSprites>&)> onReady) {
    struct Parts {
        Ref<Sprite> packed;
        std::optional<std::string> list;
    };
    const auto parts = std::make_shared<Parts>();
    const auto finish = Guarded(*this, [this, parts, onReady] {
        if (!parts->packed || !parts->list) return;
        onReady(CreateAtlasImage(*parts->packed, *parts->list));
    });
    imageDownloader->Download(Make<Batch>(std::vector{imageUrl}, [=, images = imageDownloader] {
        parts->packed = images->GetImage(imageUrl);
        finish();
    }));
    textDownloader->GetText(atlasUrl, [=](const std::string& text) {
        parts->list = text;
        finish();
    });
}

Ref<AtlasSprites> AtlasSpritesManager::CreateAtlasImage(const Sprite& packed, const std::string& list) {
    const auto atlas = Make<AtlasSprites>();
    Engine::Fill(*atlas, Engine::ParseJson(list));
    for (const Ref<AtlasSprite>& one : atlas->sprites) {
        const Vec2 corner{one->x, packed.artwork.size.y - one->height - one->y};
        one->sprite = Make<Sprite>(packed.artwork.Cut({corner, corner + Vec2{one->width, one->height}}));
        one->sprite->name = one->name;
        allAtlasSprites.push_back(one);
    }
    return atlas;
}

Ref<Sprite> AtlasSpritesManager::GetAtlasSprite(std::string_view name) const {
    const auto found = std::ranges::find(allAtlasSprites, name, [](const Ref<AtlasSprite>& one) { return one->name; });
    if (found != allAtlasSprites.end()) return (*found)->sprite;
    if (!allAtlasSprites.empty()) logger.Error("Sprite \"{0}\" does not exist", name);
    return nullptr;
}

}  // namespace Kelmo
