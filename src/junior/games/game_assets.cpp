#include "junior/games/game_assets.h"
#include "junior/cache/runtime_asset_controllers.h"

namespace Kelmo::Junior {

template <class Controller, class T>
void GameAssets::LoadWith(const std::string& url, Ref<T>& field) {
    if (url.empty()) return;
    ++missing;
    Use<Controller>(stage).Load(url, Guarded(*this, [this, &field](const Ref<T>& asset) {
        field = asset;
        --missing;
    }));
}

void GameAssets::Load(const std::string& url, Ref<AudioClip>& field) { LoadWith<RuntimeAudioController>(url, field); }

void GameAssets::Load(const std::string& url, Ref<Sprite>& field) { LoadWith<RuntimeImageController>(url, field); }

void ShowSprite(Picture& picture, const Ref<Sprite>& sprite) {
    picture.sprite = sprite;
    picture.SetEnabled(sprite != nullptr);
}

float SecondsOf(const Ref<AudioClip>& clip) { return clip ? clip->Seconds() : 0; }

}  // namespace Kelmo::Junior
