#include "engine/video/video_player.h"
#include "engine/objects/console.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(VideoPlayer)

// ---- reading ----

void VideoPlayer::Open(const std::string& url) {
    Close();
    givenUp = std::make_shared<std::atomic<bool>>();
    Read([url, givenUp = givenUp] { return OpenFilm(url, givenUp); }, &VideoPlayer::OnOpened);
}

void VideoPlayer::Close() {
    if (givenUp) *givenUp = true;
    film = nullptr;
    format = {};
    texture = nullptr;
    sound = nullptr;
    soundStart = position = readUntil = 0;
    isPlaying = isSeeking = isReading = hasMoved = false;
}

// One piece at a time: where that takes longer than a frame, the film skips pictures, and the app goes on smoothly.
void VideoPlayer::Read(std::function<std::shared_ptr<Film>()> prepare, void (VideoPlayer::*then)(Piece)) {
    constexpr float secondsAhead = 1;
    isReading = true;
    const auto read = [prepare = std::move(prepare), at = position]() -> Piece {
        try {
            const std::shared_ptr<Film> from = prepare();
            return {from, from->PictureAt(at), from->SoundUntil(at + secondsAhead), at + secondsAhead, {}};
        } catch (const std::exception& error) {
            return {.fault = error.what()};
        }
    };
    node->stage.workers.Run(read, Guarded(*this, [this, then, givenUp = givenUp](Piece piece) {
        if (*givenUp) return;
        isReading = false;
        if (!piece.film) Console::Write({ConsoleKind::Warning, piece.fault, "Film"});
        (this->*then)(std::move(piece));
    }));
}

void VideoPlayer::ReadOn() {
    if (isReading) return;
    const auto prepare = [film = film, seeks = std::exchange(hasMoved, false), at = position] {
        if (seeks) film->Seek(at);
        return film;
    };
    Read(prepare, &VideoPlayer::OnRead);
}

void VideoPlayer::OnOpened(Piece piece) {
    if (!piece.film) return loaded(false);
    film = piece.film;
    format = film->Format();
    Present(std::move(piece));
    loaded(true);
}

void VideoPlayer::OnRead(Piece piece) {
    if (!piece.film) {
        Close();
        return failed();
    }
    if (hasMoved) return;
    Present(std::move(piece));
    if (std::exchange(isSeeking, false)) seeked();
}

void VideoPlayer::Present(Piece piece) {
    readUntil = piece.until;
    if (!piece.sound.values.empty()) {
        if (!sound) sound = source->MakeStream();
        sound->Append(piece.sound);
        if (isPlaying) sound->Resume();
    }
    if (!piece.picture) return;
    if (texture) return texture->Write(0, 0, std::move(*piece.picture));
    texture = std::make_shared<Texture>(std::move(*piece.picture));
    node->Get<Picture>()->sprite = Make<Sprite>(texture);
}

// ---- playing ----

void VideoPlayer::Play() {
    if (!film || isPlaying) return;
    isPlaying = true;
    if (sound) sound->Resume();
    started();
}

void VideoPlayer::Pause() {
    isPlaying = false;
    if (sound) sound->Pause();
}

void VideoPlayer::Stop() {
    Pause();
    if (position > 0) MoveTo(0);
}

void VideoPlayer::Seek(float seconds) {
    if (!film) return;
    MoveTo(std::clamp(seconds, 0.0f, format.seconds));
    isSeeking = true;
}

void VideoPlayer::MoveTo(float seconds) {
    soundStart = position = readUntil = seconds;
    sound = nullptr;
    hasMoved = true;
}

// The pictures follow the sound as long as there is any.
void VideoPlayer::OnUpdate(float seconds) {
    if (isSeeking) return ReadOn();
    if (!isPlaying) return;
    const float next = sound && sound->IsPlaying() ? soundStart + sound->SecondsPlayed() : position + seconds;
    position = std::clamp(next, position, readUntil);
    if (position < format.seconds) return ReadOn();
    Stop();
    ended();
}

}  // namespace Engine
