#include "questions/video/video_player_manager.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "questions/video/select_question_signals.h"

namespace Kelmo {

DESCRIBE(VideoPlayerManager,
    property<&T::player, &T::playButton>(),
    on<&T::PlayVideo>(SelectQuestionSignals::cmd_Play_Video),
    on<&T::StopVideo>(SelectQuestionSignals::cmd_Stop_Video),
    on<&T::PauseVideo>(AudioSignals::cmd_Clip_Play))

static constexpr int mostTries = 3;

void VideoPlayerManager::AfterAwake() {
    player->loaded.Add(*this, [this](bool canBePlayed) { OnLoaded(canBePlayed); });
    player->failed.Add(*this, [this] { OnLoaded(false); });
    player->ended.Add(*this, [this] { EndVideo(); });
}

void VideoPlayerManager::PrepareVideo(const std::string& address, bool autoPlay) {
    url = address;
    playsAtOnce = autoPlay;
    tries = 0;
    ShowButton(false);
    Open();
}

void VideoPlayerManager::Open() {
    ++tries;
    player->Open(url);
}

void VideoPlayerManager::OnLoaded(bool canBePlayed) {
    if (canBePlayed) return playsAtOnce ? PlayVideo() : ShowButton(true);
    if (tries < mostTries) return Open();
    logger->Error("Video \"{0}\" could not be loaded", url);
    EndVideo();
}

// It may be told to before it is there.
void VideoPlayerManager::PlayVideo() {
    playsAtOnce = true;
    ShowButton(false);
    player->Play();
}

void VideoPlayerManager::PauseVideo() {
    if (!player->IsPlaying()) return;
    player->Pause();
    ShowButton(true);
}

void VideoPlayerManager::StopVideo() {
    playsAtOnce = false;
    PauseVideo();
}

void VideoPlayerManager::EndVideo() {
    ShowButton(true);
    if (endReached) endReached();
}

}  // namespace Kelmo
