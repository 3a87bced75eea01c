#include "minigames/feeder/screen/audio_manager.h"

#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(MonsterFeederAudioManager,
    child<&T::baseLoop>("room"),
    child<&T::musicLayers>("band"),
    property<&T::gameChannel, &T::answerChannel, &T::baseClip, &T::endGameClip, &T::endGameMusicSource>())

void MonsterFeederAudioManager::OnCreated() {
    baseLoop->SetClip(baseClip);
    endGameMusicSource->SetClip(endGameClip);
    gameChannel->StartGame.Add(*this, [this](const GameMode&) { OnGameStarted(); });
    gameChannel->EndGame.Add(*this, [this] { OnGameEnded(); });
    answerChannel->AnsweredCorrectly.Add(*this, [this](const Ref<FeedableItemModel>&, int left) { UpdateMusic(left); });
}

void MonsterFeederAudioManager::OnGameStarted() {
    endGameMusicSource->Stop();
    musicLayers->SetHeardLayers(1);
    musicLayers->Play();
}

// The source of the last piece belongs to the end layout, and falls silent with it.
void MonsterFeederAudioManager::OnGameEnded() {
    musicLayers->Stop();
    if (endGameMusicSource && endGameMusicSource->IsRunning()) endGameMusicSource->Play();
}

void MonsterFeederAudioManager::UpdateMusic(int wordsLeft) {
    const int words = answerChannel->allOptionsCount;
    if (words == 0)
        return SmartLogger::GetLogger<MonsterFeederAudioManager>().Error("AnsweredCorrectly: allOptionsCount is 0");
    const int sources = musicLayers->LayerCount() + 1;  // with the base loop
    const int currentMusicLayer = ((words - wordsLeft) * sources + words - 1) / words;  // rounded up
    musicLayers->SetHeardLayers(std::max(currentMusicLayer, 1));
}

}  // namespace Kelmo
