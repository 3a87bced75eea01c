// The music of the monster feeder: the sounds of the kitchen, and a band that grows as the words are eaten.
#pragma once

#include "engine/sound/audio_source.h"
#include "engine/sound/layered_source.h"
#include "minigames/feeder/round/game_channel.h"

namespace Kelmo {

class MonsterFeederAudioManager : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override { baseLoop->Play(); }

    void OnGameStarted();
    void OnGameEnded();
    void UpdateMusic(int wordsLeft);

    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<AudioClip> baseClip, endGameClip;
    Ref<AudioSource> baseLoop, endGameMusicSource;
    Ref<LayeredSource> musicLayers;
};

}  // namespace Kelmo
