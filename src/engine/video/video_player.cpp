#include "engine/video/video_player.h"
#include "engine/objects/console.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(VideoPlayer)

void VideoPlayer::Load(std::string file) {
    Stop();
    film = nullptr;
    const auto open = [file = std::move(file)]() -> Content {
        try {
            const std::shared_ptr<Film> opened = OpenFilm(file);
            return {opened, opened->Sound(), opened->PictureAt(0), {}};
        } catch (const std::exception& error) {
            return {nullptr, {}, {}, error.what()};
        }
    };
    node->stage.workers.Run(open, [self = Weak<VideoPlayer>(*this), number = ++loads](Content content) {
        if (self.Get() && self.Get()->loads == number) self.Get()->TakeUp(std::move(content));
    });
}

void VideoPlayer::TakeUp(Content content) {
    if (!content.film) Console::Write({ConsoleKind::Error, content.fault, "Film"});
    film = std::move(content.film);
    texture = nullptr;
    isDecoding = false;
    sound->SetClip(content.sound.values.empty() ? nullptr : Make<AudioClip>("film", std::move(content.sound)));
    if (content.picture) Show(std::move(*content.picture));
    loaded(bool(film));
}

// One at a time: where that takes longer than a frame, the film skips some, and the app goes on smoothly.
void VideoPlayer::DecodePicture() {
    if (std::exchange(isDecoding, true)) return;
    const auto decode = [film = film, at = position] { return film->PictureAt(at); };
    node->stage.workers.Run(decode, [self = Weak<VideoPlayer>(*this), from = film](std::optional<Bitmap> picture) {
        if (!self.Get() || self.Get()->film != from) return;
        self.Get()->isDecoding = false;
        if (picture) self.Get()->Show(std::move(*picture));
    });
}

void VideoPlayer::Show(Bitmap picture) {
    if (texture) return texture->Write(0, 0, std::move(picture));
    texture = std::make_shared<Texture>(std::move(picture));
    node->Get<Picture>()->sprite = Make<Sprite>(texture);
}

void VideoPlayer::Play() {
    if (!film || isPlaying) return;
    isPlaying = true;
    if (!sound->Clip()) return;
    sound->SetPosition(position);
    sound->Play();
}

void VideoPlayer::Pause() {
    if (std::exchange(isPlaying, false)) sound->Stop();
}

void VideoPlayer::Stop() {
    Pause();
    position = 0;
}

// The pictures follow the sound as long as there is any.
void VideoPlayer::OnUpdate(float seconds) {
    if (!isPlaying) return;
    position = sound->IsPlaying() ? std::max(position, sound->Position()) : position + seconds;
    DecodePicture();
    if (position < film->Seconds()) return;
    Stop();
    ended();
}

}  // namespace Engine
