#include "battle/splash/play/answer_feedback.h"

#include "core/signals/battle_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::SplashBattle {

static constexpr Command<> cmd_Splash{"cmd://splash-battle/splash"};

DESCRIBE(AnswerResultBalloon,
    property<&T::animator>(), child<&T::xpText>(),
    action<&T::EndBaloonAnimation, &T::ShowSplash>())
DESCRIBE(AnswerResultFeedback, child<&T::balloon>(), child<&T::splash>(), on<&T::ShowSplash>(cmd_Splash))

void AnswerResultBalloon::Throw(const char* animation) {
    isFlying = true;
    animator->Play(animation);
}

// Another screen has covered the throw, after which the battle goes on.
void AnswerResultBalloon::OnEnabled() {
    if (isFlying) ExecuteInNextFrame([this] { EndBaloonAnimation(); });
}

void AnswerResultBalloon::EndBaloonAnimation() {
    isFlying = false;
    bus->Publish(BattleSignals::cmd_Baloon_Animation_End);
}

void AnswerResultBalloon::ShowSplash() {
    EndBaloonAnimation();
    bus->Publish(cmd_Splash);
}

void AnswerResultFeedback::ApplyModel(const QuizResultModel& result) {
    constexpr const char *correctAnimations[] = {"ThrowCorrect1", "ThrowCorrect2"},
                         *wrongAnimations[] = {"ThrowWrong1", "ThrowWrong2"};
    splash->SetActive(false);
    if (result.is_correct) balloon->SetXP(result.points);
    balloon->Throw((result.is_correct ? correctAnimations : wrongAnimations)[Random::Below(2)]);
}

}  // namespace Kelmo::App::SplashBattle
