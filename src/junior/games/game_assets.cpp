#include "junior/games/game_assets.h"
#include "junior/cache/runtime_asset_controllers.h"

namespace Kelmo::Junior {

template <class Controller, class T>
void GameAssets::AddFor(const std::string& url, Ref<T>& field) {
    if (url.empty()) return;
    const auto take = Guarded(*this, [this, &field](const Ref<T>& asset) {
        field = asset;
        ++loaded;
        LoadNext();
    });
    loads.push_back([this, url, take] { Use<Controller>(stage).Load(url, take); });
}

void GameAssets::Add(const std::string& url, Ref<AudioClip>& field) { AddFor<RuntimeAudioController>(url, field); }

void GameAssets::Add(const std::string& url, Ref<Sprite>& field) { AddFor<RuntimeImageController>(url, field); }

Routine GameAssets::Download() {
    LoadNext();
    co_await Until([this] { return loaded == loads.size(); });
}

void GameAssets::LoadNext() {
    if (loaded < loads.size()) loads[loaded]();
}

void ShowSprite(Picture& picture, const Ref<Sprite>& sprite) {
    picture.sprite = sprite;
    picture.SetEnabled(sprite != nullptr);
}

float SecondsOf(const Ref<AudioClip>& clip) { return clip ? clip->Seconds() : 0; }

}  // namespace Kelmo::Junior
