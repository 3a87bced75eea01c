#include "minigames/feeder/round/game_channel.h"

namespace Kelmo {

DESCRIBE(MonsterFeederGameChannel)

void MonsterFeederGameChannel::OnLoaded(Assets& assets) {
    answerChannel = assets.Get<MonsterFeederAnswerChannel>("feeder_answers");
    scoreChannel = assets.Get<MonsterFeederScoreChannel>("feeder_score");
}

void MonsterFeederGameChannel::OnStartGame(const Ref<GameMode>& model, const Clock& clock) {
    answerModel = model;
    scoreChannel->Reset(*model);
    answerChannel->ProcessStartData(*model, clock);
    answerChannel->AllAnswered.Add(*this, [this] { OnEndGame(); });
    StartGame(*model);
    if (answerChannel->allOptionsCount == 0) OnEndGame();
}

void MonsterFeederGameChannel::OnEndGame() {
    if (!std::exchange(answerModel, nullptr)) return;
    answerChannel->AllAnswered.Remove(*this);
    EndGame();
}

void MonsterFeederGameChannel::ClearEvents() {
    StartGame = {};
    EndGame = {};
}

}  // namespace Kelmo
