// What a round shows besides monsters and cakes: how far it is, and a hint for a child that does not know what to do.
#pragma once

#include "core/i18n/babel.h"
#include "minigames/feeder/round/game_channel.h"
#include "mission/views/card_mission_headers.h"

namespace Kelmo {

class MonsterFeederGameLayout : public Component {
    DESCRIBED
public:
    void ApplyModel(const Ref<GameMode>&);  // the round begins half a second later

private:
    void OnCreated() override;
    void OnDisabled() override { HideCounter(); }
    void UpdateCounter(int wordsLeftToPlay);
    void HideCounter() { progressHeaderContainer->SetActive(false); }

    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<App::Mission::DiscreteProgressHeader> progressHeader;
    Ref<Node> progressHeaderContainer;
    Ref<GameMode> model;
};

// The words that are left, as a number.
class JellyCounter : public Component {
    DESCRIBED
    void OnCreated() override;

    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<Text> counterText;
};

class PlayerActivityChecker : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
    void OnUpdate(float) override;
    void IndicateInGame();
    void IndicateOutOfGame();
    void ShowInstruction(bool);

    Ref<Babel> babel;
    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<Node> message;
    Ref<Text> messageText;
    float inactivityThreshold = 6;
    bool isInGame = false;
    double lastActivityTime = 0;
};

}  // namespace Kelmo
