// Begins and ends a round. Belts, monsters, layouts and music do not know each other: they meet on the channels.
#pragma once

#include "minigames/feeder/round/answer_channel.h"
#include "minigames/feeder/round/score_channel.h"

namespace Kelmo {

class MonsterFeederGameChannel : public Asset {
    DESCRIBED
public:
    void OnStartGame(const Ref<GameMode>&, const Clock&);  // one without words ends at once
    void OnEndGame();                                      // of the round that runs, if there is one
    void ClearEvents();

    Ref<GameMode> answerModel;  // null between rounds
    Event<const GameMode&> StartGame;
    Event<> EndGame;

private:
    void OnLoaded(Assets&) override;

    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<MonsterFeederScoreChannel> scoreChannel;
};

}  // namespace Kelmo
