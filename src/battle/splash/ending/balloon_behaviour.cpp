#include "battle/splash/ending/balloon_behaviour.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BalloonBehaviour,
    child<&T::animator>("flight"), child<&T::Target1>("skin"), child<&T::Target2>("reflection"),
    property<&T::skinColor, &T::reflectColor, &T::throwAnimationAmount>())
DESCRIBE(BalloonAnimationEvent, action<&T::Splash, &T::Done>())

void BalloonBehaviour::OnStarted() {
    const int pair = Random::Below(static_cast<int>(skinColor.size()) - 1);
    Target1->color = skinColor[pair];
    Target2->color = reflectColor[pair];
    animator->Play(FormatText("Throw{0}", 1 + Random::Below(throwAnimationAmount - 1)));
    Animate().Append(To<&Node::position, &Vec2::x>(*node, 0, 0.5f, ease::Linear));
}

}  // namespace Kelmo::App::SplashBattle
