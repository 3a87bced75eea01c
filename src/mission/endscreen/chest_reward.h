// The treasure at the end of a whole mission: a present shakes and bursts open, and out jumps a chest with coins, or a
// game.
#pragma once

#include "engine/canvas/groups.h"
#include "mission/endscreen/chest_game.h"
#include "mission/endscreen/reward_section.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class ChestRewardComponent : public BehaviourV2 {
    DESCRIBED
public:
    void StartRewardAnimation();
    void EndRewardAnimation();
    Ref<Node> RoomForButtons() const { return game->RoomForButtons(); }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResized() override { Place(); }
    void Wrap(const ChestRewardModel&);
    void Place();
    void AddAppearance(Sequence&);
    void AddShaking(Sequence&);
    void AddOpening(Sequence&);
    void PopReward();
    Tween Turn(float degrees, float seconds);

    Ref<QuizSessionManager> quizSessionManager;
    Ref<Node> presentBoxAnimationContainer;
    Ref<RewardSection> rewardSection;
    Ref<ImageReference> presentBox;
    Ref<Node> reward, title, kelmo;
    Ref<ChestGame> game;
    Ref<CanvasGroup> depths;  // behind a game, in place of the question's world
    Ref<Node> beams, lightBeams, confetti;
    Color lightOfCoins, lightOfGame;  // of the beams
    Ref<Sequence> presentBoxAnimation;
    bool isOpening = false;
};

}  // namespace Kelmo::App::Mission
