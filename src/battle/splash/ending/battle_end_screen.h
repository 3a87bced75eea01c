// Who has won, and a balloon at the loser for each right answer. The user throws its own by tapping.
#pragma once

#include "battle/splash/ending/animation_layer.h"
#include "battle/splash/ending/next_modal.h"
#include "engine/scene/pointer.h"
#include "mission/question/mission_screen.h"

namespace Kelmo::App::SplashBattle {

struct BattleEndscreenModel {
    std::string username;  // of the winner
    std::string win_avatar_url, lose_avatar_url;
    int balloon_amount = 0;  // that are still to be thrown
    bool is_home_winner = false;
    std::string reason = {};  // below their names, if there is one
};

class BattleEndScreen : public BehaviourV2, public Mission::IMissionScreen, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const Payload&, const Ref<Mission::MissionContext>&) override;
    void ApplyModel(const BattleEndscreenModel&);
    void EnableThrowing();
    void PlayWinnerTextAudio();

private:
    void OnEnabled() override;
    void AnnounceOnceCounted();
    void OnPointerDown(Pointer&) override;
    Routine ThrowByItself();
    void ThrowBalloon(float x);  // from there, as seen from the loser
    void OnSplash();
    void PlayOneOf(const std::vector<std::string>& sounds);

    Ref<Babel> babel;
    Ref<SplashBattleState> state;

    Ref<Node> winnerText, usernameText;  // each a text, and its outline
    Ref<NextModal> nextModal;
    Ref<AnimationLayer> animationLayer;
    Ref<Node> balloonHolder, hint, reason;
    Ref<Text> hintText, reasonText;

    BattleEndscreenModel model;
    Ref<Sequence> announcement;
    bool throwingEnabled = false, throwsByItself = false;
};

}  // namespace Kelmo::App::SplashBattle
