// The treasure at the end of a whole mission: a present shakes and bursts open, and out jumps a chest with coins, or a
// game.
#pragma once

#include "mission/endscreen/reward_section.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class ChestRewardComponent : public BehaviourV2 {
    DESCRIBED
public:
    void StartRewardAnimation();
    void EndRewardAnimation();

private:
    void OnDisabled() override;
    void Wrap(const ChestRewardModel&);
    void AddAppearance(Sequence&);
    void AddShaking(Sequence&);
    void AddOpening(Sequence&);
    void PopReward();
    Tween Turn(float degrees, float seconds);

    Ref<QuizSessionManager> quizSessionManager;
    Ref<Node> presentBoxAnimationContainer;
    Ref<RewardSection> rewardSection;
    Ref<ImageReference> presentBox, rewardIcon;
    Ref<Node> reward, plate;  // the icon, and what lies behind that of a game
    Ref<Node> title, kelmo;
    Ref<Node> beams, lightBeams, confetti;
    Ref<Sequence> presentBoxAnimation;
};

}  // namespace Kelmo::App::Mission
